#pragma once
#include "core/services/AssetSystem.h"
#include "economy/currencies/TransactionInfo.h"
#include "economy/rewards/RewardDefinition.h"

class LevelSnapshot;
class LivesSystem;
class PlayerData;
class PlayerDataSystem;
class ProductPackageDefinition;
class SeasonPassSystem;

// Gives the player what a reward says, whoever pays it out.
class RewardsSystem : public AssetSystem {
public:
    void AddReward(const RewardDefinition& reward, const TransactionInfo& info);
    void AddRewards(const std::vector<RewardDefinition>& rewards, const TransactionInfo& info);
    void ApplyProduct(const ProductPackageDefinition& product, const TransactionInfo& info);  // and takes its price

    void OnAllSystemsReady() override;
    void UpdateSystem() override;  // ends the boosters that were endless for a while

    FIELDS(_playerDataSystem, _livesSystem, _levelSnapshot, _seasonPassSystem)

private:
    Link<PlayerDataSystem> _playerDataSystem;
    Link<LivesSystem> _livesSystem;
    Link<LevelSnapshot> _levelSnapshot;
    Link<SeasonPassSystem> _seasonPassSystem;
    PlayerData* _playerData = nullptr;
};
