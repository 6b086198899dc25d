#include "features/season/SeasonPassSystem.h"

REGISTER_ASSET(SeasonPassSystem);

void SeasonPassSystem::AddStar(int, const TransactionInfo&) { Log::Missing("SeasonPassSystem"); }
void SeasonPassSystem::OnPurchaseSeasonPassPremium() { Log::Missing("SeasonPassSystem"); }
void SeasonPassSystem::OnClaimedSeasonPassPremium() { Log::Missing("SeasonPassSystem"); }
