#include "features/season/SeasonPassEntries.h"

#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(SeasonPassShopShelf);
REGISTER_COMPONENT(SeasonPassEventsButton);

void SeasonPassShopShelf::Init(const SharedProduct& product, std::function<void()> onOpenClicked) {
    SetupProduct(product, LayoutType::Big, ShelfColor::BLUE);
    _buyButton->RemoveAllListeners();
    _buyButton->AddListener(std::move(onOpenClicked));
    _productCostText->SetText("ID_SEASON_PASS_ACTIVATE");
}

void SeasonPassShopShelf::SetupRewards(const std::vector<RewardDefinition>&) {
    _noAdsPurchasedLayout->SetActive(true);
    _noAdsLayout->SetActive(false);
}

// --- among the events

void SeasonPassEventsButton::Init(const SeasonPassSystem& seasonPassSystem, std::function<void()> onOpen) {
    _seasonPassSystem = &seasonPassSystem;
    const int stars = seasonPassSystem.Data().StarsEarned(), needed = seasonPassSystem.StarsToFinishCurrentBar();
    const bool isBank = seasonPassSystem.IsBankUnlocked();
    _starsFill->SetValue(isBank ? 0 : float(stars) / float(std::max(needed, 1)));
    _tierLbl->SetText(fmt::to_string(seasonPassSystem.RewardsMilestoneCount().Get() + 1));
    _starsLbl->SetText(isBank ? fmt::to_string(seasonPassSystem.SpecialProgressBar())
                              : fmt::format("{}/{}", stars, needed));
    _bankObj->SetActive(isBank);
    _seasonPassObj->SetActive(!isBank);
    CommonInit(std::move(onOpen));
    UpdateTimer();
}

void SeasonPassEventsButton::UpdateTimer() {
    if (_seasonPassSystem->IsBankUnlocked())
        _bankIcon->sprite = _seasonPassSystem->PremiumBought().Get() ? _seasonPassPremiumBank : _seasonPassFreeBank;
    UpdateBadge(_seasonPassSystem->HaveRewardsReadyToClaimed());
}
