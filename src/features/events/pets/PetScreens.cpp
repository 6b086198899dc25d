/*
 * Registers the pet components under their class names and puts the picture that belongs to a pet
 * into the widget that the pet screens share.
 */
#include "features/events/pets/PetScreens.h"

#include "economy/currencies/LivesSystem.h"
#include "economy/currencies/panels/CoinsButton.h"
#include "economy/rewards/flights/RewardsAnimator.h"
#include "engine/animation/Animator.h"
#include "engine/render/Sprite.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "features/season/SeasonPassEntries.h"
#include "features/season/piggy_bank/PiggyBankPigAnimator.h"
#include "hud/level_end/won/ClearScoreEndLevelSequence.h"
#include "hud/level_end/won/ClearScoreLevelWonScreenStar.h"
#include "hud/level_end/won/LevelWonHandlerAnimation.h"
#include "hud/panels/GoalsUi.h"
#include "level/flow/LevelSnapshot.h"
#include "services/ads/RvButton.h"
#include "services/game_server/screens/LoginButtons.h"
#include "tutorials/TutorialSequence.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(PetWidget);
REGISTER_COMPONENT(PetsCelebrationScreen);
REGISTER_COMPONENT(PetsEGPScreen);
REGISTER_COMPONENT(PetsLevelWonScreen);
REGISTER_COMPONENT(PetsPiggyLevelWonScreen);
REGISTER_COMPONENT(PetsLoseLevelScreen);
REGISTER_COMPONENT(PetsPreLevelBoostersPopup);
REGISTER_COMPONENT(PetsRetryQuitLevelPopup);
REGISTER_COMPONENT(PetsAchievementOfferBuyScreen);

void PetWidget::Init(EPet pet) {
    // A lookup with find leaves the dictionary as it is when the pet has no entry, and the picture
    // then keeps the sprite it had. With an entry for Cat only, Init(EPet::Dog) after
    // Init(EPet::Cat) goes on showing the cat.
    const auto found = _petImages.find(pet);
    if (found != _petImages.end()) _petImage->sprite = found->second;
}
