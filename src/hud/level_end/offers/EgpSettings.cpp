/*
 * Picks what a lost level is offered: a package from the remote settings by its number, and random
 * power-ups weighted by the goals still missing. The packages are rebuilt on each remote update,
 * or on request while the list is empty. For the power-ups, the goals become a list of
 * ChanceTypes, which selects the chance table that is then rolled once for each power-up.
 */
#include "hud/level_end/offers/EgpSettings.h"

#include "boosters/prelevel/PreLevelBoosterDef.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Products.h"
#include "economy/shop/ProductPackageDefinition.h"
#include "engine/base/Random.h"
#include "level/goals/GoalDefinition.h"

REGISTER_ASSET(GoalTypesPowerUpsChance);
REGISTER_ASSET(EgpSettings);

using Tamber::Data::Remote::Config::Model::RCM_EgpSettings;
using Tamber::Data::Remote::Config::Model::RCM_Product;

bool GoalTypesPowerUpsChance::MatchGoals(const std::vector<ChanceType>& missingGoals) const {
    // Sizes count as well as types: two missing piece goals give Collect twice and do not match a
    // table that lists Collect once.
    return missingGoals.size() == _goalTypes.size() && std::ranges::all_of(missingGoals, [this](ChanceType goal) {
               return std::ranges::count(_goalTypes, goal) > 0;
           });
}

PreLevelBoosterType GoalTypesPowerUpsChance::GetRandomPowerUpType(int number) const {
    // The first type whose running sum reaches the roll wins. With chances 50, 30 and 20, a roll
    // of 65 passes 50 and stops at 80, the second type.
    const int roll = Random::Range(1, 101);
    int sum = 0;
    for (const PowerUpsChance& chance : number == 1 ? firstPowerUpList : multiplePowerUpsList)
        if ((sum += chance.Chance) >= roll) return chance.Type;
    // Reached when the list is empty or its chances add up to less than the roll.
    return PreLevelBoosterType::Firework;
}

// --- the offers

void EgpSettings::OnEnable() {
    if (_remoteSettingsSystem)
        _remoteUpdated = _remoteSettingsSystem->OnRemoteSettingsUpdated().Subscribe([this] { SyncFromRemote(); });
}

void EgpSettings::SyncFromRemote() {
    // Cleared before the settings are looked up, so without them there are no offers rather than
    // outdated ones.
    _egpPackages.clear();
    const auto* settings = _remoteSettingsSystem->GetConfigModel<RCM_EgpSettings>();
    if (!settings) return;
    for (const RCM_Product* product : settings->Products())
        if (product) _egpPackages.push_back(std::make_shared<ProductPackageDefinition>(*product));
}

std::shared_ptr<ProductPackageDefinition> EgpSettings::GetPackageByEGP(int egpCount) {
    if (_egpPackages.empty()) SyncFromRemote();
    // With three packages, a count of 5 asks for "egp_3". This relies on the ids running from
    // egp_1 without gaps.
    const std::string id = fmt::format("egp_{}", std::min(egpCount, int(_egpPackages.size())));
    for (const auto& package : _egpPackages)
        if (package->PackageId() == id) return package;
    return nullptr;
}

// --- the power-ups that come with them

EgpSettings::PowerUps EgpSettings::GetPowerUpsForCurrentGoals(int amount,
                                                              const std::vector<GoalDefinition>& currentGoals) const {
    PowerUps powerUps;
    if (amount <= 0) return powerUps;
    const GoalTypesPowerUpsChance& chances = GetGoalChancesFromMissingGoals(currentGoals);
    // The same type may be rolled again and then raises its count, so three power-ups can end up
    // as two entries.
    for (int number = 1; number <= amount; ++number) ++powerUps[chances.GetRandomPowerUpType(number)];
    return powerUps;
}

const GoalTypesPowerUpsChance& EgpSettings::GetGoalChancesFromMissingGoals(
    const std::vector<GoalDefinition>& goals) const {
    const std::vector<ChanceType> missing = GetMissingGoals(goals);
    // The first match wins, so the order of the tables matters; the Many table takes what is left.
    for (const auto& chances : _goalsChances)
        if (chances->MatchGoals(missing)) return *chances;
    return *_goalsChancesMany;
}

std::vector<ChanceType> EgpSettings::GetMissingGoals(const std::vector<GoalDefinition>& goals) {
    std::vector<ChanceType> missing;
    for (const GoalDefinition& goal : goals)
        if (goal.Amount() != 0) missing.push_back(GetMissingGoalType(goal));
    return missing;
}

ChanceType EgpSettings::GetMissingGoalType(const GoalDefinition& goal) {
    if (goal.GoalType() == GoalType::Reach) return ChanceType::Reach;
    // The Goal layer is tested before Grass, so a piece with both counts as Trophies.
    if (goal.PieceDef().HasLayer(PieceLayerTypes::Goal)) return ChanceType::Trophies;
    return goal.PieceDef().HasLayer(PieceLayerTypes::Grass) ? ChanceType::Grass : ChanceType::Collect;
}
