#include "features/events/balloon_reward/BalloonRewardData.h"

#include "core/time/GameTime.h"
#include "economy/chests/ChestSettings.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"

// --- its clock

// A clock that was ahead lets nobody wait for longer than he would from now on.
bool BalloonRewardData::CanSpawn() {
    const std::int64_t now = GameTime::CurrentGameTimeTimestamp();
    Change(_destructionTime, std::min(_destructionTime, now + _coldDownTime));
    return now >= _destructionTime;
}

void BalloonRewardData::ResetBalloon() {
    Change(_destructionTime, GameTime::CurrentGameTimeTimestamp() + _coldDownTime);
    SetExplodedBalloons(0);
}

void BalloonRewardData::AdvanceColdDownTime() { Change(_destructionTime, GameTime::CurrentGameTimeTimestamp()); }

// --- the bunch

void BalloonRewardData::FillRewards(const PlayerDataSystem& player, const RemoteSettingsSystem& remoteSettings) {
    const int level = player.PlayerData()->PlayerProgressionData().CurrentLevel();
    Change(_rewards, ChestSettings(remoteSettings, "gloveChest").GetRandomRewards(_collectedBalloons, level));
}

void BalloonRewardData::CreateBalloon(const PlayerDataSystem& player, const RemoteSettingsSystem& remoteSettings) {
    SetExplodedBalloons(0);
    FillRewards(player, remoteSettings);
}

void BalloonRewardData::ResetRewards() { Change(_rewards, {}); }

void BalloonRewardData::InternalReset() {
    _destructionTime = 0;
    _collectedBalloons = _explodedExplodedBalloons = 0;
    _rewards.clear();
}
