#include "economy/chests/ChestSettings.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Rewards.h"
#include "engine/base/Random.h"

using Tamber::Data::Remote::Config::Model::RCM_ChestReward, Tamber::Data::Remote::Config::Model::RCM_RewardWeight;

ChestSettings::ChestSettings(const RemoteSettingsSystem& remoteSettings, std::string_view chestName)
    : _remoteChestReward(remoteSettings.GetConfigModel<RCM_ChestReward>(chestName)) {}

std::vector<RewardDefinition> ChestSettings::GetRandomRewards(int chestNumber, int level) const {
    if (!_remoteChestReward) return {};
    const auto& fixed = _remoteChestReward->PredefinedRewards();
    if (chestNumber < int(fixed.size())) return RewardDefinition::CreateRewards(fixed[chestNumber]->PredefinedChest());

    Candidates candidates = _remoteChestReward->ChestRewards();
    std::erase_if(candidates, [level](const RCM_RewardWeight* candidate) { return candidate->MinLevel() > level; });
    if (!CheckCostConsistency(candidates)) {
        Log::Error("Chest rewards cost not setup properly! Check if rewards have Count and costPerUnit set up!");
        return {};
    }
    std::vector<RewardDefinition> rewards;
    const int budget = DrawBudget(chestNumber - int(fixed.size()));
    const int spent = FillBudget(budget, candidates, rewards);
    for (RewardDefinition& reward : rewards) reward.Amount = std::max(reward.Amount, 1);
    PayRest(budget - spent, rewards);
    for (RewardDefinition& reward : rewards) reward.RangeAmount = Vec2Int(reward.Amount);
    return rewards;
}

bool ChestSettings::CheckCostConsistency(const Candidates& candidates) {
    return std::ranges::any_of(candidates, [](const RCM_RewardWeight* one) { return one->CostPerUnit() >= 1; });
}

int ChestSettings::DrawBudget(int chestNumber) const {
    const auto& budgets = _remoteChestReward->RewardAmountPerChest();
    if (budgets.empty()) return 0;
    const auto* budget = budgets[std::clamp(chestNumber, 0, int(budgets.size()) - 1)];
    return Random::Range(budget->MinReward(), budget->MaxReward());
}

// The first thing drawn that doesn't fit any more ends it. Gives what was spent.
int ChestSettings::FillBudget(int budget, const Candidates& candidates, std::vector<RewardDefinition>& rewards) {
    constexpr int kMostPicks = 1000;  // some may cost nothing
    int spent = 0;
    for (int picks = 0; spent < budget; ++picks) {
        if (picks == kMostPicks) {
            Log::Error("Chest rewards cost not setup properly! Check if rewards have Count and costPerUnit set up!");
            break;
        }
        const RCM_RewardWeight& item = GetRandomItem(candidates);
        if (spent + item.CostPerUnit() > budget) break;
        spent += item.CostPerUnit();
        const ERewardType type = RewardDefinition::GetRewardTypeFromName(item.Type());
        const int units = item.TimeInSeconds() > 0 ? item.TimeInSeconds() : item.Count();
        const auto same = std::ranges::find(rewards, type, &RewardDefinition::Type);
        if (same == rewards.end())
            rewards.emplace_back(type, units);
        else
            same->Amount += units;
    }
    return spent;
}

const RCM_RewardWeight& ChestSettings::GetRandomItem(const Candidates& candidates) {
    float total = 0;
    for (const RCM_RewardWeight* candidate : candidates) total += candidate->Weight();
    float left = Random::Range(0.f, total);
    for (const RCM_RewardWeight* candidate : candidates)
        if ((left -= candidate->Weight()) <= 0) return *candidate;
    return *candidates.back();
}

// In coins, rounded to whole steps. Where a chest knows none there is no rest to pay.
void ChestSettings::PayRest(int rest, std::vector<RewardDefinition>& rewards) const {
    const auto isCoins = [](const auto* row) {
        return RewardDefinition::GetRewardTypeFromName(row->Type()) <= ERewardType::Coins;
    };
    auto coins = std::ranges::find(rewards, ERewardType::Coins, &RewardDefinition::Type);
    if (coins == rewards.end()) {
        const auto& rows = _remoteChestReward->ChestRewards();
        const auto row = std::ranges::find_if(rows, isCoins);
        if (rest <= 0 || row == rows.end()) return;
        coins = rewards.emplace(coins, RewardDefinition::GetRewardTypeFromName((*row)->Type()), 0);
    }
    coins->Amount += std::max(rest, 0);

    const int step = _remoteChestReward->CoinsMultipleValue();
    if (step <= 0) return;
    const int over = coins->Amount % step;
    coins->Amount += 2 * over > step ? step - over : -over;
    if (coins->Amount == 0) rewards.erase(coins);
}
