/*
 * Fills the widgets of one shelf from a product and keeps its countdown running. Init sets up the
 * product and then the buy button; SetupProduct can also be called alone to swap the product. It
 * stores the product before anything else, because the clock, the ribbon and the button read
 * _product later. The panel is chosen before the expiry is set up, since the clock is looked up
 * inside the chosen panel.
 */
#include "economy/shop/screen/ShopShelf.h"

#include "core/services/ServiceLocator.h"
#include "core/time/GameTime.h"
#include "core/time/TimeUtils.h"
#include "economy/rewards/RewardDefinition.h"
#include "economy/shop/ShopData.h"
#include "engine/streams/Timers.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "game/player/PlayerDataSystem.h"

REGISTER_COMPONENT(ShopShelf);

void ShopShelf::Init(const SharedProduct& product, LayoutType layoutType, OnStartPurchase onStartPurchase,
                     ShelfColor color) {
    SetupProduct(product, layoutType, color);
    // Without this a second Init would leave the earlier listener in place, and one tap would
    // start two purchases. The new listener reads _product at the tap, so a later SetupProduct
    // also changes what is sold.
    _buyButton->RemoveAllListeners();
    _buyButton->AddListener([this, onStartPurchase = std::move(onStartPurchase)] { onStartPurchase(_product); });
}

void ShopShelf::SetupProduct(const SharedProduct& product, LayoutType layoutType, ShelfColor color) {
    // _items must be empty before SetupRewards runs, since AddItem takes its size as the next free
    // slot. An item may be gone already, hence the check.
    for (const Ref<ShopItem>& item : std::exchange(_items, {}))
        if (item) item->Owner().Destroy();
    _product = product;
    // A small shelf selects no panel here. If none was ever selected, SetupExpirationTime finds no
    // clock and leaves.
    if (layoutType != LayoutType::Small) SelectPanel(color);
    for (const Link<Label>& title : _titleText) title->SetText(product->Name());
    SetupExpirationTime(product->CurrentExpirationTimeSecs());

    if (_oldProductCostText) {
        _oldProductCostText->SetText(product->GetOriginalLocalizedPrice());
        _oldPriceRoot->SetActive(product->IsOfferActive());
    }
    _productCostText->SetText(product->GetLocalizedProductPrice());
    SetupRibbon();
    SetupRewards(product->Rewards());
}

void ShopShelf::SelectPanel(ShelfColor color) {
    for (std::size_t i = 0; i < _panelColors.size(); ++i) _panelColors[i]->SetActive(int(i) == int(color));
    _panelSelected = _panelColors.at(std::size_t(color));
}

// --- how long it will be there

void ShopShelf::SetupExpirationTime(std::int64_t end) {
    // The old timer ends before the early returns below, or it would go on writing the time for a
    // product that has no clock or no end.
    _timeDisposable.End();
    SceneObject* clock = _panelSelected ? _panelSelected->Find("Description/clock") : nullptr;
    if (!clock) return;
    clock->SetActive(end > 0);
    _expirationTime = clock->Find("timeAmount")->GetComponent<Label>();
    if (end <= 0) return;
    // If the end has passed already, there is no timer yet for this call to end; the one started
    // next ends itself on its first run.
    ShowTimeLeft();
    _timeDisposable = Timers::Every(
        1, [this] { ShowTimeLeft(); }, TimerClock::Unscaled);
}

void ShopShelf::ShowTimeLeft() {
    // The end is read anew each time, so a changed one is followed. With the end at 1000, 940
    // gives 60 seconds; 1003 gives -3, which is shown as 0 and ends the timer.
    const std::int64_t left = _product->CurrentExpirationTimeSecs() - GameTime::CurrentGameTimeTimestamp();
    _expirationTime->SetText(TimeUtils::FormatTime(float(std::max<std::int64_t>(left, 0))));
    if (left <= 0) _timeDisposable.End();
}

// --- its ribbon

void ShopShelf::SetupRibbon() {
    if (!_ribbonRoot) return;
    const std::string_view term = RibbonTerm();
    _ribbonRoot->SetActive(!term.empty());
    if (!term.empty()) _ribbonText->SetText(term);
}

std::string_view ShopShelf::RibbonTerm() const {
    constexpr std::string_view offerTagTexts[] = {"ID_SHOP_OFFER", "ID_SHOP_BEST_OFFER", "ID_SHOP_MOST_POPULAR"};
    const ShopData& shopData = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->ShopData();
    const int bought = shopData.GetPurchasedAmount(_product->PackageId());
    // The last one left goes before any tag: of 3 available with 2 bought, 3 - 2 = 1 remains and
    // the one-time text is shown. A negative tag below means no ribbon.
    if (_product->HasLimitedAmount() && _product->AvailableAmount() - bought <= 1) return "ID_SHOP_ONETIME_OFFER";
    const int tag = int(_product->OfferTag());
    return tag >= 0 ? offerTagTexts[tag] : "";
}

// --- what is in it

// Coins and endless lives have their own places, all else takes the next free slot.
void ShopShelf::SetupRewards(const std::vector<RewardDefinition>& rewards) {
    if (_infiniteLivesItem) _infiniteLivesItem->SetActive(false);
    // With 4 slots and 9 rewards only the first 7 are looked at. AddItem still drops whatever
    // finds no free slot.
    const std::size_t looksAt = std::min(rewards.size(), _rewardSlots.size() + 3);
    for (std::size_t i = 0; i < looksAt; ++i) {
        const RewardDefinition& reward = rewards[i];
        switch (reward.Type) {
            case ERewardType::Coins: ShowCoins(reward); break;
            case ERewardType::InfiniteLives:
                if (_infiniteLivesItem) _infiniteLivesItem->SetActive(true);
                if (_infiniteLivesText) _infiniteLivesText->SetText(TimeUtils::FormatTime(float(reward.Amount)));
                break;
            case ERewardType::SeasonPass:
            case ERewardType::SeasonPassClaimed: break;
            default: AddItem(reward);
        }
    }
    // Those that are used stand in the middle.
    for (std::size_t i = 0; i < _rewardSlots.size(); ++i) _rewardSlots[i]->SetActive(i < _items.size());
}

void ShopShelf::ShowCoins(const RewardDefinition& reward) {
    _coinsAmountText->SetText(RewardDefinition::GetStringAmount(reward));
    for (std::size_t i = 0; i < _coinPiles.size(); ++i) {
        // Only the highest pile reached is shown. With piles from 0, 100 and 500, 250 coins hide
        // the first because 100 is reached, show the second and hide the third.
        const bool isMore = i + 1 < _coinPiles.size() && reward.Amount >= _coinPiles[i + 1].from;
        _coinPiles[i].pile->SetActive(!isMore && reward.Amount >= _coinPiles[i].from);
    }
}

void ShopShelf::AddItem(const RewardDefinition& reward) {
    if (_items.size() >= _rewardSlots.size()) return;
    ShopItem& item = Instantiate(*_shopItemTemplate, _rewardSlots[_items.size()].Get());
    item.Owner().SetActive(true);
    item.Init(reward);
    _items.push_back(item);
}
