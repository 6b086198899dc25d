#include <gtest/gtest.h>

#include "core/remote_config/records/Rewards.h"
#include "core/time/DateTime.h"
#include "core/util/EngineSerializedDictionary.h"
#include "core/util/ListExtensions.h"
#include "core/util/StringUtils.h"
#include "core/util/TransformExtensions.h"
#include "core/util/WeightedObjectsRandomizer.h"
#include "core/util/WeightedRandomizer.h"
#include "economy/rewards/RewardDefinition.h"
#include "economy/rewards/StringExtensions.h"
#include "engine/Engine.h"
#include "tests/ExpectedProblems.h"

TEST(StringUtilsTest, MatchesPatterns) {
    const struct {
        const char *pattern, *value;
        bool matches;
    } kCases[] = {
        {"a/*.txt", "a/b.txt", true}, {"a/*", "a/b/c", false}, {"a/**", "a/b/c", true},
        {"A?C", "abc", true},         {"", "", true},          {"", "a", false},
        {"a?", "a", false},           {"*", "", true},         {"a/**/d", "a/b/c/d", true},
        {"*b*", "abc", true},         {"*c", "abcb", false},
    };
    for (const auto& [pattern, value, matches] : kCases)
        EXPECT_EQ(StringUtils::GlobMatch(pattern, value), matches) << pattern << " " << value;
}

TEST(StringUtilsTest, TakesAddressesApart) {
    using Values = std::map<std::string, std::string>;
    EXPECT_EQ(StringUtils::QueryToDictionary("a=1&b&=&c=x%20y"),
              (Values{{"a", "1"}, {"b", ""}, {"", ""}, {"c", "x y"}}));
    EXPECT_EQ(StringUtils::QueryToDictionary("a=%4"), (Values{{"a", "%4"}}));
    EXPECT_EQ(StringUtils::DictionaryToQuery({{"a", "1"}, {"b", "2"}}), "a=1&b=2");
    EXPECT_EQ(StringUtils::GetJoinedUrlParams({{"a", "1 2"}, {"b", "&"}}), "&a=1%202&b=%26");
    EXPECT_EQ(StringUtils::CombineUri("base", "/x"), "base/x");
    EXPECT_EQ(StringUtils::CombineUri("base/", "//x"), "base/x");
    EXPECT_EQ(StringUtils::ParseServer("host:80"), std::pair(std::string("host"), 80));
    EXPECT_EQ(StringUtils::ParseServer("host:8o"), std::pair(std::string("host"), 0));
    EXPECT_EQ(StringUtils::ParseServer(""), std::pair(std::string(), 0));
}

