#include "economy/currencies/TransactionInfo.h"

#include "services/sdk/analytics/AnalyticsParameters.h"
#include "services/tracking/names/TransactionItem.h"

TransactionInfo TransactionInfo::ConvertToIap() const {
    using Tracking::TransactionPlacement, Tracking::TransactionSubPlacement;
    TransactionInfo info = Copy();
    info.placement = TransactionPlacement::iap;
    switch (placement) {
        case TransactionPlacement::lives_popup:
            info.subPlacement = TransactionSubPlacement::shop_from_level_lives_popup;
            break;
        case TransactionPlacement::pre_game_booster_popup:
            info.subPlacement = TransactionSubPlacement::shop_from_level_pre_game_booster_popup;
            break;
        case TransactionPlacement::in_game_booster_popup:
            info.subPlacement = TransactionSubPlacement::shop_from_level_in_game_booster_popup;
            break;
        case TransactionPlacement::egp: info.subPlacement = TransactionSubPlacement::shop_from_level_egp; break;
        default: break;
    }
    return info;
}

ItemTransactionParameters TransactionInfo::GetItemTransactionParameters(Tracking::TransactionItem item,
                                                                        ItemType itemType,
                                                                        TransactionType transactionType, int units,
                                                                        int balance) const {
    ItemTransactionParameters parameters;
    parameters.item = {std::string(EnumText(item)), itemType};
    parameters.transactionType = transactionType;
    parameters.nbUnits = float(units);
    parameters.balance = float(balance);
    parameters.placement = EnumText(placement);
    parameters.subPlacement = EnumText(subPlacement);
    if (!purchaseInfo) return parameters;
    parameters.placementId = purchaseInfo->transactionId;
    parameters.iapLocalCurrency = purchaseInfo->isoCurrencyCode;
    for (char& letter : parameters.iapLocalCurrency) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    parameters.unitCost = purchaseInfo->localizedPrice / float(units);
    parameters.currencyUsed = EnumText(purchaseInfo->currencyUsed);
    return parameters;
}
