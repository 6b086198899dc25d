/*
 * Waits a second, then drops a randomly chosen template at the owner's position every spawnTime
 * seconds until the list is empty.
 */
#include "shooter/launcher/SpawnConceptBalls.h"

#include "engine/assets/Template.h"
#include "engine/base/Random.h"

REGISTER_COMPONENT(SpawnConceptBalls);

Routine SpawnConceptBalls::Spawn() {
    co_await Seconds(1);
    while (!spawnObjects.empty()) {
        const Template& ball = *spawnObjects[Random::Range(0, int(spawnObjects.size()))];
        ball.Instantiate().SetPlace(Owner().Position(), kNoRotation);
        co_await Seconds(spawnTime);
    }
}
