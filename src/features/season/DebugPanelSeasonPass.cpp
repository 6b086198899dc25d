#include "features/season/DebugPanelSeasonPass.h"

#include "city/CityController.h"
#include "city/CityMainScreenController.h"
#include "core/services/ServiceLocator.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "tutorials/TutorialSystem.h"

DebugPanelSeasonPass::DebugPanelSeasonPass(SeasonPassSystem& system) {
    Category("SeasonPass");
    const auto button = [&](std::string name, void (SeasonPassSystem::*press)()) {
        Button(std::move(name), [&system, press] { (system.*press)(); });
    };
    Value("StarsAmount", _starsAmount);
    Value<int>(
        "Milestone", [&] { return system.RewardsMilestoneCount().Get(); },
        [&](int count) { system.ForceRewardMilestone(count); });
    Value("IsDebugLocalNotificationsEnabled", system.IsDebugLocalNotificationsEnabled);
    Value("IsDebugDates", system.IsDebugDates);
    Value<int>(
        "DebugMonth", [&] { return system.CurrentMonth(); }, [&](int month) { system.SetMonth(month); });
    Value<int>(
        "DebugDay", [&] { return system.CurrentDay(); }, [&](int day) { system.SetDay(day); });
    Button("ForceLevelUp", [this, &system] {
        auto* main = system.CityMainScreenController();
        if (CityController* city = main ? main->CityController() : nullptr) city->ForceLevelUp(_starsAmount);
    });
    button("ResetSeason", &SeasonPassSystem::ResetSeason);
    button("ShowSeasonPassEndsScreen", &SeasonPassSystem::ShowSeasonPassEndsScreen);
    // When the player comes to the city the next time, with the season's first gift to be taken again.
    Button("ForceShowTutorial", [&system] {
        system.Data().ClearMilestoneRewards();
        ServiceLocator::GetService<TutorialSystem>()->DEBUG_RemoveTutorial("SeasonPass");
    });
    button("ForceSeasonPassEnd", &SeasonPassSystem::ForceSeasonPassEnd);
    button("PassDay", &SeasonPassSystem::PassDay);
    button("ForceStarsHack", &SeasonPassSystem::ForceStarsHack);
    button("ForceDoubleStarsRV", &SeasonPassSystem::ForceDoubleStarsRV);
    button("ForcePremium", &SeasonPassSystem::ForcePremium);
    button("ForceFree", &SeasonPassSystem::ForceFree);
}
