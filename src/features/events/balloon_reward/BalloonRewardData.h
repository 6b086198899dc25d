#pragma once
#include "core/persistence/JsonComposedPersistentData.h"
#include "economy/rewards/RewardDefinition.h"

class PlayerDataSystem;
class RemoteSettingsSystem;

// The bunch of balloons that is in the air, and when the next one comes.
class BalloonRewardData : public JsonComposedPersistentData {
public:
    BalloonRewardData() : JsonComposedPersistentData("balloon_reward_data") {}

    // --- its clock, in seconds
    void SetSettings(int coldDownTime) { _coldDownTime = coldDownTime; }
    bool CanSpawn();
    void ResetBalloon();         // it has burst: the next one takes its time
    void AdvanceColdDownTime();  // it may come now

    // --- the bunch
    bool CurrentBalloon() const { return !_rewards.empty(); }  // what it carries is known
    const std::vector<RewardDefinition>& Rewards() const { return _rewards; }
    void FillRewards(const PlayerDataSystem& player, const RemoteSettingsSystem& remoteSettings);
    void CreateBalloon(const PlayerDataSystem& player, const RemoteSettingsSystem& remoteSettings);
    void ResetRewards();
    int ExplodedBalloons() const { return _explodedExplodedBalloons; }
    void SetExplodedBalloons(int count) { Change(_explodedExplodedBalloons, count); }

    int CollectedBalloons() const { return _collectedBalloons; }  // all chests ever
    void CollectBalloon() { Change(_collectedBalloons, _collectedBalloons + 1); }

    void InternalReset() override;

    FIELDS_OF(JsonComposedPersistentData, _destructionTime, _collectedBalloons, _explodedExplodedBalloons, _rewards,
              _coldDownTime)

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    std::int64_t _destructionTime = 0;  // from when on there may be a new one
    int _collectedBalloons = 0, _explodedExplodedBalloons = 0;
    std::vector<RewardDefinition> _rewards;
    int _coldDownTime = 0;
};
