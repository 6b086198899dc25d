#include "features/season/piggy_bank/PiggyBankData.h"

void PiggyBankData::OpenPiggyBank() {
    SetCoins(0);
    SetCoinsLost(0);
}

void PiggyBankData::InternalReset() {
    OpenPiggyBank();
    SetCanBeShown(false);
    SetShowBadgeIfNeeded(true);
    ResetWaitNextSecs();
    SetGamesPlayed(0);
    SetCoinsToCome(0);
}