TEST(StringUtilsTest, WritesOtherForms) {
    EXPECT_EQ(StringUtils::ToLiteral("a\t\x1f'\xC3\xA9"), R"("a\t\u001f\'\u00e9")");
    EXPECT_EQ(StringUtils::GetBytes("A\xF0\x9F\x98\x80"), (std::vector<std::uint8_t>{0x41, 0, 0x3D, 0xD8, 0, 0xDE}));
    for (const char* text : {"", "Grün", "\xF0\x9F\x98\x80 x", "日本"})
        EXPECT_EQ(StringUtils::GetString(StringUtils::GetBytes(text)), text);
    EXPECT_EQ(StringUtils::GetIsoTimeStr(DateTime(2024, 1, 31, 23, 59, 59)), "20240131T235959Z");
    EXPECT_EQ(StringUtils::GetIsoTimeStr("20240131"), "20240131T000000Z");
    EXPECT_EQ(StringUtils::GetIsoTimeStr("20240231"), "");
    EXPECT_EQ(StringUtils::DictToString({{"a", "1"}}), "a='1' ");
}

TEST(StringExtensionsTest, FindsPrices) {
    const struct {
        const char *text, *before, *after;
        float price;
    } kCases[] = {
        {"$1.99", "$", "", 1.99f}, {"4,49 €", "", " €", 4.49f}, {"free", "free", "", 0}, {"1.000,50", "", "", 0}};
    for (const auto& [text, before, after, price] : kCases) {
        std::string foundBefore, foundAfter;
        EXPECT_EQ(StringExtensions::TryExtractPrice(text, foundBefore, foundAfter), price) << text;
        EXPECT_EQ(foundBefore + "|" + foundAfter, std::string(before) + "|" + after);
    }
}

TEST(StringExtensionsTest, SaysHowMuchARewardGives) {
    RewardDefinition range(ERewardType::BoosterHammer, 3);
    range.RangeAmount = {2, 4};
    EXPECT_EQ(StringExtensions::GetTextFromReward(range), "x2-x4");
    EXPECT_EQ(StringExtensions::GetTextFromReward({ERewardType::BoosterHammer, 3}), "x3");
    EXPECT_EQ(StringExtensions::GetTextFromReward({ERewardType::Coins, 999}), "999");
    EXPECT_EQ(StringExtensions::GetTextFromReward({ERewardType::Coins, 1234567}), "1.234.567");
    EXPECT_EQ(StringExtensions::GetTextFromReward({ERewardType::InfiniteLives, 5400}), "1h 30m");
}

TEST(ListExtensionsTest, MovesElements) {
    const ExpectedProblems problems;
    std::vector<int> list{1, 2, 3, 4};
    ListExtensions::Shift(list, 1);
    EXPECT_EQ(list, (std::vector{4, 1, 2, 3}));
    ListExtensions::Shift(list, -2);
    EXPECT_EQ(list, (std::vector{2, 3, 4, 1}));
    ListExtensions::Shift(list, 4);
    ListExtensions::Swap(list, 0, 4);
    EXPECT_EQ(list, (std::vector{2, 3, 4, 1}));
    ListExtensions::SwapRange(list, 0, 1, 2, 3);
    EXPECT_EQ(list, (std::vector{4, 1, 2, 3}));
    ListExtensions::Resize(list, 5);
    EXPECT_EQ(list, (std::vector{4, 1, 2, 3, 0}));
}

TEST(WeightedRandomizerTest, DrawsByWeight) {
    Random::Seed(1);
    WeightedRandomizer<std::string> bag;
    EXPECT_EQ(bag.TakeOne(), std::nullopt);
    bag.AddElement("never", 0);
    bag.AddElement("rare", 5);
    bag.AddElement("rare", 1);
    bag.AddElement("often", 3);
    std::map<std::string, int> drawn;
    for (int i = 0; i < 4000; ++i) ++drawn[*bag.TakeOne()];
    EXPECT_NEAR(drawn["rare"], 1000, 150);
    EXPECT_EQ(drawn.count("never"), 0u);

    EXPECT_TRUE(bag.TakeAnRemoveOne() && bag.TakeAnRemoveOne());
    EXPECT_EQ(bag.Count(), 1);
    EXPECT_EQ(bag.TakeAnRemoveOne(), std::nullopt);
}

static_assert(IWeightedItem<Tamber::Data::Remote::Config::Model::RCM_RewardWeight>);

TEST(WeightedRandomizerTest, DrawsItemsThatWeighThemselves) {
    struct Prize {
        float Weight() const { return weight; }
        float weight;
    };
    Prize small{0.75f}, big{0.25f};
    const std::vector<Prize*> prizes{&small, &big};
    int smallOnes = 0;
    for (int i = 0; i < 4000; ++i) smallOnes += WeightedObjectsRandomizer::GetRandomItem(prizes) == &small;
    EXPECT_NEAR(smallOnes, 3000, 150);
    EXPECT_EQ(WeightedObjectsRandomizer::GetRandomItem<Prize>(prizes, [&](const Prize& p) { return &p == &small; }),
              &big);
    EXPECT_EQ(WeightedObjectsRandomizer::GetRandomItem<Prize>({}), nullptr);
}

TEST(EngineSerializedDictionaryTest, IsWrittenAsTwoLists) {
    using Map = EngineSerializedDictionary<int, int>;
    Map map;
    map[1] = 10;
    map[2] = 20;
    const json::value written = WriteFields(map);
    EXPECT_EQ(ToText(written), R"({"keyData":[1,2],"valueData":[10,20]})");
    Map read;
    ReadFields(read, written);
    EXPECT_EQ(read, map);
    ReadFields(read, *ParseJson(R"({"keyData":[1,1,3],"valueData":[10,11]})"));
    EXPECT_EQ(read.size(), 1u);
    EXPECT_EQ(read[1], 11);

    Map copy;
    map[3] = 30;  // since it was written last
    Codec<Map>::Copy(copy, map, {});
    EXPECT_EQ(copy, map);
}

TEST(TransformExtensionsTest, SetsTheScaleInTheWorld) {
    const Engine engine({.isHeadless = true, .seed = 1});
    SceneObject& parent = SceneObject::Create("parent");
    parent.SetLocalScale(Vec3(2));
    SceneObject& child = SceneObject::Create("child", &parent);
    TransformExtensions::SetGlobalScale(child, Vec3(3));
    EXPECT_EQ(child.LocalScale(), Vec3(1.5f));
}
