#include "features/season/screen/SeasonPassSlot.h"

#include "city/buildings/BuildingDefinition.h"
#include "city/buildings/BuildingSettings.h"
#include "economy/chests/IconChestsData.h"
#include "economy/rewards/IconRewardsData.h"
#include "economy/rewards/RewardDefinition.h"
#include "economy/rewards/StringExtensions.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "features/season/SeasonPassData.h"
#include "tutorials/observers/PlainObservers.h"
#include "tutorials/overlay/TutorialOverlay.h"

REGISTER_COMPONENT(SeasonPassChestRewardInfoSlot);
REGISTER_COMPONENT(SeasonPassSlot);
AWAITS_EVENTS(SeasonPassSlot, "ToggleBalloonVisibility", "OnCollectAnimationDone");
REGISTER_COMPONENT(SeasonPassSlotBank);
AWAITS_EVENTS(SeasonPassSlotBank, "ToggleBalloonVisibility");

namespace {
bool IsIn(const Animator& animator, std::string_view content, std::string_view text) {
    const AnimatorStateInfo state = animator.CurrentState();
    return state.Is(content) || state.Is(text);
}
void CloseBalloon(Animator& animator) {
    if (IsIn(animator, "showContentBalloon", "showTextBalloon")) animator.SetTrigger("UserTap");
}
bool IsClosing(const Animator& animator) { return IsIn(animator, "hideContentBalloon", "hideTextBalloon"); }

void Show(const std::vector<Link<SceneObject>>& objects, bool isShown) {
    for (const Link<SceneObject>& object : objects) object->SetActive(isShown);
}
}  // namespace

// --- how it looks

void SeasonPassSlot::Init(const SeasonPassTrack& track, const std::vector<RewardDefinition>& rewards,
                          ChestType chestType, SlotState slotState, int level) {
    _data = &track.data;
    _settings = track.settings;
    _iconRewards = &track.iconRewards;
    _giveRewardsAction = track.giveRewardsAction;
    _scrollUpAfterRewardClaimedAction = track.scrollUpAfterRewardClaimedAction;
    _rewardsCount = track.rewardsCount;
    _slotState = slotState;
    _level = level;
    _isChest = chestType != ChestType::None;

    _chestReward->SetActive(_isChest);
    _normalReward->SetActive(!_isChest);
    if (_isChest) {
        _rewardChestIcon->sprite = track.iconChests.GetChestIconByType(chestType);
        ShowContents(rewards);
    } else if (!rewards.empty()) {
        SetupInfo(rewards.front(), *_rewardIcon, *_rewardText);
    }
    _firstSlotWithNoAds->SetActive(false);
    _firstSlotWithoutNoAds->SetActive(_premium && level == 0);
    if (_premium && level == 0)
        for (const auto& view : {_normalReward, _chestReward}) view->SetActive(false);

    const bool isClaimed = slotState == SlotState::CLAIMED;
    _checkmark->SetActive(isClaimed);
    if (slotState == SlotState::AVAILABLE) _myAnimator->SetTrigger("Unlocked");
    if (isClaimed) _myAnimator->SetTrigger(_isChest ? "ChestCollectedInstant" : "CollectedInstant");
    for (const auto& button : {_myButton, _activateButton}) {
        button->interactable = !isClaimed;
        button->AddListener([this] { OnClick(); });
    }
    if (_lock) _lock->SetActive(!_data->PremiumBought());
    ShowWhatIsMissing(_data->PremiumBought());
}

void SeasonPassSlot::ShowContents(const std::vector<RewardDefinition>& rewards) {
    for (const Link<SceneObject>& grid : _chestRewardInfoGridLayoutGroup)
        for (const RewardDefinition& reward : rewards) {
            const auto& line = Instantiate(*_chestRewardInfoSlotTemplate, grid.Get());
            SetupInfo(reward, line.Icon(), line.Text());
        }
}

void SeasonPassSlot::SetupInfo(const RewardDefinition& reward, Picture& image, Label& label) {
    _iconRewards->ShowOn(image, reward.Type);
    const bool isBuilding = reward.Type == ERewardType::SpecialBuilding;
    label.SetText(isBuilding ? "" : StringExtensions::GetTextFromReward(reward));
    label.Owner().SetActive(!isBuilding);
    if (!isBuilding) return;
    const BuildingDefinition* building = _settings ? _settings->FindBuildingByName(reward.SpecialId) : nullptr;
    if (building && building->SpriteSeasonPassAsset().IsSet()) ShowBuilding(building->SpriteSeasonPassAsset(), image);
}

Routine SeasonPassSlot::ShowBuilding(AssetReference<Sprite> reference, Picture& image) {
    _spriteHandle = reference.LoadAsync();
    Sprite* picture = co_await _spriteHandle.Wait();
    if (picture) image.sprite = picture;
}

