#include "features/season/popups/SeasonPassPopups.h"

#include "boosters/BoostersSystem.h"
#include "core/services/ServiceLocator.h"
#include "core/time/TimeUtils.h"
#include "economy/rewards/IconRewardsData.h"
#include "economy/rewards/RewardDefinition.h"
#include "economy/rewards/StringExtensions.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "services/ads/RvButton.h"
#include "tutorials/TutorialSystem.h"
#include "ui/screens/UiSystem.h"

using Boosters::BoostersSystem;

REGISTER_COMPONENT(SeasonPassWelcomeScreen);
REGISTER_COMPONENT(SeasonPassInGameNotificationScreen);
REGISTER_COMPONENT(SeasonPassComingSoonScreen);
REGISTER_COMPONENT(SeasonPassBuyScreen);
REGISTER_COMPONENT(SeasonPassGiveRewardScreen);
REGISTER_COMPONENT(SeasonPassStepByStepScreen);
AWAITS_EVENTS(SeasonPassStepByStepScreen, "OnAnimationEnd");

void SeasonPassWelcomeScreen::Init(const std::string& title, std::function<void()> onRemove) {
    Init(std::move(onRemove));
    _title->SetText(title);
    _description->SetText(Terms::Format("ID_SEASON_PASS_WELCOME_DESCRIPTION_1", Terms::Get(title)));
}

void SeasonPassInGameNotificationScreen::SetDays(int daysLeft, const std::string& seasonTitle,
                                                 std::function<void()> finishCallback) {
    _daysLeftLbl->SetText(daysLeft > 0 ? Terms::Format("ID_SEASON_PASS_NOTIFICATION_TITLE", daysLeft)
                                       : Terms::Get("ID_SEASON_PASS_NOTIFICATION_LAST_DAY"));
    _step2Lbl->SetText(Terms::Format("ID_SEASON_PASS_NOTIFICATION_STEP_2", Terms::Get(seasonTitle)));
    _closeButton->Init([finishCallback = std::move(finishCallback)] {
        UiSystem::CloseScreen<SeasonPassInGameNotificationScreen>(finishCallback);
    });
}

void SeasonPassComingSoonScreen::Init(std::function<void()> finishCallback) {
    _closeButton->Init([finishCallback = std::move(finishCallback)] {
        UiSystem::CloseScreen<SeasonPassComingSoonScreen>(finishCallback);
    });
}

// --- the premium track

void SeasonPassPremiumRewards::Add(const RewardDefinition& reward) {
    using enum ERewardType;
    if (reward.Type == Coins) coins += reward.RangeAmount.y;
    if (reward.Type == SpecialBuilding) ++specialBuildings;
    if (RewardDefinition::IsInfiniteReward(reward.Type)) infiniteTime += reward.Amount;
    if (BoostersSystem::GetBoosterType(reward.Type) != Boosters::BoosterTypes::INVALID) boosters += reward.Amount;
    if (reward.Type >= PreLevelBoosterFirework && reward.Type <= PreLevelBoosterSuperStar) preBoosters += reward.Amount;
}

void SeasonPassBuyScreen::Init(int maxSeasonPassLives, int maxLives, const SeasonPassPremiumRewards& rewards,
                               const ProductPackageDefinition& product, std::function<void()> onBuy,
                               std::function<void()> onClose) {
    const auto closeWith = [](std::function<void()> then) {
        return [then = std::move(then)] { UiSystem::CloseScreen<SeasonPassBuyScreen>(then); };
    };
    _buyButton->Init(closeWith(std::move(onBuy)));
    _closeButton->Init(closeWith(std::move(onClose)));
    _hardCurrencyLbl->SetText(product.GetLocalizedProductPrice());
    _maxLivesLbl->SetText(Terms::Format("ID_SEASON_PASS_MORE_LIVES", maxSeasonPassLives, maxLives));
    _maxBoostersLbl->SetText(fmt::format("x{}", rewards.preBoosters + rewards.boosters));
    _maxCoins->SetText(StringExtensions::WithGroups(rewards.coins));
    _maxInfiniteTimeLbl->SetText(TimeUtils::FormatTime(float(rewards.infiniteTime)));
    _noAdsObj->SetActive(false);
}

// --- a tier's gift

SeasonPassGiveRewardScreen::SeasonPassGiveRewardScreen() = default;
SeasonPassGiveRewardScreen::~SeasonPassGiveRewardScreen() = default;

void SeasonPassGiveRewardScreen::Init(const RewardDefinition& rewardDefinition, ButtonCallback buttonCallback) {
    const auto& icons = ServiceLocator::GetService<GameSettings>()->GameData().IconRewardsData();
    _rewardDefinition = std::make_shared<RewardDefinition>(rewardDefinition);
    _buttonCallback = std::move(buttonCallback);
    _rvButton->Init([this] { RvButtonCallback(); });
    _cancelButton->Init([this] { CancelButtonCallback(); });
    icons.ShowOn(*_rewardImage, rewardDefinition.Type);
    _rewardQuantity->SetText(RewardDefinition::GetStringAmount(rewardDefinition));
}

void SeasonPassGiveRewardScreen::RvButtonCallback() {
    _rewardDefinition->Amount *= 2;
    CancelButtonCallback();
}

void SeasonPassGiveRewardScreen::CancelButtonCallback() {
    if (!_buttonCallback) return;
    UiSystem::CloseScreen<SeasonPassGiveRewardScreen>(
        [reward = _rewardDefinition, given = std::exchange(_buttonCallback, {})] { given(*reward); });
}

// --- how it works

void SeasonPassStepByStepScreen::OnEnable() {
    UiScreen::OnEnable();
    _state = State::Introducing;
    _closeButton->Init([this] { Hide(); });
}
void SeasonPassStepByStepScreen::OnDisable() { _closeButton->Deinit(); }

void SeasonPassStepByStepScreen::Hide() {
    if (_state != State::AwaitingTap) return;
    _animator->SetTrigger("hide");
    _state = State::Hiding;
}

void SeasonPassStepByStepScreen::OnAnimationEnd() {
    if (_state == State::Introducing) _state = State::AwaitingTap;
    if (_state != State::Hiding || !UiSystem::IsTopScreen<SeasonPassStepByStepScreen>()) return;
    UiSystem::CloseScreen<SeasonPassStepByStepScreen>(_onRemoved);
    if (_tutorialSystem->ActiveTutorialSequence().Get()) _tutorialSystem->FinishTutorialAction(*_definition);
}
