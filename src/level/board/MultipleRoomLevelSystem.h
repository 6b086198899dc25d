#pragma once
#include <memory>
#include <vector>

#include "engine/streams/Subscription.h"
#include "pieces/PieceFinder.h"

class GameplaySystems;
class GoalsSystem;
class HudController;
class Level;
class LevelDefinition;
class LevelLayout;
class LevelProgressionData;
class LevelsManager;
class LongLevelBoardPart;
class PiecesManager;
class PlayerData;
class RigCameraController;
class Shooter;

// Leads a level of several rooms from one to the next, and keeps a level that wants it in the player's file.
class MultipleRoomLevelSystem {
public:
    MultipleRoomLevelSystem(HudController& hudController, RigCameraController& cameraController,
                            PiecesManager& piecesManager, PlayerData& playerData);

    // The level to go on with: it may be built anew, in the room where the player left it. None if that can't be.
    Level* Init(Level& level, LevelsManager& levelsManager);
    void SetDependencies(Shooter& shooter, GoalsSystem& goalsSystem, GameplaySystems& gameplaySystems);
    void Restart();  // in the first room, for another try
    void DeInit();

    bool IsBoardTransitioning() const { return _isBoardTransitioning; }
    bool IsRoomAboutToOpen() const;    // its goals are done, and its lock has only to break
    void OnBoardTransitionStart();     // a room's lock breaks
    void OnLongLevelBoardCompleted();  // its lock is gone
    bool OnGoalPresentationRemoved();  // whether it readies the launcher itself

private:
    const LevelLayout& Layout() const;
    LongLevelBoardPart* CurrentRoom() const;  // none in a level of one room
    Bounds GetIncreasedBoardBoundsBottomPart(int offset) const;
    Vec3 GetBoardDiff(int from, int to) const;

    // --- from room to room
    void HidePiecesOfFollowingRooms();
    void AddRoomGoals(int firstRoom);
    void UpdateGoalOfLock();
    void ShowNextGoals();
    void ShowPiecesInNextBoard();
    void DoBallsScaleTransition(float seconds);
    void OnCameraTransitionEnd();
    void OnBoardTransitionEnd();
    void TakeAwayWhatStayedAbove();

    // --- a level that goes on later
    const LevelProgressionData& Saved() const;
    bool HasData(const LevelDefinition& definition) const;
    bool IsOfBoard(const Piece& piece) const;
    bool IsAnyPieceActing() const;
    void SaveProgress();
    void RestoreGoals();
    Level* LoadLevelFromPlayerData(LevelsManager& levelsManager);
    void GenerateGameplayPieces();
    void RestoreWater();

    HudController& _hudController;
    RigCameraController& _cameraController;
    PiecesManager& _piecesManager;
    PlayerData& _playerData;
    Ref<Level> _currentLevel;
    Ref<Shooter> _shooter;
    Ref<GoalsSystem> _goalsSystem;
    GameplaySystems* _gameplaySystems = nullptr;
    bool _needsToLoadFromPlayerData = false, _isRestored = false, _isBoardTransitioning = false;
    PieceList _loadPieces, _piecesInFollowingBoards;
    Subscription _saveDisposable, _ballEaten, _hudIsHidden;
};
