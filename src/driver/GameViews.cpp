#include "core/fsm/Fsm.h"
#include "driver/Script.h"
#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Label.h"
#include "level/flow/GameplayStateVariable.h"
#include "tutorials/overlay/TutorialOverlay.h"
#include "ui/screens/UiSystem.h"

// What a script sees of the game as a whole: the screens that stand on the interface, and the state that it is in.

namespace {
// A screen of the game or what a lesson shows, else the outermost canvas. None of what the screen system keeps beside
// its screens, like the darkness behind a pop-up.
const SceneObject* FindScreenOf(const SceneObject& part) {
    const SceneObject* outermost = &part;
    for (const SceneObject* object = &part; object; object = object->Parent()) {
        if (const auto* screen = object->GetComponent<UiScreen>())
            return dynamic_cast<const UiScreenBackground*>(screen) ? nullptr : object;
        if (object->GetComponent<TutorialTemplate>()) return object;
        if (object->GetComponent<UiSystem>()) return nullptr;
        if (object->GetComponent<Canvas>()) outermost = object;
    }
    return outermost;
}

struct ShownScreen {
    const SceneObject* screen;
    std::vector<const InterfacePart*> parts;  // in the order in which they are drawn
};

// The lowest first.
std::vector<ShownScreen> ShownScreens() {
    std::vector<const Canvas*> canvases;
    for (const Canvas* canvas : Canvas::Existing())
        if (canvas->space == Canvas::Space::Screen && canvas->IsLive())
            canvases.insert(std::ranges::upper_bound(canvases, canvas->sortingOrder, {}, &Canvas::sortingOrder),
                            canvas);

    std::vector<ShownScreen> screens;
    for (const Canvas* canvas : canvases) {
        for (const Canvas::Item& item : canvas->Items()) {
            if (!item.part || item.tint.a <= 0) continue;
            const SceneObject* screen = FindScreenOf(item.part->Owner());
            if (!screen) continue;
            auto known = std::ranges::find(screens, screen, &ShownScreen::screen);
            if (known == screens.end()) known = screens.insert(known, {screen, {}});
            known->parts.push_back(item.part.Get());
        }
    }
    return screens;
}

bool IsButton(const InterfacePart& part) {
    return dynamic_cast<const Button*>(&part) || dynamic_cast<const Toggle*>(&part);
}

json::value DescribeScreens() {
    json::array screens;
    for (const auto& [screen, parts] : ShownScreens()) {
        json::array texts, buttons, switchedOff;
        for (const InterfacePart* part : parts) {
            if (const auto* label = dynamic_cast<const Label*>(part))
                texts.push_back(json::value(label->ShownText()));
            else if (IsButton(*part))
                (static_cast<const Control&>(*part).interactable ? buttons : switchedOff)
                    .push_back(json::value(part->Owner().Name()));
        }
        if (texts.empty() && buttons.empty() && switchedOff.empty()) continue;  // a picture behind them
        screens.push_back({{"name", screen->Name()},
                           {"texts", std::move(texts)},
                           {"buttons", std::move(buttons)},
                           {"switchedOff", std::move(switchedOff)}});
    }
    return screens;
}

// Where a finger finds them, in shares of the screen.
json::value DescribeButtons() {
    Interface::Layout();
    json::array buttons;
    for (const auto& [screen, parts] : ShownScreens())
        for (const InterfacePart* part : parts) {
            if (!IsButton(*part) || !static_cast<const Control&>(*part).interactable) continue;
            const Vec2 place = Interface::ScreenRect(RectTransform::Of(part->Owner())).Center() / Input::ScreenSize();
            if (place != glm::clamp(place, 0.f, 1.f)) continue;  // no finger gets there
            buttons.push_back(
                {{"screen", screen->Name()}, {"name", part->Owner().Name()}, {"x", place.x}, {"y", place.y}});
        }
    return buttons;
}

bool IsScreenShown(const std::string& name) {
    return std::ranges::any_of(ShownScreens(), [&](const ShownScreen& shown) { return shown.screen->Name() == name; });
}

std::string StateName() {
    const auto* fsm = World::FindFirst<SceneFSM::Fsm>();
    const SceneFSM::FsmState* state = fsm ? fsm->CurrentState() : nullptr;
    return state ? ShortTypeNameOf(*state) : "";
}

std::string LevelStateName() {
    const auto* state = Assets::Get<GameplayStateVariable>("level/GameplayState");
    return state ? std::string(EnumText(state->State.Get())) : "";
}

bool IsInState(const std::string& name) { return StateName() == name || LevelStateName() == name; }
json::value DescribeState() {
    return {{"state", StateName()}, {"gameplay", LevelStateName()}, {"scene", Scene::Active().Name()}};
}

SHOW("screens", DescribeScreens);
SHOW("buttons", DescribeButtons);
SHOW("state", DescribeState);
UNTIL("screen", IsScreenShown);
UNTIL("state", IsInState);
}  // namespace
