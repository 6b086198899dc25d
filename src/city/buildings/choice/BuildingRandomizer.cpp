#include "city/buildings/choice/BuildingRandomizer.h"

#include <ranges>

#include "city/buildings/BuildingSettings.h"
#include "city/settings/CityMetaSettings.h"
#include "city/state/CityState.h"
#include "core/util/ListExtensions.h"

// --- offers

BuildingRandomizer::Choices BuildingRandomizer::GetCurrentChoices() {
    if (const Choices* stored = StoredChoices()) return *stored;
    return Store(settings.EnableSelection ? GetBuildingDefinitionsByChance(SelectionAmount)
                                          : Definitions{GetRandom1x1Building()});
}

BuildingRandomizer::Choices BuildingRandomizer::GetTutorialChoices() {
    if (const Choices* stored = StoredChoices()) return *stored;
    const int amount = settings.EnableSelection ? SelectionAmount : 1;
    return Store(settings.GetRandomSelectableBuildingsByType(EBuildingType::Basic, amount));
}

BuildingRandomizer::Choices BuildingRandomizer::GetChoicesForBuilding(int buildingID) {
    if (const Choices* stored = StoredChoices()) return *stored;
    return Store({settings.FindBuilding(buildingID)});
}

// One that names a building which the catalogue doesn't know any more can't be answered.
const BuildingRandomizer::Choices* BuildingRandomizer::StoredChoices() const {
    const Choices* stored = state.GetCurrentChoices(settings);
    const bool canBeAnswered =
        stored && !stored->empty() && std::ranges::all_of(*stored, &BuildingPlacementInfo::Definition);
    return canBeAnswered ? stored : nullptr;
}

// What the catalogue couldn't fill is left out; a house is always there.
BuildingRandomizer::Choices BuildingRandomizer::Store(const Definitions& definitions) {
    Definitions known = definitions;
    std::erase(known, nullptr);
    if (known.empty()) known = {GetRandom1x1Building()};
    const Choices choices = GetBuildingPlacementInfos(known);
    state.SetCurrentChoices(&choices);
    return choices;
}

BuildingRandomizer::Choices BuildingRandomizer::GetBuildingPlacementInfos(const Definitions& definitions) const {
    Choices infos;
    for (const BuildingDefinition* definition : definitions)
        infos.emplace_back(definition, GetBuildingPlacementReward(definition));
    return infos;
}

std::optional<RewardDefinition> BuildingRandomizer::GetBuildingPlacementReward(
    const BuildingDefinition* definition) const {
    if (!definition || !settings.EnableBuildingRewards) return std::nullopt;
    return settings.BuildingPlacementRewards().GetReward(definition->Type());
}

// --- by chance

BuildingRandomizer::Choices BuildingRandomizer::GetBuildingInfosByChance(int amount) {
    return GetBuildingPlacementInfos(GetBuildingDefinitionsByChance(amount));
}

// A premium one comes first.
BuildingRandomizer::Definitions BuildingRandomizer::GetBuildingDefinitionsByChance(int amount) {
    Definitions drawn;
    if (settings.ShouldAddPremiumBuilding(state.BuildingsBySelection())) {
        drawn = settings.GetRandomSelectableBuildingsByType(EBuildingType::Premium, 1);
        std::erase(drawn, nullptr);
        settings.NextPremium = false;
        amount -= int(drawn.size());
    }
    for (const auto& [type, count] : GetBuildingAmountsByChance(amount))
        std::ranges::copy(settings.GetRandomSelectableBuildingsByType(type, count), std::back_inserter(drawn));
    return drawn;
}

// In the order in which the types were first drawn.
std::vector<std::pair<EBuildingType, int>> BuildingRandomizer::GetBuildingAmountsByChance(int buildings) const {
    std::vector<std::pair<EBuildingType, int>> amounts;
    const auto add = [&amounts](EBuildingType type) {
        for (auto& [known, count] : amounts)
            if (known == type) return void(++count);
        amounts.emplace_back(type, 1);
    };
    for (int i = 0; i < buildings; ++i) {
        float drawn = float(Random::Range(0, 100));
        for (const auto& [type, percent] : settings.BuildingChancesByType()) {
            if (drawn < percent) {
                add(type);
                break;
            }
            drawn -= percent;
        }
    }
    return amounts;
}

// --- by size

const BuildingDefinition* BuildingRandomizer::GetRandom1x1Building() const {
    auto candidates = settings.GetSelectableBuildingsFromSizeAndType({1, 0, 1}, EBuildingType::Basic);
    RemoveLastInState(candidates);
    return ListExtensions::GetRandomObject(candidates);
}

const BuildingDefinition* BuildingRandomizer::GetSpecialBuilding(const SpecialBuilding& special) const {
    auto candidates = settings.GetSelectableBuildingsFromSizeAndType(special.size, EBuildingType::Special);
    RemoveLastInState(candidates);
    return ListExtensions::GetRandomObject(candidates);
}

// Nothing that looks like the latest of their kind, unless all of them do.
void BuildingRandomizer::RemoveLastInState(Definitions& candidates) const {
    if (candidates.size() <= 1) return;
    for (const BuildingState& placed : std::views::reverse(state.Buildings())) {
        const BuildingDefinition* last = settings.FindBuilding(placed.id);
        if (!last) continue;
        Definitions others = candidates;
        if (std::erase_if(others, [last](const auto* one) { return one->Group() == last->Group(); }) == 0) continue;
        if (!others.empty()) candidates = std::move(others);
        return;
    }
}
