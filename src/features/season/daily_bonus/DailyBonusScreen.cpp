/*
 * Shows the days as a list, scrolls from the days ahead towards today, then opens the panel with
 * today's cards. Init puts the days in order and starts SetupRewards, which spawns the items and
 * awaits each scroll in turn before AnimationFinished hands over to the panel. Scrolling and the
 * close button stay locked until that panel closes and today is redrawn as claimed. The items are
 * borrowed from ParticlesManager and go back to it in OnRemove.
 */
#include "features/season/daily_bonus/DailyBonusScreen.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "engine/tasks/Task.h"
#include "engine/ui/RectTransform.h"
#include "features/season/daily_bonus/DailyBonusItem.h"
#include "level/data/GameData.h"
#include "presentation/effects/ParticlesManager.h"
#include "ui/parts/ScreenParts.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(DailyBonusScreen);

using DailyStates = DailyBonusDayNRewards::DailyStates;

void DailyBonusScreen::Init(const GameData& gameData, int currentDay, const Days& previous,
                            const DailyBonusDayNRewards& today, const Days& following,
                            DailyBonusRewards::RewardsCallback onCollected,
                            DailyBonusRewards::RewardCallback onRvCollected, std::function<void()> onClose) {
    BreadcrumbsLogger::Log("[DailyBonusScreen] Init");
    _particlesManager = ServiceLocator::GetService<ParticlesManager>();
    // Kept as a pointer, so the game data has to outlive the screen. The day itself is copied
    // below, because it is needed again after the scrolling.
    _iconRewardsData = &gameData.IconRewardsData();
    _currentDay = currentDay;
    _dailyBonusDayNRewards = today;
    _rewardsCollected = std::move(onCollected);
    _rewardRvCollected = std::move(onRvCollected);
    _onClose = std::move(onClose);
    _closeButton->Owner().SetActive(false);
    _closeButton->Init([this] { OnCloseClicked(); });
    _scrollRectEnsure = _scrollRect->Owner().GetComponent<ScrollRectEnsureVisible>();
    _scrollRect->JumpToTop();
    _scrollRect->SetCanScroll(false);

    Days days;
    const auto add = [&](DailyBonusDayNRewards day, int number, DailyStates state) {
        day._day = number;
        day._dailyState = state;
        days.push_back(std::move(day));
    };
    // The numbers count back from today: with today as day 10 and three previous days they get 7,
    // 8 and 9. The following days go on from 11.
    for (int i = 0; i < int(previous.size()); ++i)
        add(previous[std::size_t(i)], currentDay + i - int(previous.size()), DailyStates::Previous);
    add(today, currentDay, DailyStates::Current);
    for (int i = 0; i < int(following.size()); ++i)
        add(following[std::size_t(i)], currentDay + i + 1, DailyStates::Next);
    // The latest day comes first and so lies at the top. With five following days today is at
    // place 5 and yesterday at 6; a smaller place means a later day.
    std::ranges::reverse(days);
    SetupRewards(std::move(days));
}

// Takes the list by value, because the routine goes on after Init has returned and a reference
// would dangle.
Routine DailyBonusScreen::SetupRewards(Days days) {
    for (const DailyBonusDayNRewards& day : days) {
        const Ref<SceneObject> item =
            co_await _particlesManager->SpawnParticle(ParticlesManager::EParticleType::DAILY_BONUS_ITEM, 0);
        if (!item) continue;
        _dailyBonusItemList.push_back(item);
        item->SetParent(_scrollGroup.Get(), Keep::Local);
        // Keeps the children in the order of the list, on which the places used for scrolling
        // depend.
        item->SetAsLastSibling();
        // A reused item may still carry an old position, rotation or scale.
        item->SetLocalPosition(Vec3(0));
        item->SetLocalRotation(kNoRotation);
        item->SetLocalScale(Vec3(1));
        auto& shown = *item->GetComponent<DailyBonusItem>();
        shown.Init(_currentDay, day, *_iconRewardsData);
        if (day._dailyState == DailyStates::Current) _currentItem = shown;
        // Stays unset when there is no day before today, which is why its later uses check it.
        if (day._day == _currentDay - 1) _previousItem = shown;
    }
    co_await GoToPreviousItem();
    co_await GoToNextItem();
    co_await GoToCurrentItem();
    co_await Seconds(_waitForClaimed);
    AnimationFinished();
}

