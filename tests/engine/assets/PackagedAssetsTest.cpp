#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Template.h"
#include "engine/assets/Terms.h"

// The check of everything under assets/: whatever a file names must be there, and the log must stay silent.

namespace {
class AssetCheck {
public:
    void CheckAll() {
        for (const std::string& name : Assets::NamesIn("")) {
            if (Assets::FileOf(name, {".json"}).empty()) continue;
            if (const auto file = Assets::ReadJson(name)) CheckFile(name, *file);
        }
    }

    std::string problems;

private:
    void CheckFile(const std::string& name, const json::value& file) {
        if (!name.starts_with("terms/")) CheckTexts(name, "", file);
        if (FindMember(file, "class")) Assets::Get<DataAsset>(name);
        const bool isTemplate =
            FindMember(file, "components") || FindMember(file, "children") || FindMember(file, "use");
        const Template* made = isTemplate ? Assets::Get<Template>(name) : nullptr;
        if (!made) return;
        for (const Animator* animator : made->Original().GetComponentsWithin<Animator>(SceneObject::Inactive))
            CheckAnimator(name, *animator);
    }

    // Terms and sounds are plain texts: known by their start, and by the name of the member that holds them.
    void CheckTexts(const std::string& name, std::string_view member, const json::value& value) {
        if (value.is_array())
            for (const json::value& element : value.get_array()) CheckTexts(name, member, element);
        if (value.is_object())
            for (const auto& inner : value.get_object()) CheckTexts(name, inner.key(), inner.value());
        if (!value.is_string()) return;
        const std::string_view text = value.get_string();
        if (text.starts_with("ID_") && !Terms::Has(text)) Add(name, fmt::format("there is no term {}", text));
        if (NamesSound(member)) CheckSound(name, text);
    }
    static bool NamesSound(std::string_view member) {
        return std::ranges::any_of(std::array{"sound", "Sound", "sounds", "Sounds"},
                                   [member](const char* end) { return member.ends_with(end); });
    }
    void CheckSound(const std::string& name, std::string_view sound) {
        if (!sound.empty() && !_sounds.contains(sound)) Add(name, fmt::format("there is no sound {}", sound));
    }

    // Rules of the game wait for the calls of its events.
    void CheckAnimator(const std::string& name, const Animator& animator) {
        if (!animator.Controller()) return Add(name, animator.Owner().Path() + " has an animator without animations");
        for (const std::string& target : animator.Controller()->Targets())
            if (!AnimatedField(animator.Owner(), target).IsBound())
                Add(name, fmt::format("{} has no {} to animate", animator.Owner().Path(), target));
        for (const AnimatorState& state : animator.Controller()->States())
            for (const AnimatorEvent& event : state.events) {
                if (NamesSound(event.method)) CheckSound(name, event.argument.text);
                if (!HasMethod(animator.Owner(), event.method))
                    Add(name, fmt::format("nothing on {} has the method {} that {} calls", animator.Owner().Path(),
                                          event.method, state.name));
            }
    }
    static bool HasMethod(const SceneObject& object, const std::string& method) {
        return std::ranges::any_of(object.Components(), [&](const Component* component) {
            return ComponentTypes::Of(*component)->methods.contains(method);
        });
    }

    void Add(const std::string& name, const std::string& problem) {
        problems += fmt::format("assets/{}.json: {}\n", name, problem);
    }

    const json::object _sounds = Assets::ReadTable("sounds");
};
}  // namespace

TEST(PackagedAssetsTest, NameOnlyWhatExists) {
    std::string logged;
    const Subscription lines = Log::Lines().Subscribe([&](const LogLine& line) {
        if (line.kind != LogKind::Info) logged += std::string(line.text) + "\n";
    });
    const Engine engine({.isHeadless = true, .seed = 1});
    AssetCheck check;
    check.CheckAll();
    EXPECT_EQ(logged + check.problems, "");
}

// A widget or an effect that nobody can look at grows old unseen. The loading overlay is there only once; its parts
// hang.
TEST(PackagedAssetsTest, HangInTheGallery) {
    const Engine engine({.isHeadless = true, .seed = 1});
    std::set<std::string> shown{"widgets/loading/LoadingOverlay"};
    const std::function<void(const json::value&)> collect = [&](const json::value& value) {
        if (value.is_array())
            for (const json::value& element : value.get_array()) collect(element);
        if (value.is_object())
            for (const auto& member : value.get_object()) collect(member.value());
        if (!value.is_string()) return;
        std::string name(value.get_string());
        if (name.starts_with("@")) name.erase(0, 1);
        const bool isTemplate =
            name.starts_with("gallery/") || name.starts_with("widgets/") || name.starts_with("particles/");
        if (!isTemplate || Assets::FileOf(name, {".json"}).empty() || !shown.insert(name).second) return;
        collect(*Assets::ReadJson(name));
    };
    collect("gallery/Gallery");

    for (const char* folder : {"widgets", "particles"})
        for (const std::string& name : Assets::NamesIn(folder))
            EXPECT_TRUE(Assets::FileOf(name, {".json"}).empty() || shown.contains(name)) << name;
}
