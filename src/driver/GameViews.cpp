#include "core/fsm/Fsm.h"
#include "driver/Script.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Label.h"

// What a script sees of the game as a whole: the screens that stand on the interface, and the state that it is in.

namespace {
const SceneObject& ScreenOf(const Canvas& canvas) {
    const SceneObject* screen = &canvas.Owner();
    for (const SceneObject* object = screen; object; object = object->Parent())
        if (object->GetComponent<Canvas>()) screen = object;
    return *screen;
}

// Lowest first, each with its canvases in the order in which they are drawn.
std::vector<std::pair<const SceneObject*, std::vector<const Canvas*>>> ShownScreens() {
    std::vector<const Canvas*> canvases;
    for (const Canvas* canvas : Canvas::Existing())
        if (canvas->space == Canvas::Space::Screen && canvas->IsLive() && !canvas->Items().empty())
            canvases.insert(std::ranges::upper_bound(canvases, canvas->sortingOrder, {}, &Canvas::sortingOrder),
                            canvas);

    std::vector<std::pair<const SceneObject*, std::vector<const Canvas*>>> screens;
    for (const Canvas* canvas : canvases) {
        const SceneObject* screen = &ScreenOf(*canvas);
        auto known = std::ranges::find(screens, screen, [](const auto& entry) { return entry.first; });
        if (known == screens.end()) known = screens.insert(known, {screen, {}});
        known->second.push_back(canvas);
    }
    return screens;
}

bool IsButton(const InterfacePart& part) {
    return dynamic_cast<const Button*>(&part) || dynamic_cast<const Toggle*>(&part);
}

json::value DescribeScreens() {
    json::array screens;
    for (const auto& [screen, canvases] : ShownScreens()) {
        json::array texts, buttons, switchedOff;
        for (const Canvas* canvas : canvases) {
            for (const Canvas::Item& item : canvas->Items()) {
                if (!item.part || item.tint.a <= 0) continue;
                if (const auto* label = dynamic_cast<const Label*>(item.part.Get()))
                    texts.push_back(json::value(label->ShownText()));
                else if (IsButton(*item.part))
                    (static_cast<const Control&>(*item.part).interactable ? buttons : switchedOff)
                        .push_back(json::value(item.part->Owner().Name()));
            }
        }
        screens.push_back({{"name", screen->Name()},
                           {"texts", std::move(texts)},
                           {"buttons", std::move(buttons)},
                           {"switchedOff", std::move(switchedOff)}});
    }
    return screens;
}

bool IsScreenShown(const std::string& name) {
    return std::ranges::any_of(ShownScreens(), [&](const auto& entry) { return entry.first->Name() == name; });
}

std::string StateName() {
    const auto* fsm = World::FindFirst<SceneFSM::Fsm>();
    const SceneFSM::FsmState* state = fsm ? fsm->CurrentState() : nullptr;
    return state ? ShortTypeNameOf(*state) : "";
}

bool IsInState(const std::string& name) { return StateName() == name; }
json::value DescribeState() { return {{"state", StateName()}, {"scene", Scene::Active().Name()}}; }

SHOW("screens", DescribeScreens);
SHOW("state", DescribeState);
UNTIL("screen", IsScreenShown);
UNTIL("state", IsInState);
}  // namespace