// --- the way to today

int DailyBonusScreen::PlaceOfToday() const { return _currentItem->Owner().SiblingIndex(); }

Routine DailyBonusScreen::GoToPreviousItem() {
    // Jumps without animation to where the scroll begins. At 0 or below there is nothing to do, as
    // Init has already put the list at its top.
    const int start = PlaceOfToday() - _fromPreviousReward;
    if (start > 0) co_await CenterOnChild(start, 0, {});
}

Routine DailyBonusScreen::GoToNextItem() {
    // Stops one place short of the end, on the side of the later days, which GoToCurrentItem then
    // covers. If today is at place 5 and DaysAhead() gives 2, this centres place 3 and the next
    // step place 2.
    co_await CenterOnChild(PlaceOfToday() - DaysAhead(), _scrollAnimationTime, _scrollAnimationCurve);
}

// The bar fills on the way.
Routine DailyBonusScreen::GoToCurrentItem() {
    // Not awaited, so the bar fills while the list waits and scrolls.
    PreviousProgressBarAnim();
    co_await Seconds(_scrollBarWaitTime);
    if (_previousItem)
        co_await CenterOnChild(PlaceOfToday() - DaysAhead() - 1, _scrollSecondAnimationTime,
                               _scrollSecondAnimationCurve);
}

Routine DailyBonusScreen::PreviousProgressBarAnim() {
    // Without a yesterday there is no bar to fill, and today's animation starts at once.
    if (_previousItem) {
        _previousItem->PlayPreviousBar(_scrollBarAnimTime);
        co_await Seconds(_scrollBarAnimTime);
    }
    _currentItem->PlayNewDayReady();
}

Routine DailyBonusScreen::CenterOnChild(int place, float seconds, AnimationCurve curve) {
    // Near the top the wanted place can be negative. With today at place 1 and DaysAhead() giving
    // 2, both scrolls ask for less than 0 and get 0.
    place = std::max(place, 0);
    // Remembers the place and skips a scroll to where the list already is, such as the second of
    // two that were both raised to 0.
    if (std::exchange(_siblingAnimation, place) == place) co_return;
    co_await NextFrame();
    const TaskSource<> arrived;
    // The callback finishes the copy of arrived that it captured, which lets the co_await below go
    // on. The routine thus lasts as long as the scroll.
    _scrollRectEnsure->CenterOnItem(RectTransform::Of(*_scrollGroup->Children()[std::size_t(place)]), seconds,
                                    std::move(curve), Vec2(0), [arrived] { arrived.Finish(); });
    co_await arrived;
}

void DailyBonusScreen::AnimationFinished() {
    _dailyBonusRewards->Init(_dailyBonusDayNRewards, *_iconRewardsData, _rewardsCollected, _rewardRvCollected,
                             [this] { OnCloseRewardsScreen(); });
}

// --- its end

void DailyBonusScreen::OnCloseRewardsScreen() {
    // Sets the bar full outright, wherever its animation stands.
    if (_previousItem) _previousItem->UpdatePreviousBar();
    // Passes what was turned, the video's card included, so today shows those cards and not all
    // that were on offer.
    _currentItem->UpdateRewardsClaimed(_dailyBonusRewards->RewardsClaimed());
    _scrollRect->SetCanScroll(true);
    _closeButton->Owner().SetActive(true);
}

void DailyBonusScreen::OnCloseClicked() {
    // Runs while the screen is still open, and just once, since the callback is taken out first.
    if (const auto onClose = std::exchange(_onClose, {})) onClose();
    UiSystem::CloseScreen<DailyBonusScreen>();
}

void DailyBonusScreen::OnRemove() {
    // The list is emptied as it is walked, so a second call would give nothing back twice.
    for (const Ref<SceneObject>& item : std::exchange(_dailyBonusItemList, {}))
        _particlesManager->RemoveParticle(item, 0);
}
