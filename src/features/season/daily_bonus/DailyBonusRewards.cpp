/*
 * Lays out today's cards face down, lets the player turn the free ones, then offers one more for a
 * video if an ad can be shown. _cardsLeftToOpenForFree steers it all: above 0 a turn is free, at 0
 * the next turn is the video's, and at -1 nothing more can be turned. The free rewards are
 * reported together once the last is chosen, the video's reward through its own callback. The
 * panel closes by the claim button, or by itself after a wait when no video can be shown.
 */
#include "features/season/daily_bonus/DailyBonusRewards.h"

#include "core/services/ServiceLocator.h"
#include "economy/rewards/IconRewardsData.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/ui/Interface.h"
#include "engine/ui/graphics/Label.h"
#include "presentation/audio/SoundsSystem.h"
#include "presentation/tweens/MBTweenAnimation.h"
#include "services/ads/AdsSystem.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(DailyBonusRewards);

void DailyBonusRewards::OnEnable() {
    _claimButton->Init([this] { CloseScreen(); });
}

void DailyBonusRewards::Init(const DailyBonusDayNRewards& today, const IconRewardsData& icons,
                             RewardsCallback onClaimed, RewardCallback onRvClaimed, Callback onClose) {
    _adsSystem = ServiceLocator::GetService<Corvex::AdsSystem>();
    _rewardsClaimedCallback = std::move(onClaimed);
    _rewardRvClaimedCallback = std::move(onRvClaimed);
    _onCloseCallback = std::move(onClose);
    Owner().SetActive(true);
    _blackCurtain->SetEndState(0);

    const int count = int(today.rewardsDefinitions.size());
    // Three cards give two free turns; one or two cards give one.
    _cardsLeftToOpenForFree = count > 2 ? 2 : 1;
    _chooseRewardDescription->SetText(count == 1   ? "ID_DAILY_BONUS_REVEAL_REWARD"
                                      : count == 2 ? "ID_DAILY_BONUS_CHOOSE_REWARD"
                                                   : "ID_DAILY_BONUS_CHOOSE_2_REWARDS");
    // The number of cards is passed as the rarity, so all cards of a day look alike.
    for (const RewardDefinition& reward : today.rewardsDefinitions) AddCard(reward, count, icons);
    _claimButton->Owner().SetActive(false);
}

void DailyBonusRewards::AddCard(const RewardDefinition& reward, int rarity, const IconRewardsData& icons) {
    const IconRewardData* icon = icons.GetIconRewardByType(reward.Type);
    if (!icon) return Log::Error(fmt::format("A reward of the daily bonus has no picture: {}", int(reward.Type)));
    auto& card = Instantiate(*_dailyBonusItemCardTemplate, _cardsRewardsGroup.Get());
    card.Owner().SetActive(true);
    card.UpdateRarity(rarity, true, true);
    card.PlayBackIdleReward(rarity);
    card.SetupReward(reward, *icon, card.Owner().Position(),
                     [this](DailyBonusItemCard& clicked) { OnCardClicked(clicked); });
    _currentCards.push_back(card);
}

// --- turning them

void DailyBonusRewards::OnCardClicked(DailyBonusItemCard& card) {
    // One card turns at a time: clicks during an animation are dropped, which keeps the counter
    // and the animation in step.
    if (_isCardAnimationRunning || _cardsLeftToOpenForFree < 0) return;
    // At 0 this click is the one for the video, so the offer vanishes from all cards at once.
    if (_cardsLeftToOpenForFree == 0)
        for (const auto& each : _currentCards) each->HideRvRoot();
    AnimateCardReward(card);
}

// What it gives is the player's before it has turned.
void DailyBonusRewards::AnimateCardReward(DailyBonusItemCard& card) {
    _isCardAnimationRunning = true;
    // Lowered before the branches, which therefore test the value after this turn. With three
    // cards the first turn gives 1 and a nudge of the text, the second gives 0 and OnChosen, and
    // the video's gives -1.
    --_cardsLeftToOpenForFree;
    // Has to come before OnChosen, which hands over the whole list, this card included.
    _rewardsClaimed.push_back(card.RewardData());
    SoundsSystem::Play("daily_bonus_card_flip");
    if (_cardsLeftToOpenForFree < 0)
        _rewardRvClaimedCallback(card.RewardData());
    else if (_cardsLeftToOpenForFree == 0)
        OnChosen();
    else
        Tween::PunchScale(_chooseRewardDescription->Owner(), Vec3(0.5f), 0.5f);
    CardAnimationFinished(card);
}

void DailyBonusRewards::OnChosen() {
    constexpr float kGoodbye = 0.2f;
    Tween::ScaleTo(_chooseRewardDescription->Owner(), Vec3(0), kGoodbye).With(Ease::InBack);
    _rewardsClaimedCallback(_rewardsClaimed);
}

// Takes the Ref by value, so the coroutine keeps its own copy while it is suspended.
Routine DailyBonusRewards::CardAnimationFinished(Ref<DailyBonusItemCard> card) {
    // Keeps the card from being turned twice, and marks it as turned for OfferVideo.
    card->CardButton().SetInteractable(false);
    card->SetDestinationPos(card->Owner().Position());
    co_await card->StartAnimation(card->RarityIndex());
    _isCardAnimationRunning = false;
    // Leaves both while free turns remain and at -1 after the video; in the latter case the claim
    // button is already there to close the panel.
    if (_cardsLeftToOpenForFree != 0) co_return;
    if (_adsSystem->CanShowRv(RvType::GetAdditionalDailyBonusReward)) {
        OfferVideo();
        co_return;
    }
    // The counter is 0 here, so a click during the wait would count as the video's turn. Switching
    // off the buttons prevents that.
    for (const auto& each : _currentCards) each->CardButton().SetInteractable(false);
    co_await Seconds(_waitTimeBeforeClosing);
    CloseScreen();
}

void DailyBonusRewards::OfferVideo() {
    _claimButton->Owner().SetActive(true);
    // Cards that can still be clicked are the unturned ones: with three cards, one is left to
    // offer. On a day with a single card none is left, and just the claim button appears.
    for (const auto& card : _currentCards)
        if (card->CardButton().Interactable()) card->ShowRvRoot();
}

void DailyBonusRewards::CloseScreen() {
    _blackCurtain->SetBeginState(0);
    Owner().SetActive(false);
    // Taking the callback out before calling it makes it run once per Init, even if both the
    // button and the wait end up here.
    if (const Callback onClose = std::exchange(_onCloseCallback, {})) onClose();
}
