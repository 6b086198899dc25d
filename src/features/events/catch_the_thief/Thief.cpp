#include "features/events/catch_the_thief/Thief.h"

#include "city/people/CharacterAnimationController.h"
#include "city/people/CharacterSettings.h"
#include "city/rewards/ArrowHelper.h"
#include "engine/render/Camera.h"

REGISTER_COMPONENT(Thief);

void Thief::Init(Source source, CityController& cityController, ArrestedCallback arrestedCallback) {
    _arrestedCallback = std::move(arrestedCallback);
    Character::Init(std::move(source), /*animated=*/false, /*isInTownhall=*/false, /*spawnOffset=*/Vec3(0),
                    /*gridSize=*/0);
    _arrowHelper->Init(cityController);
}

void Thief::WalkAnimation() {
    Animator& animator = animationController->Animator();
    animator.ResetTrigger("Spawn");
    animator.SetTrigger("ThiefRun");
}
