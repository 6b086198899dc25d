#pragma once
#include <functional>
#include <memory>

#include "engine/scene/SceneObject.h"

class LevelBackgroundOverlay;
class LevelBoard;
class LevelDefinition;
class LevelSnapshot;
class PiecesManager;
class Shooter;

// A level as it stands in the scene: the board with its rooms, and the launcher above it.
class Level : public Component {
public:
    // False when its first room can't be built.
    bool Init(int levelNumber, std::shared_ptr<::LevelDefinition> definition, PiecesManager& piecesManager,
              std::function<void()> onLongLevelBoardCompleted, int roomIndex, bool randomLevel);
    // From that room on. False when that room can't be built.
    bool GenerateBoard(PiecesManager& piecesManager, std::function<void()> onLongLevelBoardCompleted, int roomIndex);
    void DeInit();

    const std::shared_ptr<::LevelDefinition>& Definition() const { return _levelDefinition; }
    const ::LevelDefinition& LevelDefinition() const { return *_levelDefinition; }
    int LevelNumber() const { return _levelNumber; }
    ::Shooter& Shooter() const { return *_shooter; }
    ::LevelBoard& LevelBoard() const { return *_levelBoard; }
    int CurrentBoardPartIndex() const;

    Vec3 GetLevelPos() const { return Owner().Position(); }
    Vec3 GetLevelTopPos() const { return _levelTopLocator->Position(); }
    Vec3 GetLevelBottomPos() const { return _levelBottomLocator->Position(); }
    Bounds GetBoardTotalBounds() const;  // with the launcher
    Bounds GetBoardCurrentBounds(int offset) const;
    Bounds GetBoardBoundsBottomPart(int offset) const;
    Vec3 GetLevelBoardPartLocalPosition(int offset) const;
    Rect GetAnimationBounds() const;         // where things may fly to in the current room
    Vec3 GetCurrentShooterPosition() const;  // from where it began
    const Vec3& FirstShooterPosition() const { return _shooterOffset; }

    void ShowLevelBackgroundOverlay(bool isTutorial);
    void HideLevelBackgroundOverlay();
    void OnCameraTransitionOver(std::function<void()> callback);

    FIELDS(_levelBoard, _shooter, _levelTopLocator, _levelBottomLocator, _levelBackgroundOverlay, _levelSnapshot)

private:
    Link<::LevelBoard> _levelBoard;
    Link<::Shooter> _shooter;
    Link<SceneObject> _levelTopLocator, _levelBottomLocator;
    Link<LevelBackgroundOverlay> _levelBackgroundOverlay;
    Link<LevelSnapshot> _levelSnapshot;
    int _levelNumber = 0;
    std::shared_ptr<::LevelDefinition> _levelDefinition;
    Vec3 _shooterOffset{0};
};
