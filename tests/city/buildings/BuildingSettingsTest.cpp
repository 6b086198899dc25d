/*
 * Checks the building catalogue itself and the ways to search it. The first test walks through
 * every listed building and loads what it needs; the others ask the settings by ID, name, size or
 * type and check the premium rhythm. Where a test needs other settings, it fills an object of its
 * own, so the shared asset stays as it was loaded.
 */
#include "city/buildings/BuildingSettings.h"

#include <gtest/gtest.h>

#include "city/buildings/BuildingVisuals.h"
#include "engine/Engine.h"
#include "engine/assets/Terms.h"

namespace {
struct BuildingSettingsTest : testing::Test {
    Engine engine{{.isHeadless = true, .seed = 1}};
    BuildingSettings& settings = *Assets::Get<BuildingSettings>("city/BuildingSettings");
};
}  // namespace

// One that can't be shown, isn't named or has a double would only be noticed by the player who wins it.
TEST_F(BuildingSettingsTest, EveryBuildingOfTheCatalogueIsWhole) {
    std::set<int> ids;
    // The list of names is read from the written fields, and each name is then loaded as an asset.
    const json::value catalogue = WriteFields(settings);
    for (const json::value& name : catalogue.at("allBuildings").as_array()) {
        const auto& building = *Assets::Get<BuildingDefinition>(name.as_string());
        // The insertion fails if the ID was there already, which is how a double is found.
        EXPECT_TRUE(ids.insert(building.ID()).second) << name;
        // Compares addresses: the search must lead to this very asset, not to another one with the
        // same ID.
        EXPECT_EQ(settings.FindBuilding(building.ID()), &building);
        EXPECT_TRUE(Terms::Has(building.BuildingKeyName())) << name;
        EXPECT_TRUE(building.SpriteAsset().Load()) << name;
        EXPECT_TRUE(building.SpriteSeasonPassAsset().Load()) << name;
        const Template* looks = building.BuildingAsset().Load();
        ASSERT_TRUE(looks && looks->Original().GetComponent<BuildingVisuals>()) << name;
    }
    // Those that the configuration gives away, and those that testers may ask for.
    for (const int id : {200, 201, 202, 203, 204, 205, 9, 10, 11, 12, 13, 14, 15, 16, 17})
        EXPECT_TRUE(settings.FindBuilding(id) && settings.FindBuilding(id)->IsSpecialBuilding()) << id;
}

// The number may stand alone or end at an underscore. Text before it, a letter right after it, a
// number too large for an int and an ID that nobody has all give null instead of an exception or a
// wrong building.
TEST_F(BuildingSettingsTest, FindsBuildingsByTheNumberThatTheirNameBeginsWith) {
    EXPECT_EQ(settings.FindBuildingByName("12_Library"), settings.FindBuilding(12));
    EXPECT_EQ(settings.FindBuildingByName("12"), settings.FindBuilding(12));
    for (const char* text : {"Library_12", "", "_", "12x_", "99999999999999", "777"})
        EXPECT_FALSE(settings.FindBuildingByName(text)) << text;
}

TEST_F(BuildingSettingsTest, FindsBuildingsOfASizeTurnedOrNot) {
    // Collects the footprints that were found, as pairs of x and z; a set, because many buildings
    // share one.
    const auto sizesOf = [this](const Vec3Int& size) {
        std::set<std::pair<int, int>> sizes;
        for (const auto* building : settings.GetSelectableBuildingsFromSizeAndType(size, EBuildingType::Special))
            sizes.emplace(building->Size().x, building->Size().z);
        return sizes;
    };
    // Height plays no part, and width and depth may be swapped: 1 by 2 finds the same as 2 by 1,
    // even with a y of 5.
    EXPECT_EQ(sizesOf({1, 0, 2}), sizesOf({2, 5, 1}));
    EXPECT_FALSE(sizesOf({1, 0, 2}).empty());
    // A larger plot isn't filled with smaller buildings: 2 by 2 finds nothing but 2 by 2.
    EXPECT_EQ(sizesOf({2, 5, 2}), (std::set<std::pair<int, int>>{{2, 2}}));
    EXPECT_TRUE(sizesOf({3, 0, 3}).empty());
}

TEST_F(BuildingSettingsTest, APremiumBuildingComesInItsRhythm) {
    const struct {
        int rhythm;
        // With a rhythm of 3 the answer is yes after 2, 5 and 8 placed buildings, so the third,
        // sixth and ninth are premium. 0 means never and must not end in a division by zero; -1
        // acts like 1.
        std::set<int> after;  // so many of the first ten placed buildings
    } kCases[] = {{3, {2, 5, 8}},
                  {5, {4, 9}},
                  {0, {}},
                  {1, {0, 1, 2, 3, 4, 5, 6, 7, 8, 9}},
                  {-1, {0, 1, 2, 3, 4, 5, 6, 7, 8, 9}}};
    for (const auto& [rhythm, after] : kCases) {
        BuildingSettings own;
        ReadFields(own, json::object{{"buildingsForPremium", rhythm}});
        for (int placed = 0; placed < 10; ++placed)
            EXPECT_EQ(own.ShouldAddPremiumBuilding(placed), after.contains(placed)) << rhythm << " " << placed;
        // The flag wins over every rhythm, even over 0.
        own.NextPremium = true;
        EXPECT_TRUE(own.ShouldAddPremiumBuilding(0)) << rhythm;
    }
}

TEST_F(BuildingSettingsTest, BuildingsThatAreOfferedTogetherDontLookAlike) {
    // The draw is random, so a single round could have three different groups by luck.
    for (int i = 0; i < 200; ++i) {
        std::set<int> groups;
        for (const auto* building : settings.GetRandomSelectableBuildingsByType(EBuildingType::Basic, 3)) {
            ASSERT_TRUE(building);
            EXPECT_EQ(building->Type(), EBuildingType::Basic);
            groups.insert(building->Group());
        }
        EXPECT_EQ(groups.size(), 3);
    }
    const auto tooMany = settings.GetRandomSelectableBuildingsByType(EBuildingType::Premium, 9);
    // The result keeps the length that was asked for. When the buildings run out the rest is null,
    // so callers must check each entry.
    EXPECT_EQ(tooMany.size(), 9);
    EXPECT_EQ(tooMany.back(), nullptr);
}
