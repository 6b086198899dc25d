/*
 * Declares the state that prepares a level and remembers whether the last attempt failed.
 */
#pragma once
#include "engine/assets/LoadHandle.h"
#include "engine/assets/Template.h"
#include "level/flow/states/GameplayStateBase.h"

class BackgroundTextureLoader;
class GameLoadingSystem;
class GameSettings;
class GameplayStateVariable;

// A level is being made ready.
class GameplayLoadingState : public GameplayStateBase {
public:
    static bool HasFailed() { return _hasFailed; }  // there was no level to play, the last time

    FIELDS_OF(FsmState, _gameSettings, _gameLoadingSystem, _gameplayState, _gameplayTemplate, _bgLoader)

protected:
    void OnEnter() override;
    void OnDestroy() override;

private:
    static constexpr std::string_view OnShowGoals = "OnShowGoals";

    // Static, so that JourneyScreenState can ask without a link to this state. If the city can't
    // be shown either, it shows the failure instead of sending the player into another level.
    static inline bool _hasFailed = false;

    Task<> Load();
    void LoadGamePlay();
    void GoBackToTheCity();
    void FinishState();

    Link<GameSettings> _gameSettings;
    Link<GameLoadingSystem> _gameLoadingSystem;
    Link<GameplayStateVariable> _gameplayState;
    // Loaded by LoadGamePlay only while no gameplay object exists.
    AssetReference<Template> _gameplayTemplate;
    Link<BackgroundTextureLoader> _bgLoader;
};
