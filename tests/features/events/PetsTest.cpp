#include "boosters/prelevel/PrelevelBoostersSystem.h"
#include "features/events/catch_the_thief/CatchTheThiefScreens.h"
#include "features/events/pets/PetScreens.h"
#include "features/events/pets/PetsScreenSetter.h"
#include "features/events/resting_bonus/RestingBonusParts.h"
#include "game/features/FeaturesSystem.h"
#include "tests/RunningGame.h"
#include "ui/screens/ScreenFactorySystem.h"
#include "ui/screens/UiSystem.h"

namespace {
template <class... Screens>
std::vector<std::string> NamesOf() {
    return {UiSystem::Instance()->ScreenEntryManager().GetScreenName<Screens>()...};
}
std::vector<std::string> ScreenNames() {
    return NamesOf<CatchTheThiefPresentationScreen, ThiefCaughtScreen, CelebrationScreen, EGPScreen,
                   PreLevelBoostersPopup, AchievementOfferBuyScreen, RestingBonus::RestingBonusWelcomePopup,
                   RetryQuitLevelPopup, LoseLevelScreen>();
}
int CountPets() {
    return int(std::ranges::count_if(ScreenNames(), [](const auto& name) { return name.find("Pets") != name.npos; }));
}
}  // namespace

TEST(PetsFeature, LeavesNoTrace) {
    RunningGame game;
    auto& features = *ServiceLocator::GetService<FeaturesSystem>();
    auto& pets = *features.GetFeature<PetsFeature>();
    const auto& boosters = *ServiceLocator::GetService<PrelevelBoostersSystem>();
    const auto before = ScreenNames();
    const int unlockLevel = boosters.PopUpUnlockLevel;
    features.EnableFeature(pets, 1);
    EXPECT_EQ(CountPets(), 2);
    EXPECT_EQ(UiSystem::Instance()->IconManager().GetCurrentIconId(), "pets");
    EXPECT_EQ(boosters.PopUpUnlockLevel, unlockLevel);
    features.DisableFeature(pets);
    EXPECT_EQ(ScreenNames(), before);
    EXPECT_EQ(UiSystem::Instance()->IconManager().GetCurrentIconId(), "");

    PetsScreenSetter levels(*ServiceLocator::GetService<ScreenFactorySystem>());
    levels.SetScreens(/*showGameplay=*/true);
    EXPECT_EQ(CountPets(), int(before.size()));
    const auto* won = ServiceLocator::GetService<ScreenFactorySystem>()->LevelWonScreen({}, 1, 3, {});
    EXPECT_TRUE(dynamic_cast<const PetsLevelWonScreen*>(won));
    game.PassSeconds(1);
    levels.RemoveScreens(/*showGameplay=*/true);
    EXPECT_EQ(ScreenNames(), before);
}