void SeasonPassSlot::ShowWhatIsMissing(bool isPremium) {
    if (_textBalloonNoPremiumTexts.empty()) return;
    Show(_textBallonNoReachedTexts, isPremium);
    Show(_textBalloonNoPremiumTexts, !isPremium);
}

// --- the premium track was bought

void SeasonPassSlot::ConvertToAvailable() {
    if (_lock) _lock->SetActive(false);
    _slotState = SlotState::AVAILABLE;
    _myAnimator->SetTrigger("Unlocked");
}

void SeasonPassSlot::ConvertToUnlocked() {
    if (_lock) _lock->SetActive(false);
    ShowWhatIsMissing(true);
}

// --- a tap

void SeasonPassSlot::OnClick() {
    if (_slotState == SlotState::AVAILABLE) return Claim();
    if (_slotState == SlotState::UNAVAILABLE && !IsClosing(*_myAnimator))
        _myAnimator->SetTrigger(_isChest ? "ShowContent" : "NotEnoughStars");
}

void SeasonPassSlot::Claim() {
    for (const auto& button : {_myButton, _activateButton}) button->interactable = false;
    _checkmark->SetActive(true);
    _slotState = SlotState::CLAIMED;
    _data->ClaimMilestoneReward(_level, _premium, _rewardsCount);
    _giveRewardsAction(_level, !_premium, [self = Ref(this)] {
        if (self) self->OnRewardGiven();
    });
}

void SeasonPassSlot::OnRewardGiven() { _myAnimator->SetTrigger(_isChest ? "ChestCollected" : "Collected"); }

void SeasonPassSlot::OnCollectAnimationDone() {
    if (_myTutorialActionObserverWaitForAnimationEnd && _myTutorialActionObserverWaitForAnimationEnd->IsEnabled())
        return _myTutorialActionObserverWaitForAnimationEnd->TutorialActionObserverOnAnimationEnd();
    _scrollUpAfterRewardClaimedAction(_level);
}

void SeasonPassSlot::OnPlayerClick() { CloseBalloon(*_myAnimator); }

void SeasonPassSlot::ToggleBalloonVisibility() {
    constexpr float kRoomForBalloon = 320;  // below the slot, in canvas units
    const Objects& balloons = _isChest ? _contentBallons : _textBallons;
    if (std::ranges::any_of(balloons, [](const auto& balloon) { return balloon->IsActiveSelf(); }))
        return Show(balloons, false);
    const float height = Interface::WorldToScreen(Owner().Position()).y / Input::ScreenSize().y;
    const bool isLow = height * Interface::CanvasSize().y <= kRoomForBalloon;
    balloons[isLow ? 1 : 0]->SetActive(true);
}

void SeasonPassSlot::EnableTutorial() {
    const auto enable = [](const auto& part) {
        if (part) part->SetEnabled(true);
    };
    enable(_myTutorialUIElement);
    enable(_myTutorialActionObserverButtonClick);
    enable(_myTutorialActionObserverWaitForAnimationEnd);
    enable(_activateTutorialActionObserverButtonClick);
}

// --- the bank

void SeasonPassSlotBank::Init(const SeasonPassData& data, int safeCoinsPerStar, int bonusCoins) {
    _coinsLbl->SetText(StringExtensions::WithGroups(bonusCoins + safeCoinsPerStar * data.SpecialProgressBar()));
    _minCoinsLbl->SetText(StringExtensions::WithGroups(bonusCoins));
    if (_bonusLbl) _bonusLbl->SetText(fmt::format("+{} <sprite=0>", StringExtensions::WithGroups(bonusCoins)));
    _textBallonLabel->SetText(
        Terms::Format(_isPremiumSlot ? "ID_SEASON_PASS_SUPER_BANK_DESCRIPTION" : "ID_SEASON_PASS_BANK_DESCRIPTION",
                      safeCoinsPerStar));
}

void SeasonPassSlotBank::UpdateSprites(const SeasonPassData& data, bool allRewardsUnlocked, bool isPremium) {
    if (_lock) _lock->SetActive(!isPremium);
    if (_bonusObj) _bonusObj->SetActive(allRewardsUnlocked);
    _slotState = allRewardsUnlocked && data.SpecialProgressBar() > 0;
    _clicks = _myButton->Clicked().Subscribe([this] { OnClick(); });
}

void SeasonPassSlotBank::OnClick() {
    if (!IsClosing(*_myAnimator)) _myAnimator->SetTrigger(_slotState ? "ShowContent" : "NotEnoughStars");
}

void SeasonPassSlotBank::OnPlayerClick() { CloseBalloon(*_myAnimator); }

void SeasonPassSlotBank::ToggleBalloonVisibility() {
    SceneObject& balloon = _slotState ? *_contentBalloon : *_textBalloon;
    balloon.SetActive(!balloon.IsActiveSelf());
}
