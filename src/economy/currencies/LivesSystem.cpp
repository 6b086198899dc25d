#include "economy/currencies/LivesSystem.h"

#include "core/messages/GlobalGameMessages.h"
#include "core/time/GameTime.h"
#include "economy/currencies/LivesDefinition.h"
#include "economy/currencies/LivesProgressionData.h"
#include "engine/streams/Broker.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"

REGISTER_ASSET(LivesSystem);

const LivesDefinition& LivesSystem::Definition() const { return _gameSettings->GameData().LivesDefinition(); }
LivesProgressionData& LivesSystem::Data() const { return _playerDataSystem->PlayerData()->LivesData(); }

void LivesSystem::OnAllSystemsReady() {
    _disposable = Broker::On<GlobalGameMessages::GoToGameplayStateMessage>().Subscribe([this] { SpendLive(); });
}

int LivesSystem::MaxLives() const { return Definition().MaxLives(); }
int LivesSystem::Lives() const { return std::min(Data().Lives(), MaxLives()); }
int LivesSystem::UsableLives() const { return Data().Lives() - Data().CurrentPlayingLive(); }
bool LivesSystem::HasInfiniteLives() const { return Data().IsInfiniteLives(); }
bool LivesSystem::HasLives() const { return UsableLives() > 0 || HasInfiniteLives(); }

bool LivesSystem::IsLiveAtStake() const { return Data().CurrentPlayingLive() > 0; }

void LivesSystem::SpendLive() {
    if (HasInfiniteLives()) return;
    if (HasMaxLives()) Data().SetLastEarnLiveTime(GameTime::CurrentGameTimeTimestamp());
    Data().SpendLive();
    Data().SetCurrentPlayingLive(1);
}

void LivesSystem::RestoreLive() {
    ResetPlayingLive();
    AddLive();
}

void LivesSystem::ResetPlayingLive() { Data().SetCurrentPlayingLive(0); }

void LivesSystem::AddLive() {
    if (!HasMaxLives()) Data().AddNewLive();
}
