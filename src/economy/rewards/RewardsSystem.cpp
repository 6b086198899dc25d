#include "economy/rewards/RewardsSystem.h"

#include "boosters/BoosterInventory.h"
#include "boosters/BoostersSystem.h"
#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/piggy_bank/PiggyBankData.h"
#include "game/player/PlayerDataSystem.h"
#include "level/flow/LevelSnapshot.h"

REGISTER_ASSET(RewardsSystem);

void RewardsSystem::OnAllSystemsReady() { _playerData = _playerDataSystem->PlayerData(); }
void RewardsSystem::UpdateSystem() { _playerData->PreLevelBoostersInventory().UpdateInfiniteBoosters(); }

void RewardsSystem::AddRewards(const std::vector<RewardDefinition>& rewards, const TransactionInfo& info) {
    for (const RewardDefinition& reward : rewards) AddReward(reward, info);
}

void RewardsSystem::ApplyProduct(const ProductPackageDefinition& product, const TransactionInfo& info) {
    AddRewards(product.Rewards(), info);
    if (!product.IsInAppPurchase())
        _playerData->CoinsData().SpendCoins(int(product.Price()), info, product.PackageId());
}

void RewardsSystem::AddReward(const RewardDefinition& reward, const TransactionInfo& info) {
    const int amount = reward.Amount;
    const auto addBooster = [&] {
        _playerData->BoosterInventory().AddBooster(Boosters::BoostersSystem::GetBoosterType(reward.Type), amount, info);
    };
    const auto addPreLevelBooster = [&] {
        _playerData->PreLevelBoostersInventory().AddPreLevelBooster(
            PreLevelBoosterDef::GetPreLevelBoosterFromReward(reward.Type), amount,
            RewardDefinition::IsInfiniteReward(reward.Type), info);
    };
    switch (reward.Type) {
        using enum ERewardType;
        case Coins:
        case SomeCoins: return _playerData->CoinsData().AddCoins(amount, info);
        case PiggyBank: return _playerData->CoinsData().AddCoins(_playerData->PiggyBankData().Coins(), info);
        case Moves: return _levelSnapshot->AddEGPMoves(amount);
        case FullLives: return _livesSystem->RefillLives();
        case OneLive: return _livesSystem->AddLive();
        case InfiniteLives: return _livesSystem->SetInfiniteLives(amount);
        case BoosterHammer:
        case BoosterVerticalLineBlast:
        case BoosterHorizontalLineBlast:
        case BoosterMagicWand: return addBooster();
        case PreLevelBoosterFirework:
        case PreLevelBoosterDynamite:
        case PreLevelBoosterStar:
        case PreLevelBoosterSuperStar:
        case InfinitePreLevelBoosterFirework:
        case InfinitePreLevelBoosterDynamite:
        case InfinitePreLevelBoosterStar:
        case InfinitePreLevelBoosterSuperStar: return addPreLevelBooster();
        case SeasonPass: return _seasonPassSystem->OnPurchaseSeasonPassPremium();
        case SeasonPassClaimed: return _seasonPassSystem->OnClaimedSeasonPassPremium();
        case Empty:
        case None:
        case EpgPowerUps:
        case SpecialBuilding:
        case StarLevel: return;  // whoever hands them out gives them
    }
}
