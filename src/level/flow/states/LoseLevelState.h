/*
 * Declares the state of a lost level, which can end in three ways: going on with the level, trying
 * it again or giving it up.
 */
#pragma once
#include <memory>

#include "level/flow/states/GameplayStateBase.h"

class BoardLoseEffect;
class EGPManager;
class GameSettings;
class LivesSystem;
class LoseLevelScreenController;

// The level is lost, unless the player goes on.
class LoseLevelState : public GameplayStateBase {
public:
    LoseLevelState();
    ~LoseLevelState() override;

    FIELDS_OF(FsmState, _livesSystem, _delayFailScreen, _egpManager, _gameSettings)

protected:
    void OnEnter() override;
    void OnExit() override;
    std::string_view OnUpdate() override;

private:
    // Each name is returned from OnUpdate as it stands, so a change here must be matched by the
    // transitions that use it.
    static constexpr std::string_view TransitionEgpLevel = "egp", TransitionRetryLevel = "retry";
    static constexpr std::string_view TransitionFailLevel = "endLevel";

    void ShowEGP();
    void ShowFailureScreen();
    void SetLevelAsFailed();

    Link<LivesSystem> _livesSystem;
    // The wait between the end of the board effect and the offer.
    float _delayFailScreen = 0.5f;
    Link<EGPManager> _egpManager;
    Link<GameSettings> _gameSettings;
    std::unique_ptr<LoseLevelScreenController> _loseLevelScreenController;
    std::unique_ptr<BoardLoseEffect> _boardLoseEffect;
    // Kept so that OnExit can stop a delay still running.
    Subscription _failScreenTimer;
};
