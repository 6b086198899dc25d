#include "features/season/SeasonPassSystem.h"

REGISTER_ASSET(SeasonPassSystem);

void SeasonPassSystem::AddStar(int, const TransactionInfo&) { Log::Missing("SeasonPassSystem"); }
