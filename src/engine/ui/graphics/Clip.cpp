/*
 * Turns its rectangle into a clip inside the surrounding one and takes that one's place; without a
 * canvas nothing changes.
 */
#include "engine/ui/graphics/Clip.h"

#include "engine/ui/Canvas.h"

REGISTER_COMPONENT(Clip);

void Clip::Surround(Surroundings& surroundings) {
    if (!surroundings.canvas) return;
    surroundings.clip = surroundings.canvas->AddClip(Owner().LocalToWorld(), Area().GetRect(), surroundings.clip);
}
