#include "services/game_server/sync/MetaStateSyncService.h"

#include "city/CityController.h"
#include "city/state/CityState.h"
#include "engine/assets/Assets.h"
#include "game/boot/GameLoadingSystem.h"
#include "services/game_server/NakamaServer.h"
#include "services/game_server/sync/ServerRecords.h"

REGISTER_ASSET(MetaStateSyncService);

void MetaStateSyncService::OnNakamaStarted() {
    _disposable.Clear();
    _disposable += CityController::OnLoaded().Subscribe([this](CityController& city) { OnCityLoaded(city); });
    cityStateHandler->SetMergeAction([this](const std::string& remote) { MergeMeta(remote); });
    _disposable += nakama->accountMerged.Subscribe([this] { FetchMeta(); });
}

void MetaStateSyncService::Dispose() {
    _disposable.Clear();
    _cityStateObserveDisposable.End();
}

void MetaStateSyncService::OnCityLoaded(CityController& cityController) {
    _cityController = &cityController;
    _hasSeenCity = true;
    _cityStateObserveDisposable =
        cityController.State().OnStateSaved().Subscribe([this](const CityState& state) { OnCityStateUpdated(state); });
    FetchMeta();
}

void MetaStateSyncService::OnCityStateUpdated(const CityState& state) const {
    if (nakama->isUserAuthenticated.Get()) SyncMeta(state);
}

void MetaStateSyncService::SyncMeta(const CityState& state) const {
    cityStateHandler->Save(ServerRecords::ToServerText(state));
}

void MetaStateSyncService::FetchMeta() const {
    if (nakama->isUserAuthenticated.Get()) cityStateHandler->Read();
}

void MetaStateSyncService::MergeMeta(const std::string& remote) const {
    const std::unique_ptr<CityState> saved = _cityController ? nullptr : CityState::Load();
    const CityState none;
    const CityState& local = _cityController ? _cityController->State() : saved ? *saved : none;
    const std::unique_ptr<CityState> other = CityState::FromText(remote);
    if (!other || other->Buildings().size() <= local.Buildings().size()) return SyncMeta(local);

    other->TakeGift(local);
    if (_cityController) _cityController->State().StopSavingCycle();
    other->Save(true);
    if (_cityController) _cityController->ReloadState();
    const bool isInLevel = _hasSeenCity && !_cityController;
    if (!isInLevel) _gameLoadingSystem->ReloginGame();  // else the next city is that one anyway
    SyncMeta(*other);
}
