/*
 * Swaps its owner for an instance of brokenBox once something tagged as the player enters the
 * trigger. The instance takes over the position but not the rotation.
 */
#include "presentation/effects/objects/woodBoxExplode.h"

#include "core/util/Tags.h"
#include "engine/assets/Template.h"
#include "engine/physics/colliders/Collider.h"

REGISTER_COMPONENT(woodBoxExplode);

void woodBoxExplode::OnTriggerEnter(Collider& other) {
    if (other.Owner().Tag() != Tags::PLAYER) return;
    Instantiate(*brokenBox, nullptr).SetPlace(Owner().Position(), kNoRotation);
    Owner().Destroy();
}
