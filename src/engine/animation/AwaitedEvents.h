#pragma once
#include <functional>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

// The animation events without which a component would wait for ever. Its class names them beside its own code, by the
// method that they call or the text that they hand to it:
//     AWAITS_EVENTS(CelebrationScreen, "OnAnimationCelebrationEnds");
// The check of the assets proves that the animator on its object has each of them.
class AwaitedEvents {
public:
    template <std::derived_from<Component> T>
    static bool Add(std::vector<std::string_view> events) {
        All().push_back({[](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; },
                         std::move(events)});
        return true;
    }
    static std::vector<std::string_view> Of(const Component& component);  // those of its base classes as well

private:
    struct Entry {
        std::function<bool(const Component&)> includes;
        std::vector<std::string_view> events;
    };
    static std::vector<Entry>& All();
};

#define AWAITS_EVENTS(Class, ...) \
    [[maybe_unused]] static const bool awaitsEvents##Class = AwaitedEvents::Add<Class>({__VA_ARGS__})
