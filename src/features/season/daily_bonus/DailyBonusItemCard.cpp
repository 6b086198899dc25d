/*
 * Adds to the common reward card a click callback, a remembered reward and rarity, and the poses
 * in which it lies. The same class serves the list, where cards have no button, and the choice of
 * today's cards, where SetupReward wires one. UpdateRarity has to run before the card is turned,
 * since OnCardFlip draws the face with the rarity it stored.
 */
#include "features/season/daily_bonus/DailyBonusItemCard.h"

#include "engine/animation/Animator.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "services/ads/RvButton.h"

REGISTER_COMPONENT(DailyBonusItemCard);

void DailyBonusItemCard::SetupReward(const RewardDefinition& reward, const IconRewardData& icon,
                                     const Vec3& finalPosition, OnCardClicked onClicked) {
    // The base gets no click callback, because clicks go through _cardClicked and hand over this
    // card.
    ChestRewardItemUI::SetupReward(reward, icon, finalPosition, {});
    _rewardData = reward;
    _onCardClicked = std::move(onClicked);
    // The cards of the list end here, before the button and the video part are touched.
    if (!_cardClicked) return;
    _cardClicked->Init([this] { _onCardClicked(*this); });
    // Without a callback the button is switched off, as calling an empty std::function would
    // throw.
    _cardClicked->SetInteractable(_onCardClicked != nullptr);
    HideRvRoot();
}

void DailyBonusItemCard::UpdateRarity(int rarity, bool isBack, bool updateFontColor) {
    _rarityIndex = rarity;
    rarityCard->UpdateRarity(GetRarity(rarity), isBack, updateFontColor);
}

void DailyBonusItemCard::OnCardFlip() {
    UpdateRarity(_rarityIndex, false, true);
    if (_sparks) _sparks->SetActive(true);
}

// --- how it lies

void DailyBonusItemCard::Play(std::string_view trigger) {
    animator->ResetTrigger(trigger);
    animator->SetTrigger(trigger);
}

void DailyBonusItemCard::PlayBackIdleScroll(int rarity) {
    animator->SetNumber("Rarity", float(rarity));
    Play("IdleBackScroll");
}

void DailyBonusItemCard::PlayBackIdleReward(int rarity) {
    animator->SetNumber("Rarity", float(rarity));
    Play("IdleBackReward");
}

Routine DailyBonusItemCard::StartAnimation(int rarity, std::function<void()> onFinished) {
    co_await ChestRewardItemUI::StartAnimation(std::move(onFinished));
}

// --- for a video

void DailyBonusItemCard::ShowRvRoot() {
    _rvRoot->SetActive(true);
    _rvButton->Init([this] { _onCardClicked(*this); });
    // The card's own button is off while the video is offered, so the card can be turned just
    // through the video button. Both lead to the same callback.
    _cardClicked->SetInteractable(false);
    _rvButton->SetInteractable(true);
}

void DailyBonusItemCard::HideRvRoot() { _rvRoot->SetActive(false); }
