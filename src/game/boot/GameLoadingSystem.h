#pragma once
#include "core/services/AssetSystem.h"
#include "engine/assets/SceneLoad.h"

class GameSettings;
class MainScreenCommandQueue;
class PlayerDataSystem;

// The state in which the game begins, by its number in the state machine.
enum class EInitialState { City = 0, GamePlay = 1 };

// Takes the game from its first scene into the city or the first level, and loads its scenes again when something has
// changed under them: the player's test cohort, or the whole account.
class GameLoadingSystem : public AssetSystem {
public:
    EInitialState InitialState() const { return _initialState; }
    bool IsReLogin() const { return _isReLogin; }  // until the player has seen that the login worked
    void OnReloginCompleted() { _isReLogin = false; }

    // A reload that can wait is made at the next entry into the city or a level, which then doesn't go on.
    void SetNeedsToReload() { _needsReload = true; }
    void ReloadGameIfNeeded(EInitialState state, const std::function<void()>& noReloadCallback);

    // One reload runs at a time; what is asked for meanwhile is done by one more afterwards.
    void ReloadGame(EInitialState state);
    void ReloadGame();
    void ReloginGame();

    Task<> LoadCity();
    void UnloadCity() { _citySceneHandle.Unload(); }

    void Init(OnSystemInit onSystemInit) override;
    void OnAllSystemsReady() override;
    void OnGameDestroy() override { _disposable.Clear(); }

    FIELDS(_playerDataSystem, _gameSettings, _mainScreenCommandQueue, _mainScene, _cityScene, _gameplayScenePercentage)

private:
    bool IsAtFirstLevel() const { return CurrentLevel() == 1; }
    int CurrentLevel() const;
    Routine ConfigWaitingRoom(float timeout);
    Task<> LoadMainScene(bool canSkipJourney);
    void SetInitialState();
    Task<> ShowSpinner();
    Task<> ReloadScenes();

    Link<PlayerDataSystem> _playerDataSystem;
    Link<GameSettings> _gameSettings;
    Link<MainScreenCommandQueue> _mainScreenCommandQueue;
    AssetReference<Template> _mainScene, _cityScene;
    float _gameplayScenePercentage = 0.2f;  // of the loading bar, when the city follows

    Subscriptions _disposable;
    Subscription _configListener, _cohortListener;
    bool _isConfigObtained = false;
    SceneLoad _mainSceneHandle, _citySceneHandle;
    EInitialState _initialState = EInitialState::City;
    bool _needsReload = false, _isReLogin = false;
    bool _isLoading = true;      // until the main scene stands
    bool _reloadsAgain = false;  // was asked for meanwhile
};
