#pragma once
#include <functional>

#include "engine/assets/LoadHandle.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Routine.h"

class Animator;
class BuildingSettings;
class Button;
class IconChestsData;
class IconRewardsData;
class Label;
class Picture;
class SeasonPassData;
class Sprite;
class TutorialActionObserverButtonClick;
class TutorialActionObserverWaitForAnimationEnd;
class TutorialUIElement;
enum class ChestType;
struct RewardDefinition;

// What all tiers on the season's screen share.
struct SeasonPassTrack {
    using GiveRewards = std::function<void(int level, bool free, std::function<void()> onRewardsGiven)>;

    SeasonPassData& data;
    const BuildingSettings* settings;  // none before there is a city
    const IconRewardsData& iconRewards;
    const IconChestsData& iconChests;
    int rewardsCount;  // the number of tiers
    bool bankUnlocked;
    GiveRewards giveRewardsAction;
    std::function<void(int level)> scrollUpAfterRewardClaimedAction;
};

// One line of what a chest holds.
class SeasonPassChestRewardInfoSlot : public Component {
public:
    Picture& Icon() const { return *_icon; }
    Label& Text() const { return *_text; }

    FIELDS(_icon, _text)

private:
    Link<Picture> _icon;
    Link<Label> _text;
};

// What a tier gives on one track. A tap takes it, or tells what is missing for it.
class SeasonPassSlot : public Component {
public:
    enum class SlotState { UNAVAILABLE, AVAILABLE, CLAIMED };

    void Init(const SeasonPassTrack& track, const std::vector<RewardDefinition>& rewards, ChestType chestType,
              SlotState slotState, int level);
    int Level() const { return _level; }
    SlotState GetSlotState() const { return _slotState; }

    // --- the premium track was bought
    void ConvertToAvailable();
    void ConvertToUnlocked();  // but its tier isn't reached

    void EnableTutorial();
    void OnPlayerClick();  // anywhere: an open balloon closes

    FIELDS(_myAnimator, _myButton, _myTutorialUIElement, _myTutorialActionObserverButtonClick,
           _myTutorialActionObserverWaitForAnimationEnd, _activateButton, _activateTutorialActionObserverButtonClick,
           _rewardIcon, _rewardChestIcon, _rewardText, _checkmark, _lock, _chestRewardInfoGridLayoutGroup,
           _chestRewardInfoSlotTemplate, _premium, _firstSlotWithNoAds, _firstSlotWithoutNoAds, _normalReward,
           _chestReward, _contentBallons, _textBallons, _textBalloonNoPremiumTexts, _textBallonNoReachedTexts)
    METHODS(ToggleBalloonVisibility, OnCollectAnimationDone)

private:
    using Objects = std::vector<Link<SceneObject>>;

    // --- how it looks
    void ShowContents(const std::vector<RewardDefinition>& rewards);  // of its chest
    void SetupInfo(const RewardDefinition& reward, Picture& image, Label& label);
    Routine ShowBuilding(AssetReference<Sprite> reference, Picture& image);
    void ShowWhatIsMissing(bool isPremium);
    void Unlock();

    // --- a tap
    void OnClick();
    void Claim();
    void OnRewardGiven();
    void ToggleBalloonVisibility();
    void OnCollectAnimationDone();

    Link<Animator> _myAnimator;
    Link<Button> _myButton, _activateButton;
    Link<TutorialUIElement> _myTutorialUIElement;  // the lesson's parts sleep until it asks for them
    Link<TutorialActionObserverButtonClick> _myTutorialActionObserverButtonClick;
    Link<TutorialActionObserverButtonClick> _activateTutorialActionObserverButtonClick;
    Link<TutorialActionObserverWaitForAnimationEnd> _myTutorialActionObserverWaitForAnimationEnd;
    Link<Picture> _rewardIcon, _rewardChestIcon;
    Link<Label> _rewardText;
    Link<SceneObject> _checkmark, _lock;      // a free one has no lock
    Objects _chestRewardInfoGridLayoutGroup;  // in each of the two balloons
    Link<SeasonPassChestRewardInfoSlot> _chestRewardInfoSlotTemplate;
    bool _premium = false;
    Link<SceneObject> _firstSlotWithNoAds, _firstSlotWithoutNoAds, _normalReward, _chestReward;
    Objects _contentBallons, _textBallons;  // the first hangs below, the second stands above
    Objects _textBalloonNoPremiumTexts, _textBallonNoReachedTexts;

    SeasonPassData* _data = nullptr;
    const BuildingSettings* _settings = nullptr;
    const IconRewardsData* _iconRewards = nullptr;
    SeasonPassTrack::GiveRewards _giveRewardsAction;
    std::function<void(int)> _scrollUpAfterRewardClaimedAction;
    LoadHandle<Sprite> _spriteHandle;
    SlotState _slotState{};
    int _level = 0, _rewardsCount = 0;
    bool _isChest = false;
};

// What the bank will pay to players of one track. A tap tells how it is counted.
class SeasonPassSlotBank : public Component {
public:
    void Init(const SeasonPassData& data, int safeCoinsPerStar, int bonusCoins);
    void UpdateSprites(const SeasonPassData& data, bool allRewardsUnlocked, bool isPremium);
    void OnPlayerClick();

    FIELDS(_myAnimator, _myButton, _lock, _coinsLbl, _minCoinsLbl, _isPremiumSlot, _textBalloon, _textBallonLabel,
           _contentBalloon, _bonusObj, _bonusLbl)
    METHODS(ToggleBalloonVisibility)

private:
    void OnClick();
    void ToggleBalloonVisibility();

    Link<Animator> _myAnimator;
    Link<Button> _myButton;
    Link<SceneObject> _lock, _textBalloon, _contentBalloon, _bonusObj;
    Link<Label> _coinsLbl, _minCoinsLbl, _textBallonLabel, _bonusLbl;
    bool _isPremiumSlot = false;
    bool _slotState = false;  // it holds stars
    Subscription _clicks;
};
