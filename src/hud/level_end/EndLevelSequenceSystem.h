#pragma once
#include <functional>

#include "engine/tasks/Routine.h"
#include "ui/screens/UiScreen.h"

class BezierPathProjectile;
class HudController;
class LevelSnapshot;
class LevelsManager;
class PiecesManager;
class RigCameraController;
struct EndLevelSequenceSettings;

// Invites the player to speed up what follows a win.
class TapToSkipEndSequencePopup : public UiScreen {};

// Turns the moves left after a win into power-ups that rain on the board, and sets them all off. A tap speeds it up. It
// plays in levels whose flow starts it; the usual one counts the moves as points instead.
class EndLevelSequenceSystem : public Component {
public:
    void Init(PiecesManager& piecesManager, RigCameraController& cameraController, HudController& hudController,
              LevelsManager& levelsManager);
    void StartSequence(LevelSnapshot& snapshot, std::function<void()> onFinished);

    FIELDS(createBoosterFx, spawnRect)

protected:
    void Update() override;
    void OnDisable() override { RestoreSpeed(); }

private:
    Routine Sequence();
    void ThrowPowerUp(int i);
    void CreatePowerUp(const Vec3& position);
    void SetOffPowerUps();
    bool IsBoardAtRest() const;

    void SpeedUp();
    void RestoreSpeed();
    void CloseOverlay();
    void OnFinished();

    Link<BezierPathProjectile> createBoosterFx;
    Rect spawnRect{-2.6f, -0.4f, 5.2f, 0.8f};  // where they appear, about a point below the launcher

    Ref<PiecesManager> _piecesManager;
    Ref<RigCameraController> _rigCameraController;
    HudController* _hud = nullptr;
    Ref<LevelsManager> _levelsManager;
    const EndLevelSequenceSettings* _endLevelSequenceSettings = nullptr;

    Ref<LevelSnapshot> currentLevelSnapshot;
    std::function<void()> _onFinished;
    Ref<TapToSkipEndSequencePopup> _tapToSkipEndSequencePopup;
    bool playingSequence = false, skipFast = false;
    float originalTimeScale = 1, targetTimeScale = 1, fastSkipElapsedTime = 0;
};
