#include "ui/main_screen/events/FreeEvent.h"

#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "game/features/Feature.h"

REGISTER_COMPONENT(FreeEvent);

void FreeEvent::Announce(const UpcomingEvent* event) {
    _icon->sprite = event ? event->icon : _unknown;
    _name->SetText(event ? event->name : "ID_COMING_SOON");
    _levelRoot->SetActive(event != nullptr);
    if (event) _level->SetParameter("LEVEL", fmt::to_string(event->feature->LevelCap()));
}
