#include "economy/currencies/LivesSystem.h"

#include "core/messages/GlobalGameMessages.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Products.h"
#include "core/time/GameTime.h"
#include "economy/currencies/LivesDefinition.h"
#include "economy/currencies/LivesProgressionData.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/assets/Terms.h"
#include "engine/streams/Broker.h"
#include "engine/streams/Timers.h"
#include "features/season/SeasonPassSystem.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "services/notifications/LocalNotificationsSystem.h"
#include "services/tracking/GameTrackingSystem.h"

REGISTER_ASSET(LivesSystem);

namespace {
std::int64_t Now() { return GameTime::CurrentGameTimeTimestamp(); }
}  // namespace

const LivesDefinition& LivesSystem::Definition() const { return _gameSettings->GameData().LivesDefinition(); }
LivesProgressionData& LivesSystem::Data() const { return _playerDataSystem->PlayerData()->LivesData(); }

void LivesSystem::OnAllSystemsReady() {
    _disposables += Broker::On<GlobalGameMessages::GoToGameplayStateMessage>().Subscribe([this] { SpendLive(); });
    _disposables += LocalNotificationsSystem::OnCreateNotifications().Subscribe(
        [this](LocalNotificationsSystem* notifications) { RemindOfFullLives(*notifications); });
    if (!_seasonPassSystem) return;
    _seasonPassPurchased = _seasonPassSystem->PremiumClaimed().Get();
    _disposables += _seasonPassSystem->PremiumClaimed().OnChange(
        [this](bool isPurchased) { _disposables += Timers::NextFrame([=, this] { SeasonPassChanged(isPurchased); }); });
}

// --- what there is

int LivesSystem::MaxLives() const {
    return _seasonPassPurchased ? _seasonPassSystem->SeasonPassMaxLives() : Definition().MaxLives();
}
int LivesSystem::Lives() const { return std::min(Data().Lives(), MaxLives()); }
int LivesSystem::UsableLives() const { return Data().Lives() - Data().CurrentPlayingLive(); }
bool LivesSystem::HasLives() const { return UsableLives() > 0 || HasInfiniteLives(); }

std::int64_t LivesSystem::GetTimeForNextLive() const {
    return Data().LastEarnLiveTime() + Definition().SecondsForNewLive() - Now();
}

std::int64_t LivesSystem::SecondsUntilFull() const {
    return GetTimeForNextLive() + std::int64_t(Definition().SecondsForNewLive()) * (MaxLives() - Data().Lives() - 1);
}

bool LivesSystem::HasInfiniteLives() const { return Data().IsInfiniteLives(); }
const Reactive<bool>& LivesSystem::IsInfiniteLives() const { return Data().IsInfiniteLivesReactive(); }
int LivesSystem::GetInfiniteLivesDurationSeconds() const {
    return int(std::max<std::int64_t>(0, Data().EndOfInfiniteLivesTimeStampSeconds() - Now()));
}

// --- a level's life

bool LivesSystem::IsLiveAtStake() const { return Data().CurrentPlayingLive() > 0; }

void LivesSystem::SpendLive() {
    if (HasInfiniteLives()) return;
    if (HasMaxLives()) Data().SetLastEarnLiveTime(Now());
    Data().SpendLive();
    Data().SetCurrentPlayingLive(1);
}

void LivesSystem::RestoreLive() {
    ResetPlayingLive();
    AddLive();
}

void LivesSystem::ResetPlayingLive() { Data().SetCurrentPlayingLive(0); }

// --- what the player is given

void LivesSystem::AddLive() {
    if (!HasMaxLives()) Data().AddNewLive();
}

void LivesSystem::RefillLives() {
    FillUp();
    if (auto* tracking = GameTrackingSystem::Find()) tracking->TrackLivesRefill();
}

void LivesSystem::FillUp() { Data().SetLives(MaxLives() - Data().CurrentPlayingLive(), Now()); }

void LivesSystem::SetInfiniteLives(int durationSeconds) { Data().EnableInfiniteLives(durationSeconds, Now()); }

std::shared_ptr<ProductPackageDefinition> LivesSystem::FullLivesProduct() const {
    const auto* product =
        _remoteSettingsSystem->GetConfigModel<ProductPackageDefinition::RCM_Product>(_fullLivesProductId);
    return product ? std::make_shared<ProductPackageDefinition>(*product) : nullptr;
}

// The lives are full under the new limit, also when it is the lower one again.
void LivesSystem::SeasonPassChanged(bool isPurchased) {
    _seasonPassPurchased = isPurchased;
    FillUp();
}

// --- time

void LivesSystem::UpdateSystem() {
    Data().FollowClock();
    if (HasInfiniteLives() && GameTime::HasPassed(Data().EndOfInfiniteLivesTimeStampSeconds()))
        Data().DisableInfiniteLives();
    if (!HasMaxLives()) GiveLivesByTime();
}

// What has passed of the next interval counts on.
void LivesSystem::GiveLivesByTime() {
    const std::int64_t now = Now(), interval = Definition().SecondsForNewLive();
    // Somebody turned the clock back: nobody waits longer than for one life.
    if (Data().LastEarnLiveTime() > now) Data().SetLastEarnLiveTime(now);

    std::int64_t untilNext = GetTimeForNextLive();
    int lives = Data().Lives();
    for (; untilNext <= 0 && lives < MaxLives(); ++lives) untilNext += interval;
    if (lives == Data().Lives()) return;
    Data().SetLives(lives - Data().CurrentPlayingLive(), now + untilNext - interval);
}

void LivesSystem::RemindOfFullLives(LocalNotificationsSystem& notifications) const {
    if (HasInfiniteLives() || HasMaxLives()) return;
    notifications.CreateNotification(Terms::Get("ID_LIVES_RECHARGED_LOCAL_NOTIFICATION"), SecondsUntilFull(),
                                     "FullLives");
}
