#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/assets/Assets.h"
#include "level/goals/GoalUIIconsSettings.h"

// Plain balls show their number; everything else that a level can ask for has a picture.
TEST(GoalIconsTest, EveryKindOfLayerHasOne) {
    const Engine engine({.isHeadless = true});
    const auto* icons = Assets::Get<GoalUIIconsSettings>("level/GoalIcons");
    for (const auto& [name, type] : EnumNames<PieceLayerTypes>::kAll)
        if (type != PieceLayerTypes::Merge) EXPECT_TRUE(icons->GetSpriteByPieceLayerType(type, {})) << name;
}
