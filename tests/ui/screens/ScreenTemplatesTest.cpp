#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/assets/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "ui/screens/UiScreen.h"

namespace {
bool HasEvent(const AnimatorController& controller, std::string_view name) {
    for (const AnimatorState& state : controller.States())
        for (const AnimatorEvent& event : state.events)
            if (event.method == name || event.argument.text == name) return true;
    return false;
}

// A screen uses what its template binds without looking.
std::string UnboundFields(UiScreen& screen) {
    std::string unbound;
    for (const Field& field : ComponentTypes::Of(screen)->fields().fields) {
        const json::value value = field.kind->write(field.In(&screen), {});
        const bool hasHole = value.is_array() && std::ranges::count(value.get_array(), json::value(nullptr)) > 0;
        if (value.is_null() || hasHole) unbound += fmt::format("{} ", field.name);
    }
    return unbound;
}

template <class Check>
void ForEachTemplate(std::string_view folder, Check check) {
    for (const std::string& name : Assets::NamesIn(folder)) {
        const auto file = Assets::FileOf(name, {".json"}).empty() ? std::nullopt : Assets::ReadJson(name);
        const auto* members = file ? file->if_object() : nullptr;
        if (!members || members->contains("class")) continue;
        if (members->contains("components") || members->contains("children") || members->contains("use"))
            check(name, Assets::Get<Template>(name)->Original());
    }
}
}  // namespace

TEST(PackagedAssetsTest, ScreensHaveAllThatTheirClassesUse) {
    const Engine engine({.isHeadless = true, .seed = 1});
    int screens = 0;
    ForEachTemplate("screens", [&](const std::string& name, const SceneObject& root) {
        UiScreen* screen = root.GetComponent<UiScreen>();
        if (!screen) return;
        ++screens;
        EXPECT_EQ("screens/" + ShortTypeNameOf(*screen), name) << "isn't found by its class";
        EXPECT_TRUE(root.GetComponent<Canvas>() && root.GetComponent<CanvasGroup>()) << name;
        EXPECT_EQ(UnboundFields(*screen), "") << name;
    });
    EXPECT_GT(screens, 5);
}

TEST(PackagedAssetsTest, AnimationsHaveTheEventsThatRulesWaitFor) {
    const Engine engine({.isHeadless = true, .seed = 1});
    int awaited = 0;
    ForEachTemplate("", [&](const std::string& name, const SceneObject& root) {
        for (const Component* component : root.GetComponentsWithin<Component>(SceneObject::Inactive)) {
            const auto* animator = component->Owner().GetComponent<Animator>();
            for (const std::string_view event : AwaitedEvents::Of(*component)) {
                ++awaited;
                EXPECT_TRUE(animator && animator->Controller() && HasEvent(*animator->Controller(), event))
                    << name << ": " << component->Owner().Path() << " never hears " << event;
            }
        }
    });
    EXPECT_GT(awaited, 0);
}
