/*
 * Gives the game's own screens a place for a pet without changing their code. ScreenWithPet
 * derives from whichever screen it is given, adds one linked PetWidget and passes the pet on to
 * it. The empty classes below give each combination a type of its own, which the screen overrides
 * and the component registration can name.
 */
#pragma once
#include "boosters/prelevel/popup/PreLevelBoostersPopup.h"
#include "core/util/EngineSerializedDictionary.h"
#include "features/events/achievement_offer/AchievementOfferBuyScreen.h"
#include "features/events/pets/PetsFeature.h"
#include "features/season/piggy_bank/PiggyBankLevelWonScreen.h"
#include "hud/level_end/lost/LoseLevelScreen.h"
#include "hud/level_end/offers/EGPScreen.h"
#include "hud/level_end/won/CelebrationScreen.h"
#include "hud/level_end/won/ClearScoreLevelWonScreen.h"
#include "hud/settings/RetryQuitLevelPopup.h"

class Picture;
class Sprite;

// The pet on a screen.
class PetWidget : public Component {
public:
    using PetDic = EngineSerializedDictionary<EPet, Link<Sprite>>;

    void Init(EPet pet);  // one without a picture changes nothing

    FIELDS(_petImages, _petImage)

private:
    PetDic _petImages;
    Link<Picture> _petImage;
};

// A screen that the player knows, with a pet on it.
template <class Screen>
class ScreenWithPet : public Screen {
public:
    // Needs the widget to be linked in the screen's layout, as it is used without a test.
    void SetPet(EPet pet) { _widget->Init(pet); }

    FIELDS_OF(Screen, _widget)

private:
    Link<PetWidget> _widget;
};

class PetsCelebrationScreen : public ScreenWithPet<CelebrationScreen> {};
class PetsEGPScreen : public ScreenWithPet<EGPScreen> {};
class PetsLevelWonScreen : public ScreenWithPet<ClearScoreLevelWonScreen> {};
class PetsPiggyLevelWonScreen : public ScreenWithPet<ClearScorePiggyBankLevelWonScreen> {};
class PetsLoseLevelScreen : public ScreenWithPet<LoseLevelScreen> {};
class PetsPreLevelBoostersPopup : public ScreenWithPet<PreLevelBoostersPopup> {};
class PetsRetryQuitLevelPopup : public ScreenWithPet<RetryQuitLevelPopup> {};
// Derives straight from the plain screen, so it has no SetPet and is overridden without a callback
// that shows the pet.
class PetsAchievementOfferBuyScreen : public AchievementOfferBuyScreen {};
