#include "features/season/bar/SeasonPassBar.h"

#include "core/messages/GlobalGameMessages.h"
#include "core/services/ServiceLocator.h"
#include "economy/rewards/IconRewardsData.h"
#include "economy/rewards/RewardDefinition.h"
#include "economy/rewards/RewardPanel.h"
#include "engine/streams/Broker.h"
#include "engine/ui/controls/Button.h"
#include "features/season/SeasonPassLabeling.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/bar/SpecialProgressBar.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "presentation/audio/HapticManager.h"

REGISTER_COMPONENT(SeasonPassBar);

void SeasonPassBar::Awake() {
    if (!_seasonPassLabeling) return;
    _disposable = Broker::On<GlobalGameMessages::SeasonPassEndsMessage>().Subscribe(
        [this](const GlobalGameMessages::SeasonPassEndsMessage& message) {
            _seasonPassLabeling->OnShowLevelLabeling(message.NextSeasonPassGraphicStyle);
        });
}

void SeasonPassBar::OnDestroy() {
    _disposable.End();
    _clicked.End();
}

void SeasonPassBar::Init(AddSpecialRewards addSpecialRewardsIfNeeded) {
    _addSpecialRewardsIfNeeded = std::move(addSpecialRewardsIfNeeded);
    Init();
    SetupTooltip();
}

void SeasonPassBar::Init(Callback onInfoClicked) {
    _infoClicked = std::move(onInfoClicked);
    Init();
    _progressBar->SetCurrentState();
}

void SeasonPassBar::Init() {
    _seasonPassSystem = ServiceLocator::GetService<SeasonPassSystem>();
    _progressBar->Init(*_seasonPassSystem);
    _clicked = _starProgressBarButton->Clicked().Subscribe([this] { OnStarProgressBarSelected(); });
}

void SeasonPassBar::OnStarProgressBarSelected() {
    if (_isSeasonPassScreen) {
        if (_infoClicked) _infoClicked();
        return;
    }
    switch (_seasonPassSystem->GetState().Get()) {
        using enum SeasonPassSystem::SeasonPassState;
        case NOT_PRESENTED: return ShowTooltips();
        case WAITING_NEXT: return _seasonPassSystem->ShowComingSoonScreen();
        case AVAILABLE: break;
    }
    ServiceLocator::GetService<HapticManager>()->ApplyHaptic(HapticManager::HapticDuration::HumanSpawned);
    _seasonPassSystem->ShowMainScreen(_addSpecialRewardsIfNeeded);
}

void SeasonPassBar::SetupTooltip() {
    const auto rewards = _seasonPassSystem->GetCurrentMilestoneRewards(/*free=*/true);
    rewardPanel->Owner().SetActive(false);
    if (rewards.empty()) return;
    const auto& icons = ServiceLocator::GetService<GameSettings>()->GameData().IconRewardsData();
    const RewardDefinition& first = rewards.front();
    rewardPanel->Init(icons.GetIconByType(first.Type), first.Type, first.Amount, /*showIncrement=*/false);
}

void SeasonPassBar::ShowTooltips() { rewardPanel->ShowRewardTooltip(); }

void SeasonPassBar::CheckEarnedStars(GameScoreSystem& gameScoreSystem, Callback finishAnimationCallback) {
    _progressBar->CheckEarnedStars(gameScoreSystem, std::move(finishAnimationCallback));
}
void SeasonPassBar::UpdateProgressBar() { _progressBar->UpdateProgress(); }
void SeasonPassBar::UpdateStats(bool barCompleted) {
    _progressBar->UpdateStats(barCompleted);
    if (barCompleted) SetupTooltip();
}
