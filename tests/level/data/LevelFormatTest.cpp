#include <gtest/gtest.h>

#include <fstream>
#include <random>
#include <sstream>

#include "layers/eaters/BallEaterDefs.h"
#include "level/board/EditorSelectableTemplate.h"
#include "level/data/format/LevelDefinition.h"
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"
#include "tests/ExpectedProblems.h"

namespace {
// A level with every class of the format, each member with a value that isn't its default.
std::string EveryRecord() {
    std::ostringstream text;
    text << std::ifstream(TESTS_FOLDER "/level/data/EveryRecord.json").rdbuf();
    return text.str();
}

std::shared_ptr<LevelDefinition> Read(const std::string& text) { return LevelDefinition::Deserialize(text, "012"); }

// A level with one piece, made of the layers given as text.
std::string WithLayers(const std::string& layers) {
    return R"({"_levelData": {"_levelLayout": {"_pieces": [{"_pieceLayerDefinitions": [)" + layers + "]}]}}}";
}
}  // namespace

TEST(LevelFormatTest, WhatIsReadIsWrittenWithoutADifference) {
    const ExpectedProblems missingTemplates;
    const std::string text = EveryRecord();
    for (const auto& [_, layer] : FormatClass<PieceLayerDef>::All())
        EXPECT_NE(text.find('"' + layer.name), text.npos) << layer.name;
    for (const auto& [_, object] : FormatClass<EditorTemplateDef>::All())
        EXPECT_NE(text.find('"' + object.name), text.npos) << object.name;

    const auto level = Read(text);
    ASSERT_TRUE(level);
    const std::string written = LevelDefinition::Serialize(*level);
    EXPECT_EQ(written, ToText(*ParseJson(text)));
    EXPECT_TRUE(level->LevelData().Equals(Read(written)->LevelData()));
    EXPECT_EQ(level->Name(), "012");
}

TEST(LevelFormatTest, MissingMembersKeepTheirDefaults) {
    const auto level =
        Read(R"({"_levelData": {"unknown": [1], "_levelLayout": {"_needsToLoadFromPLayerData": true}}})");
    ASSERT_TRUE(level);
    EXPECT_EQ(level->LevelData().AvailableMoves(), 40);
    EXPECT_EQ(level->LevelData().LevelShooterData().StartTier(), 1);
    EXPECT_TRUE(level->LevelData().LevelLayout().LevelRooms().empty());
    EXPECT_FALSE(level->LevelData().LevelLayout().NeedsToLoadFromPlayerData());

    const auto ball = Read(WithLayers(R"({"$type": "PieceLayerMergeDef, Popfield", "LayerType": 2002})"));
    ASSERT_TRUE(ball);
    EXPECT_TRUE(ball->LevelData().LevelLayout().Pieces()[0].HasLayer(PieceLayerTypes::Merge));

    const auto box = Read(WithLayers(R"({"$type": "PieceLayerBaseBoxDef, Popfield", "_health": 2})"));
    ASSERT_TRUE(box);
    EXPECT_TRUE(box->LevelData().LevelLayout().Pieces()[0].HasLayer(PieceLayerTypes::Box));
    const std::string start = R"({"_levelData": {"_levelLayout": {"_templates": [{)";
    for (const char* object : {R"("TemplatePath": null)", R"("_templateDefinition": null)"})
        EXPECT_TRUE(Read(start + object + "}]}}}")) << object;
}

