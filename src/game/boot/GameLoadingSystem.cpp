#include "game/boot/GameLoadingSystem.h"

#include "core/messages/GlobalGameMessages.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/TamberlabManager.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "engine/streams/Broker.h"
#include "game/boot/Application.h"
#include "game/boot/ReloadingView.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "services/game_server/NakamaServerSystem.h"
#include "ui/main_screen/ReloginResultCommand.h"
#include "ui/screens/UiSystem.h"

REGISTER_ASSET(GameLoadingSystem);

int GameLoadingSystem::CurrentLevel() const {
    return _playerDataSystem->PlayerData()->PlayerProgressionData().CurrentLevel();
}

// --- the start

void GameLoadingSystem::Init(OnSystemInit onSystemInit) {
    _cohortListener =
        ServiceLocator::GetService<RemoteSettingsSystem>()->OnCohortChanged().Subscribe([this] { SetNeedsToReload(); });
    AssetSystem::Init(std::move(onSystemInit));
}

void GameLoadingSystem::OnAllSystemsReady() {
    _isConfigObtained = false;
    _configListener = TamberlabManager::OnInitFinishedEvent([this] { _isConfigObtained = true; });
    const float timeout = _gameSettings->ConfingWaitingTimeout();
    if (timeout > 0)
        ConfigWaitingRoom(timeout);
    else
        LoadMainScene(IsAtFirstLevel());

    _disposable.Clear();
    if (const auto* server = ServiceLocator::GetService<NakamaServerSystem>())
        _disposable += server->Server().accountMerged.Subscribe([this] { ReloginGame(); });
    _mainScreenCommandQueue->AddCommand(
        std::make_shared<ReloginResultCommand>(*this, [this] { OnReloginCompleted(); }));
    SetInitialState();
}

// New players wait for the tuning, so that their first levels are already the tuned ones.
Routine GameLoadingSystem::ConfigWaitingRoom(float timeout) {
    for (float elapsed = 0; !_isConfigObtained && elapsed < timeout && CurrentLevel() < 2; elapsed += Clock::Delta())
        co_await NextFrame();
    _configListener.End();
    LoadMainScene(IsAtFirstLevel());
}

void GameLoadingSystem::SetInitialState() {
    _initialState = IsAtFirstLevel() ? EInitialState::GamePlay : EInitialState::City;
}

Task<> GameLoadingSystem::LoadMainScene(bool canSkipJourney) {
    ReloadingView::UpdateProgress(0);
    _mainSceneHandle = SceneLoad::Additive(_mainScene);
    const float most = canSkipJourney ? 1 : _gameplayScenePercentage;
    while (!_mainSceneHandle.IsDone()) {
        ReloadingView::UpdateProgress(std::min(_mainSceneHandle.Progress(), most));
        co_await NextFrame();
    }
    _isLoading = false;
    if (!_mainSceneHandle.GetScene()) {
        ReloadingView::ShowFailure();
        co_return;
    }
    Broker::Publish(GlobalGameMessages::MainSceneLoadedMessage{});
    Application::backgroundLoadingPriority = Application::LoadingPriority::BelowNormal;
    if (std::exchange(_reloadsAgain, false)) ReloadGame();
}

Task<> GameLoadingSystem::LoadCity() {
    ReloadingView::UpdateProgress(_gameplayScenePercentage);
    const SceneLoad city = _citySceneHandle = SceneLoad::Additive(_cityScene);
    while (!city.IsDone()) {
        ReloadingView::UpdateProgress(std::max(city.Progress(), _gameplayScenePercentage));
        co_await NextFrame();
    }
    ReloadingView::UpdateProgress(1);
    co_await NextFrame();
}

// --- again

void GameLoadingSystem::ReloadGameIfNeeded(EInitialState state, const std::function<void()>& noReloadCallback) {
    if (_needsReload) return ReloadGame(state);
    if (noReloadCallback) noReloadCallback();
}

void GameLoadingSystem::ReloadGame(EInitialState state) {
    _initialState = state;
    ReloadGame();
}

void GameLoadingSystem::ReloadGame() {
    BreadcrumbsLogger::Log("[GameLoadingSystem::ReloadGame] Reloading game...");
    if (_isLoading) {
        _reloadsAgain = true;
        return;
    }
    _isLoading = true;
    ReloadScenes();
}

void GameLoadingSystem::ReloginGame() {
    _isReLogin = true;
    ServiceLocator::LogInGame();
    ReloadGame(EInitialState::City);
}

// Somebody else may hide it again meanwhile; the reload comes all the same.
Task<> GameLoadingSystem::ShowSpinner() {
    constexpr double kLongestWait = 1;
    const double end = Clock::UnscaledNow() + kLongestWait;
    const auto isShown = std::make_shared<bool>(false);
    ReloadingView::Show([isShown] { *isShown = true; }, true, true, false);
    co_await Until([isShown, end] { return *isShown || Clock::UnscaledNow() >= end; });
}

Task<> GameLoadingSystem::ReloadScenes() {
    co_await ShowSpinner();
    _needsReload = false;
    UiSystem::RemoveAllScreens();
    ServiceLocator::ReloadGame();
    _mainSceneHandle.Unload();
    _citySceneHandle.Unload();
    _mainSceneHandle = SceneLoad::Additive(_mainScene);
    const Scene* main = co_await _mainSceneHandle.Wait();

    _isLoading = false;
    if (std::exchange(_reloadsAgain, false))
        ReloadGame();
    else if (main)
        ReloadingView::Hide({}, true, 0);
    else
        ReloadingView::ShowFailure();
}
