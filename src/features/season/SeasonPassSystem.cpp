#include "features/season/SeasonPassSystem.h"

#include "economy/rewards/RewardDefinition.h"

REGISTER_ASSET(SeasonPassSystem);

void SeasonPassSystem::AddStar(int, const TransactionInfo&) { Log::Missing("SeasonPassSystem"); }
void SeasonPassSystem::OnPurchaseSeasonPassPremium() { Log::Missing("SeasonPassSystem"); }
void SeasonPassSystem::OnClaimedSeasonPassPremium() { Log::Missing("SeasonPassSystem"); }

std::vector<RewardDefinition> SeasonPassSystem::GetCurrentMilestoneRewards(bool) const { return {}; }
void SeasonPassSystem::AddRewardMilestone() { Log::Missing("SeasonPassSystem"); }
void SeasonPassSystem::AddRewards(const std::vector<RewardDefinition>&, const TransactionInfo&) {
    Log::Missing("SeasonPassSystem");
}
void SeasonPassSystem::UpdateMetaLoop() { Log::Missing("SeasonPassSystem"); }
void SeasonPassSystem::ShowMainScreen(const std::function<void(const RewardDefinition*)>& closeRewardCallback) {
    Log::Missing("SeasonPassSystem");
    closeRewardCallback(nullptr);
}