TEST(LevelFormatTest, ABrokenFileIsNoLevelAndSaysWhy) {
    const std::string ice = R"("$type": "PieceLayerIceDef, Popfield")";
    std::string manyLayers = "{" + ice + "}";
    for (int i = 0; i < 20; ++i) manyLayers += ", {" + ice + "}";
    const std::pair<std::string, std::string> cases[] = {
        {"", "it isn't JSON"},
        {R"({"_levelData": {)", "it isn't JSON"},
        {"{}", "there is no level in it"},
        {R"({"_levelData": null})", "there is no level in it"},
        {R"({"_levelData": {"_availableMoves": "9"}})", "a whole number is expected"},
        {R"({"_levelData": {"_availableMoves": 1.5}})", "a whole number is expected"},
        {R"({"_levelData": {"_availableMoves": 99999999999}})", "a whole number is expected"},
        {R"({"_levelData": {"_availableMoves": -1}})", "it must lie between 0 and 10000"},
        {R"({"_levelData": {"_levelLayout": {"_pieces": {}}}})", "a list is expected"},
        {R"({"_levelData": {"_levelLayout": {"_pieces": [{"_position": {"x": 1e30}}]}}})", "out of all bounds"},
        {R"({"_levelData": {"_levelLayout": {"_pieces": [{"_rotation": {"w": 0}}]}}})", "it is no rotation"},
        {R"({"_levelData": {"_levelLayout": {"_pieces": [{"_pieceValue": {"_pieceValueInScale": 3}}]}}})", "no ball"},
        {R"({"_levelData": {"_levelLayout": {"_pieces": [{"_id": 2147483647}]}}})", "it must lie between"},
        {R"({"_levelData": {"_levelLayout": {"_levelRooms": [{"_levelBoardRef": "../save"}]}}})", "can't leave"},
        {R"({"_levelData": {"_levelLayout": {"_templates": [{"_templateDefinition": {"$type": "BalloonDef, Popfield"}, "TemplatePath": "/etc/passwd"}]}}})",
         "can't leave"},
        {R"({"_levelData": {"_fireworkData": {"_fireworkLayerBlackList": [2006]}}})", "2006 isn't one"},
        {WithLayers("{" + ice + R"(, "_health": 1000000})"), "it must lie between 0 and 100"},
        {WithLayers("{\"_health\": 1, " + ice + "}"), "known class"},
        {WithLayers(R"({"$type": "LevelDefinition, Popfield"})"), "known class"},
        {WithLayers(R"({"$type": "PieceLayerIceDef"})"), "known class"},
        {WithLayers("null"), "known class"},
        {WithLayers(manyLayers), "the list has 21 items"},
    };
    for (const auto& [text, reason] : cases) {
        const ExpectedProblems problems;
        EXPECT_FALSE(Read(text)) << text;
        ASSERT_EQ(problems.lines.size(), 3) << text;
        EXPECT_EQ(problems.lines[0], "Failed to deserialize level 012!\n");
        EXPECT_NE(problems.lines[1].find(reason), std::string::npos) << text << problems.lines[1];
        EXPECT_TRUE(problems.lines[2].starts_with("Callstack:\n "));
    }
    const ExpectedProblems problems;
    Read(WithLayers("{" + ice + "}, {" + ice + R"(, "_size": []})"));
    EXPECT_EQ(problems.lines[2], "Callstack:\n _size\n _pieceLayerDefinitions[1]\n _pieces[0]\n _levelLayout");
}

// Whatever is done to a file, reading it ends in a level that can be written again, or in none.
TEST(LevelFormatTest, NoFileBreaksTheReader) {
    const ExpectedProblems problems;
    const std::string whole = EveryRecord();
    const std::string_view snippets[] = {
        "null", "-1", "1e999",     "99999999999999999999", "[]", "{}", "\"", "[", "NaN", "true", "0.5",
        "}",    ",",  "\"$type\":"};
    std::mt19937 random(7);
    const auto upTo = [&random](std::size_t end) { return std::size_t(random() % end); };

    int levels = 0;
    for (int round = 0; round < 5000; ++round) {
        std::string text = whole;
        for (std::size_t changes = 1 + upTo(3); changes > 0; --changes) {
            const std::size_t at = upTo(text.size());
            const auto value = text.find(": ", at);
            switch (upTo(4)) {
                case 0: text[at] = char(random()); break;
                case 1: text.erase(at, upTo(40)); break;
                case 2: text.insert(at, text.substr(upTo(text.size()), upTo(200))); break;
                case 3:
                    if (value != text.npos)
                        text.replace(value + 2, text.find_first_of(",}]", value) - value - 2, snippets[upTo(14)]);
            }
        }
        if (const auto level = Read(text)) {
            ++levels;
            ASSERT_TRUE(Read(LevelDefinition::Serialize(*level))) << text;
        }
    }
    EXPECT_GT(levels, 0);
}

TEST(LevelFormatTest, ItsModeFollowsTheOpenGoals) {
    const auto goal = [](GoalType type, PieceLayerTypes kind, int amount) {
        PieceDefinition piece(-1);
        piece.AddLayerDef(PieceLayerDefsFactory::CreatePieceLayerDef(kind));
        return GoalDefinition(type, piece, amount);
    };
    using enum LevelGoalsData::EGameMode;
    LevelGoalsData goals;
    EXPECT_EQ(goals.GetCurrentGameMode(), None);
    goals.AddGoal(goal(GoalType::Collect, PieceLayerTypes::Box, 0));
    goals.AddGoal(goal(GoalType::Reach, PieceLayerTypes::Merge, 5));
    EXPECT_EQ(goals.GetCurrentGameMode(), Reach);
    goals.AddGoal(goal(GoalType::Collect, PieceLayerTypes::Goal, 1));
    EXPECT_EQ(goals.GetCurrentGameMode(), MultiMode);
    goals.AddGoal(goal(GoalType::Collect, PieceLayerTypes::Merge, 3));
    EXPECT_EQ(goals.Goals().size(), 3) << "one for that piece is there already";
}
