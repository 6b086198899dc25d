/*
 * Draws one day of the list and switches it between still to come, today and claimed. Init stores
 * the day and its number of cards, chooses the place, then lets UpdateItemState pick the set of
 * cards: face down for today and later days, face up for claimed ones. When today's cards have
 * been turned, UpdateRewardsClaimed runs the same UpdateItemState again with the claimed look.
 * Items are reused from a pool, so the code sets hidden parts as explicitly as shown ones.
 */
#include "features/season/daily_bonus/DailyBonusItem.h"

#include "economy/rewards/IconRewardsData.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"

REGISTER_COMPONENT(DailyBonusItem);
AWAITS_EVENTS(DailyBonusItem, "OnNewDayReadyChangeSprite");

void DailyBonusItem::Init(int currentDay, const DailyBonusDayNRewards& day, const IconRewardsData& icons) {
    // These fields come first because TakePlace and UpdateItemState read them. The icons are kept
    // as a pointer, so they have to outlive the item.
    _day = day._day;
    _currentDay = currentDay;
    _rewardsCount = int(day.rewardsDefinitions.size());
    _iconRewardsData = &icons;
    _dayNumberText->SetText(fmt::to_string(_day));
    // Today with 3 cards is great, but the same day seen tomorrow is Previous and takes an
    // ordinary place. UpdateRewardsClaimed does not come through here, so today keeps its broad
    // place after its cards are turned.
    TakePlace(day._dailyState != DailyStates::Previous && _rewardsCount > 2);
    UpdateItemState(day._dailyState, day.rewardsDefinitions);
    if (day._dailyState == DailyStates::Previous) _animator->SetTrigger("Claimed");
}

// The days climb from cloud to cloud; a great one is as broad as the list.
void DailyBonusItem::TakePlace(bool isGreat) {
    constexpr float kHeight = 256, kSide = 0.235f, kGreatScale = 1.4f;
    // Odd days lie left, even days right: day 3 gets the anchor 0.5 - 0.235 = 0.265 and day 4 gets
    // 0.735. The way is mirrored to match, with an x scale of 1 for day 3 and -1 for day 4.
    const float side = _day % 2 ? -1 : 1;
    auto& area = RectTransform::Of(Owner());
    area.Place();  // or it would keep the size that it had in the pool
    area.sizeDelta.y = isGreat ? _greatHeight : kHeight;
    _place->anchorMin.x = _place->anchorMax.x = isGreat ? 0.5f : 0.5f + side * kSide;
    _place->Owner().SetLocalScale(Vec3(isGreat ? kGreatScale : 1));
    _way->SetLocalScale({-side, 1, 1});
    _way->SetActive(!isGreat);
    _greatObj->SetActive(isGreat);
}

void DailyBonusItem::UpdateItemState(DailyStates state, const Rewards& rewards) {
    const bool isPrevious = state == DailyStates::Previous;
    // Hiding everything first lets the code below switch on just the one set it needs, whatever
    // was shown before.
    HideCards();
    ShowDay(state);
    _tomorrowObj->SetActive(state == DailyStates::Next && _day == _currentDay + 1);
    _claimedObj->SetActive(isPrevious);
    // The bar of yesterday starts empty so that PlayPreviousBar can fill it before the player's
    // eyes; older days are full already. With today as day 10, day 8 gets 1 and day 9 gets 0.
    _progressBarPrevious->fillAmount = isPrevious && _day < _currentDay - 1 ? 1 : 0;
    if (isPrevious) return ShowClaimed(rewards);
    for (const auto& card : UpdateRarity(_rewardsCount, false, true)) card->PlayBackIdleScroll(_rewardsCount);
}

void DailyBonusItem::ShowDay(DailyStates state) {
    _dayCurrent->SetActive(state == DailyStates::Current);
    _dayPrevious->SetActive(state == DailyStates::Previous);
    _dayNext->SetActive(state == DailyStates::Next);
    _dayNumberText->color = state == DailyStates::Current    ? _dayCurrentColor
                            : state == DailyStates::Previous ? _dayPreviousColor
                                                             : _dayNextColor;
}

// --- its cards

void DailyBonusItem::HideCards() {
    for (const auto& parent : {_cardsGoldParent, _cardsSilverParent, _cardsBronzeParent}) parent->SetActive(false);
    for (const auto& card : _cardsClaimed) card->Owner().SetActive(false);
}

const DailyBonusItem::Cards& DailyBonusItem::UpdateRarity(int rewardsCount, bool isClaimed, bool isBack) {
    const Cards& cards = isClaimed           ? _cardsClaimed
                         : rewardsCount == 1 ? _cardsGold
                         : rewardsCount == 2 ? _cardsSilver
                                             : _cardsBronze;
    // A count outside 1 to 3 still returns the bronze cards, since a reference has to be returned,
    // but their parent stays hidden. The claimed cards have no parent to switch on here and skip
    // this step.
    if (!isClaimed) {
        if (rewardsCount < 1 || rewardsCount > 3) return cards;
        (rewardsCount == 1   ? _cardsGoldParent
         : rewardsCount == 2 ? _cardsSilverParent
                             : _cardsBronzeParent)
            ->SetActive(true);
    }
    for (const auto& card : cards) {
        card->Owner().SetActive(true);
        // Claimed cards are all drawn with rarity 1, however many the day had. The font colour is
        // updated just for the single card of a one-reward day.
        card->UpdateRarity(isClaimed ? 1 : rewardsCount, isBack, !isClaimed && rewardsCount == 1);
    }
    return cards;
}

void DailyBonusItem::ShowClaimed(const Rewards& rewards) {
    const Cards& cards = UpdateRarity(_rewardsCount, true, false);
    // Goes by card slots, not by rewards: with 3 slots and 2 rewards the third slot finds no icon
    // and is hidden. A reward type without an icon hides its slot too.
    for (std::size_t i = 0; i < cards.size(); ++i) {
        const IconRewardData* icon =
            i < rewards.size() ? _iconRewardsData->GetIconRewardByType(rewards[i].Type) : nullptr;
        cards[i]->Owner().SetActive(icon != nullptr);
        if (!icon) continue;
        cards[i]->PlayHideCard();
        cards[i]->SetupReward(rewards[i], *icon, cards[i]->Owner().Position(), {});
    }
}

// Takes the rewards that the player turned, which can be fewer than the day offered.
void DailyBonusItem::UpdateRewardsClaimed(const Rewards& rewards) {
    UpdateItemState(DailyStates::Previous, rewards);
    _animator->SetTrigger("Rewards");
}

// --- the way from yesterday to today

void DailyBonusItem::UpdatePreviousBar() { _progressBarPrevious->fillAmount = 1; }

void DailyBonusItem::PlayPreviousBar(float seconds) {
    constexpr float kDelay = 0.1f;
    // Starts from the present fill, so the bar does not jump back. The lambda captures the link to
    // the bar and not the item.
    Tween::Between(_progressBarPrevious->Owner(), _progressBarPrevious->fillAmount, 1.f, seconds,
                   [bar = _progressBarPrevious](float fill) { bar->fillAmount = fill; })
        .After(kDelay);
}

void DailyBonusItem::PlayNewDayReady() { _animator->SetTrigger("NewDayReady"); }
