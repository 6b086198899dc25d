/*
 * Registers pet versions of screens with the screen managers and withdraws them again. The thief's
 * screens and the icon id change each time, the screens around a level only when showGameplay is
 * true. Most level screens are plain overrides whose callback sets the pet as the screen is shown;
 * the won screen goes through a delegate, because it has to choose between two classes. The
 * callbacks hold this object, so RemoveScreens must run before it is destroyed.
 */
#include "features/events/pets/PetsScreenSetter.h"

#include "core/services/ServiceLocator.h"
#include "features/events/catch_the_thief/CatchTheThiefScreens.h"
#include "features/events/pets/PetScreens.h"
#include "features/events/resting_bonus/RestingBonusParts.h"
#include "features/season/piggy_bank/PiggyBankFeature.h"
#include "game/features/FeaturesSystem.h"
#include "ui/screens/ScreenFactorySystem.h"
#include "ui/screens/UiSystem.h"

using RestingBonus::PetsRestingBonusWelcomePopup, RestingBonus::RestingBonusWelcomePopup;

// UiSystem must exist by now: its entry manager is kept as a reference for the whole life of this
// object.
PetsScreenSetter::PetsScreenSetter(ScreenFactorySystem& screenFactorySystem)
    : _screenFactorySystem(screenFactorySystem),
      _featuresSystem(ServiceLocator::GetService<FeaturesSystem>()),
      _screenEntryManager(UiSystem::Instance()->ScreenEntryManager()) {}

template <class Screen>
std::function<void(UiScreen&)> PetsScreenSetter::ShowPetOn() {
    // CurrentPet is read when the screen opens and not when the override is registered, so a pet
    // drawn after SetScreens still appears. The cast to a reference throws std::bad_cast if the
    // callback is ever given a screen of another class.
    return [this](UiScreen& screen) { dynamic_cast<Screen&>(screen).SetPet(CurrentPet); };
}

void PetsScreenSetter::SetScreens(bool showGameplay) {
    ScreenEntryManager& screens = _screenEntryManager;
    UiSystem::Instance()->IconManager().SetIconId(PetsIconId, kPriority);
    screens.OverrideScreen<CatchTheThiefPresentationScreen, CatchTheThiefPresentationScreenPets>(kPriority);
    screens.OverrideScreen<ThiefCaughtScreen, ThiefCaughtScreenPets>(kPriority);
    // What follows belongs to the levels. RemoveScreens has the same cut at the same place, so a
    // screen added on one side of it needs its removal on the same side there.
    if (!showGameplay) return;
    // The id is the handle by which RemoveScreens finds this delegate again.
    _screenFactorySystem.AddDelegate<ScreenFactorySystem::LevelWonScreenCreator>(
        [this](const auto&... details) { return LevelWinScreen(details...); }, PetsScreenDelegateId, kPriority);
    screens.OverrideScreen<CelebrationScreen, PetsCelebrationScreen>(kPriority, ShowPetOn<PetsCelebrationScreen>());
    screens.OverrideScreen<EGPScreen, PetsEGPScreen>(kPriority, ShowPetOn<PetsEGPScreen>());
    screens.OverrideScreen<PreLevelBoostersPopup, PetsPreLevelBoostersPopup>(kPriority,
                                                                             ShowPetOn<PetsPreLevelBoostersPopup>());
    // This screen and the resting bonus popup below have no SetPet, hence no callback.
    screens.OverrideScreen<AchievementOfferBuyScreen, PetsAchievementOfferBuyScreen>(kPriority);
    screens.OverrideScreen<RestingBonusWelcomePopup, PetsRestingBonusWelcomePopup>(kPriority);
    screens.OverrideScreen<RetryQuitLevelPopup, PetsRetryQuitLevelPopup>(kPriority,
                                                                         ShowPetOn<PetsRetryQuitLevelPopup>());
    screens.OverrideScreen<LoseLevelScreen, PetsLoseLevelScreen>(kPriority, ShowPetOn<PetsLoseLevelScreen>());
}

void PetsScreenSetter::RemoveScreens(bool showGameplay) {
    // Comes before any use of _screenEntryManager, which was taken from UiSystem and can't be
    // relied on once that is gone.
    if (!UiSystem::Instance()) return;  // the game ends
    ScreenEntryManager& screens = _screenEntryManager;
    UiSystem::Instance()->IconManager().RemoveIconId(PetsIconId);
    screens.RemoveOverride<CatchTheThiefPresentationScreen, CatchTheThiefPresentationScreenPets>();
    screens.RemoveOverride<ThiefCaughtScreen, ThiefCaughtScreenPets>();
    // Must get the value that SetScreens got. With false after true, the level overrides would
    // stay, and their callbacks would still point to this object.
    if (!showGameplay) return;
    _screenFactorySystem.RemoveDelegate<ScreenFactorySystem::LevelWonScreenCreator>(PetsScreenDelegateId);
    screens.RemoveOverride<CelebrationScreen, PetsCelebrationScreen>();
    screens.RemoveOverride<EGPScreen, PetsEGPScreen>();
    screens.RemoveOverride<PreLevelBoostersPopup, PetsPreLevelBoostersPopup>();
    screens.RemoveOverride<AchievementOfferBuyScreen, PetsAchievementOfferBuyScreen>();
    screens.RemoveOverride<RestingBonusWelcomePopup, PetsRestingBonusWelcomePopup>();
    screens.RemoveOverride<RetryQuitLevelPopup, PetsRetryQuitLevelPopup>();
    screens.RemoveOverride<LoseLevelScreen, PetsLoseLevelScreen>();
}

// The piggy bank fills here as well.
LevelWonScreen* PetsScreenSetter::LevelWinScreen(const std::vector<GoalDefinition>& goals, int levelNumber,
                                                 int starsCount, const std::function<void(bool)>& closeCallback) {
    auto* piggyBank = _featuresSystem->GetFeature<PiggyBankFeature>();
    // The piggy bank's version is shown only if the feature exists, can be shown and isn't waiting
    // for its next round; otherwise the plain pet version below is used.
    if (piggyBank && piggyBank->CanBeShown() && !piggyBank->IsWaitingNext())
        return UiSystem::ShowScreen<PetsPiggyLevelWonScreen>([&](PetsPiggyLevelWonScreen& screen) {
            screen.Init(goals, levelNumber, starsCount, closeCallback);
            screen.SetPet(CurrentPet);
            piggyBank->InitWinScreen(screen);
        });
    return UiSystem::ShowScreen<PetsLevelWonScreen>([&](PetsLevelWonScreen& screen) {
        screen.Init(goals, levelNumber, starsCount, closeCallback);
        screen.SetPet(CurrentPet);
    });
}
