#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/assets/Template.h"
#include "engine/ui/graphics/Box.h"
#include "presentation/labeling/LabelingsByName.h"
#include "presentation/labeling/LevelLabeling.h"

namespace {
std::string ActiveChildren(const SceneObject& object) {
    std::string names;
    for (const SceneObject* child : object.Children())
        if (child->IsActiveSelf()) names += child->Name() + " ";
    return names;
}
}  // namespace

TEST(LabelingTest, ABannerShowsHowHardALevelIs) {
    Engine engine({.isHeadless = true, .seed = 1});
    const SceneObject& original = Assets::Get<Template>("screens/level_start/LevelBanner")->Original();
    SceneObject& parent = SceneObject::Create("Asleep");
    parent.SetActive(false);  // no player whose level could be looked up
    SceneObject& banner = Instantiate(original, &parent);
    auto& labeling = *banner.GetComponent<LevelLabeling>();
    const std::pair<const char*, const char*> cases[] = {{"Hard", "Colours Title HardTag "},
                                                         {"SuperHard", "Colours Title SuperHardTag "},
                                                         {"Normal", "Colours Title "},
                                                         {"None", "Colours Title "}};
    for (const auto& [label, shown] : cases) {
        labeling.OnShowLevelLabeling(label);
        EXPECT_EQ(ActiveChildren(banner), shown) << label;
    }
}
