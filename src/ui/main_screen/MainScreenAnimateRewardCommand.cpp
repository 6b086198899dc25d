#include "ui/main_screen/MainScreenAnimateRewardCommand.h"

#include "core/services/ServiceLocator.h"
#include "economy/rewards/RewardsSystem.h"
#include "ui/main_screen/MainScreen.h"

MainScreenAnimateRewardCommand::MainScreenAnimateRewardCommand(std::vector<RewardDefinition> rewards, std::string id,
                                                               int priority)
    : MainScreenCommand(std::move(id), priority), _rewardDefinitions(std::move(rewards)) {}
MainScreenAnimateRewardCommand::~MainScreenAnimateRewardCommand() = default;

void MainScreenAnimateRewardCommand::OnExecute() {
    ServiceLocator::GetService<RewardsSystem>()->AddRewards(_rewardDefinitions,
                                                            TransactionInfo{TransactionLocation::BonusLevels});
    if (!MainScreen()) return Finish();
    MainScreen()->AnimateRewards(_rewardDefinitions, [this] { Finish(); });
}
