/*
 * Takes the edges of the screen's safe rectangle as the anchors of its own, set after Stretch.
 */
#include "engine/ui/layout/SafeArea.h"

#include "engine/ui/Interface.h"

REGISTER_COMPONENT(SafeArea);

void SafeArea::Arrange() {
    const Rect& safe = Interface::SafeArea();
    RectTransform& area = Area();
    area.Stretch();
    area.anchorMin = {safe.x, safe.y};
    area.anchorMax = {safe.Right(), safe.Top()};
}
