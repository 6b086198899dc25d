#include "features/season/bar/SpecialProgressBar.h"

#include "core/services/ServiceLocator.h"
#include "economy/rewards/IconRewardsData.h"
#include "economy/rewards/RewardDefinition.h"
#include "engine/animation/tweens/Tween.h"
#include "engine/streams/Timers.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/bar/StarChestStarsAnimator.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/goals/GameScoreSystem.h"
#include "presentation/audio/HapticManager.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(SpecialProgressSlot);
REGISTER_COMPONENT(SpecialProgressBar);

void SpecialProgressSlot::SetSlotImage(Sprite* sprite) { _slot->sprite = sprite; }
void SpecialProgressSlot::SetSlotNumber(int number) {
    if (_slotNumber) _slotNumber->SetText(fmt::to_string(number));
}

void SpecialProgressBar::Init(SeasonPassSystem& seasonPassSystem) {
    _disposables.Clear();
    _seasonPassSystem = &seasonPassSystem;
    const auto update = [this] { _disposables += Timers::NextFrame([this] { SetCurrentState(); }); };
    _disposables += seasonPassSystem.PremiumClaimed().OnChange([=](bool) { update(); });
    _disposables += seasonPassSystem.PremiumBought().OnChange([=](bool) { update(); });
    _disposables += seasonPassSystem.RewardsMilestoneCount().OnChange([=](int) { update(); });
    _totalStarsCount = seasonPassSystem.StarsToFinishCurrentBar();
    ShowCurrentStars();
}

void SpecialProgressBar::UpdateStats(bool barCompleted) {
    if (barCompleted) {
        _totalStarsCount = _seasonPassSystem->StarsToFinishCurrentBar();
        SoundsSystem::Play(SoundIds::JingleSublime);
    }
    ShowCurrentStars();
}

void SpecialProgressBar::SetCurrentState() {
    _totalStarsCount = _seasonPassSystem->StarsToFinishCurrentBar();
    ShowCurrentStars();
}

void SpecialProgressBar::ShowCurrentStars() {
    currentStars.Set(std::min(_seasonPassSystem->SpecialProgressBar(), _totalStarsCount));
    targetStars.Set(_totalStarsCount);
    UpdateRewardIcon();
    SetSeasonPassProgress(false);
}

void SpecialProgressBar::UpdateRewardIcon() {
    for (const auto* slot : {&_preSeasonReward, &_betweenSeasonReward, &_seasonReward})
        (*slot)->Owner().SetActive(false);
    const bool isPremium = _seasonPassSystem->PremiumClaimed().Get(), isBank = _seasonPassSystem->IsBankUnlocked();
    for (const auto* part : {&_premiumlFillBar, &_premiumlBar}) (*part)->SetActive(isPremium);
    for (const auto* part : {&_normalFillBar, &_normalBar}) (*part)->SetActive(!isPremium);
    _seasonBankReward->Owner().SetActive(isBank);
    if (isBank)
        return _seasonBankReward->SetSlotImage(_seasonPassSystem->PremiumBought().Get() ? _pemiumBank.Get()
                                                                                        : _freeBank.Get());
    switch (_seasonPassSystem->GetState().Get()) {
        using enum SeasonPassSystem::SeasonPassState;
        case WAITING_NEXT: return _betweenSeasonReward->Owner().SetActive(true);
        case AVAILABLE:
            _seasonReward->SetSlotNumber(_seasonPassSystem->RewardsMilestoneCount().Get() + 1);
            return _seasonReward->Owner().SetActive(true);
        case NOT_PRESENTED: break;
    }
    const auto rewards = _seasonPassSystem->GetCurrentMilestoneRewards(/*free=*/true);
    const auto& icons = ServiceLocator::GetService<GameSettings>()->GameData().IconRewardsData();
    if (!rewards.empty()) _preSeasonReward->SetSlotImage(icons.GetIconByType(rewards.front().Type));
    _preSeasonReward->Owner().SetActive(!rewards.empty());
}

void SpecialProgressBar::SetSeasonPassProgress(bool animated) {
    const int stars = currentStars.Get();
    const bool isBank = _seasonPassSystem->IsBankUnlocked();
    _progressBar->Owner().SetActive(!isBank);
    _progressBarLbl->SetText(isBank ? fmt::to_string(stars) : fmt::format("{} / {}", stars, _totalStarsCount));
    if (isBank || _totalStarsCount <= 0) return;
    _progressBar->SetValue(float(stars) / float(_totalStarsCount));
    if (!animated) _progressBar->ShowNow();
}

// --- the stars of the last level

void SpecialProgressBar::CheckEarnedStars(GameScoreSystem& gameScoreSystem,
                                          std::function<void()> finishAnimationCallback) {
    _finishAnimationCallback = std::move(finishAnimationCallback);
    _starsInFlight = gameScoreSystem.StarsEarnedForLevel();
    gameScoreSystem.ResetScore();
    if (_starsInFlight <= 0) return FinishCallback();
    PlayAppearSounds(_starsInFlight);
    _starsAnimator->SpawnEarnedStars(_starsInFlight, targetStars.Get() - currentStars.Get(), *_starIcon,
                                     [this](bool crash) { OnStarLanded(crash); });
}

void SpecialProgressBar::PlayAppearSounds(int stars) {
    constexpr float kBetweenStars = 0.25f;
    constexpr std::string_view kSounds[] = {SoundIds::Star01Hub, SoundIds::Star02Hub, SoundIds::Star03Hub};
    for (int i = 0; i < stars; ++i)
        _disposables += Timers::After(double(i + 1) * kBetweenStars,
                                      [sound = kSounds[i < 3 ? i : 0]] { SoundsSystem::Play(sound); });
}

// A star that the full bar has no room for breaks on it.
void SpecialProgressBar::OnStarLanded(bool crash) {
    if (!crash || _seasonPassSystem->IsBankUnlocked()) CountStar();
    SoundsSystem::Play(SoundIds::StarAddToChest);
    if (--_starsInFlight == 0) FinishCallback();
}

void SpecialProgressBar::CountStar() {
    const bool hasRoom = currentStars.Get() < targetStars.Get() || _seasonPassSystem->IsBankUnlocked();
    if (!hasRoom) return;
    currentStars.Set(currentStars.Get() + 1);
    AddStar();
}

void SpecialProgressBar::AddStar() {
    constexpr float kSeconds = 0.25f;
    Tween::PunchScale(_starIcon->Owner(), Vec3(1.2f), kSeconds);
    SetSeasonPassProgress(true);
    ServiceLocator::GetService<HapticManager>()->ApplyHaptic(HapticManager::HapticDuration::HumanCounterUI);
    SoundsSystem::Play(SoundIds::MetaCitizensCounter);
}

void SpecialProgressBar::FinishCallback() {
    if (const auto finished = std::exchange(_finishAnimationCallback, {})) finished();
}
