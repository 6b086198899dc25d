#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"
#include "engine/streams/Reactive.h"
#include "engine/ui/RectTransform.h"

class GameScoreSystem;
class Label;
class Picture;
class SeasonPassSystem;
class Slider;
class Sprite;
class StarChestStarsAnimator;

// The place of one kind of reward at the end of the bar.
class SpecialProgressSlot : public Component {
public:
    void SetSlotImage(Sprite* sprite);
    void SetSlotNumber(int number);

    FIELDS(_slot, _slotNumber)

private:
    Link<Picture> _slot;
    Link<Label> _slotNumber;  // there may be none
};

// Counts the stars toward the next reward, or into the bank, and draws them. Those of the last level fly in one by one.
class SpecialProgressBar : public Component {
public:
    void Init(SeasonPassSystem& seasonPassSystem);
    void UpdateStats(bool barCompleted);
    void SetCurrentState();  // as it is saved
    void UpdateProgress() { SetSeasonPassProgress(false); }
    void CheckEarnedStars(GameScoreSystem& gameScoreSystem, std::function<void()> finishAnimationCallback);
    void CountStar();  // one more, if the bar has room for it
    void AddStar();    // shows that one has landed

    Reactive<int> currentStars, targetStars;  // those shown, and those that the bar needs

    FIELDS(_progressBar, _progressBarLbl, _seasonBankReward, _preSeasonReward, _betweenSeasonReward, _seasonReward,
           _starsAnimator, _starIcon, _normalFillBar, _premiumlFillBar, _normalBar, _premiumlBar, _freeBank,
           _pemiumBank)

protected:
    void OnDestroy() override { _disposables.Clear(); }

private:
    void UpdateRewardIcon();
    void ShowCurrentStars();
    void SetSeasonPassProgress(bool animated);
    void PlayAppearSounds(int stars);
    void OnStarLanded(bool crash);
    void FinishCallback();

    Link<Slider> _progressBar;
    Link<Label> _progressBarLbl;
    Link<SpecialProgressSlot> _seasonBankReward, _preSeasonReward, _betweenSeasonReward, _seasonReward;
    Link<StarChestStarsAnimator> _starsAnimator;  // none where no stars arrive
    Link<RectTransform> _starIcon;
    Link<SceneObject> _normalFillBar, _premiumlFillBar, _normalBar, _premiumlBar;
    Link<Sprite> _freeBank, _pemiumBank;

    SeasonPassSystem* _seasonPassSystem = nullptr;
    int _totalStarsCount = 0, _starsInFlight = 0;
    std::function<void()> _finishAnimationCallback;
    Subscriptions _disposables;
};
