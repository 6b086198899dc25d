#pragma once
#include "ui/main_screen/MainScreenCommandQueue.h"

struct RewardDefinition;

// Gives the player rewards on the main screen, where he sees them fly to him.
class MainScreenAnimateRewardCommand : public MainScreenCommand {
public:
    MainScreenAnimateRewardCommand(std::vector<RewardDefinition> rewards, std::string id, int priority);
    ~MainScreenAnimateRewardCommand() override;

    void OnExecute() override;

private:
    std::vector<RewardDefinition> _rewardDefinitions;
};
