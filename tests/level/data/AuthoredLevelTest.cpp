#include "level/data/source/AuthoredLevel.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/assets/Files.h"
#include "level/data/format/LevelDefinition.h"
#include "level/data/source/LevelProof.h"

namespace fs = std::filesystem;

namespace {
std::shared_ptr<LevelDefinition> Made(const std::string& source) {
    return LevelDefinition::Deserialize(AuthoredLevel::Read(source).file, "test");
}
}  // namespace

TEST(AuthoredLevelTest, BecomesALevel) {
    const auto level = Made(R"(
        moves 18   # few
        balls 4:5 8:3
        first 2 4
        goal collect B 2
        B = Box2
        | . 2 |
        | 16+Ice3 BoxMetal{"_half":true} B |
        | . |
        room 1.25
        goal reach 4K
        at 1 2.5 Pig:4,8 90)");
    ASSERT_TRUE(level);
    const LevelData& data = level->LevelData();
    EXPECT_EQ(data.AvailableMoves(), 18);
    EXPECT_EQ(data.LevelShooterData().StartTier(), 2);
    EXPECT_EQ(data.LevelShooterData().WeightsPiecesBag(), (std::vector{5, 3}));
    EXPECT_EQ(data.LevelShooterData().CustomSpawnPieces(), (std::vector{1, 2}));
    EXPECT_EQ(data.LevelGoalsData().Goals()[0].ToString(), "Reach_Merge_4K");

    const auto& pieces = data.LevelLayout().Pieces();
    std::vector<std::string> names;
    for (const PieceDefinition& piece : pieces) names.push_back(fmt::format("{} {}", piece.Id(), piece.GetName()));
    EXPECT_EQ(names,
              (std::vector<std::string>{"1 Merge_2", "2 Ice_3_Merge_16", "3 BoxMetal_Half_2", "4 Box_2_2", "5 Pig_2"}));
    EXPECT_NEAR(pieces[0].Position().x, 1.85f, 0.001f);
    EXPECT_NEAR(pieces[0].Position().y, 2.5f * 7.4f / 7, 0.001f);
    EXPECT_NEAR(pieces[1].Position().x, -7.4f / 3, 0.001f);
    EXPECT_EQ(pieces[4].Position(), Vec3(1, -22.5f, 0));
    EXPECT_NEAR(EulerAngles(pieces[4].Rotation()).z, 90, 0.01f);

    const auto& rooms = data.LevelLayout().LevelRooms();
    ASSERT_EQ(rooms.size(), 2);
    EXPECT_EQ(rooms[0]._goalsData.Goals()[0].ToString(), "Collect_Box_2_2");
    EXPECT_EQ(rooms[1]._ballSizeFactor, 1.25f);
    EXPECT_TRUE(rooms[1]._goalsData.Goals().empty());
}

TEST(AuthoredLevelTest, SaysWhatIsWrong) {
    const std::pair<const char*, const char*> cases[] = {
        {"movs 3", "line 1: nothing begins with movs"},
        {"\nmoves many", "line 2: a number is expected, not many"},
        {"balls 2 8", "line 1: each ball must be twice the one before"},
        {"balls 2 : 3", "line 1: a ball is expected, not :"},
        {"goal collect Bax", "line 1: there is no piece Bax"},
        {"goal reach 3", "line 1: no ball has the number 3"},
        {"at 1 2", "line 1: the line is too short"},
        {"| 2 2", "line 1: a row ends with |"},
        {"at 1 2 8\nat 1.1 2 Box", "line 2: Box at 1.10 2.00 is in another's place"},
        {"at 4 2 8", "line 1: 8 at 4.00 2.00 is outside the room"},
        {"| 2 4 8 |\nroom",
         "line 2: a piece of the room above is in the place of its lock, in the middle of the floor"},
        {"balls 2", "there is no goal"},
        {"goal reach 4", "there are no balls to shoot"},
    };
    for (const auto& [source, problem] : cases) {
        try {
            AuthoredLevel::Read(source);
            ADD_FAILURE() << source;
        } catch (const AuthoredLevelError& error) {
            EXPECT_STREQ(error.what(), problem);
        }
    }
}

TEST(AuthoredLevelTest, CanBeWon) {
    const std::pair<const char*, const char*> cases[] = {
        {"goal collect Box 2\n| Box 2 Box |", ""},
        {"goal collect Box 2\n| Box 2 Ice |", "room 1 asks for 2 Box_1_2, but has 1"},
        {"goal collect Box 1\nat 0 2 Box\nroom\ngoal collect Box 1", "room 2 asks for 1 Box_1_2, but has 0"},
        {"goal collect Rock 4\nat 0 1 Rock3", ""},
        {"goal collect Dynamite 9\ngoal collect 2 90", ""},
        {"room\ngoal reach 16", "room 1 has no goal"},
        {"goal reach 8", "8 is to be made, but the launcher gives it"},
        {"goal collect Pig\nat 0 1 Pig", "Pig eats nothing"},
        {"goal collect Pig\nat 0 1 Pig:16,32", ""},
        {"goal collect Pig\nat 0 1 Pig:8,16",
         "Pig wants 8, which the launcher gives, but eats only balls that were made"},
    };
    for (const auto& [source, flaw] : cases)
        EXPECT_EQ(FindFlaw(Made("balls 2 4\nfirst 8\n" + std::string(source))->LevelData()), flaw) << source;
}

// The game's level files are made by tools/compile-levels; whoever changes a source runs it.
TEST(CompiledLevelsTest, AreThoseOfTheirSources) {
    const Engine engine({.isHeadless = true, .seed = 1});  // reads what the levels place
    const fs::path target = fs::path(ASSETS_FOLDER) / "levels";
    const fs::path sources = fs::path(TESTS_FOLDER) / "../tools/levels";
    std::map<std::string, AuthoredLevel> levels;
    for (const auto& file : fs::recursive_directory_iterator(sources)) {
        if (file.is_directory()) continue;
        const std::string name = fs::relative(file.path(), sources).replace_extension();
        try {
            levels[name] = AuthoredLevel::Read(*Files::Read(file.path()));
            const std::string flaw = FindFlaw(LevelDefinition::Deserialize(levels[name].file, name)->LevelData());
            if (!flaw.empty()) throw AuthoredLevelError(flaw);
        } catch (const AuthoredLevelError& error) {
            ADD_FAILURE() << "tools/levels/" << name << ".txt, " << error.what();
        }
    }
    std::map<std::string, std::string> made;
    for (const auto& [name, level] : levels) made[name + ".json"] = level.file;
    std::erase_if(levels, [](const auto& level) { return level.first.find('/') != std::string::npos; });
    made["Progression.json"] = AuthoredLevel::Progression(levels);  // those in folders are played at other times

    if (std::getenv("COMPILE_LEVELS") && !HasFailure()) {
        fs::remove_all(target);
        for (const auto& [name, text] : made) Files::Replace(target / name, text);
    }
    for (const auto& [name, text] : made)
        EXPECT_TRUE(Files::Read(target / name) == text) << name << " is old: run tools/compile-levels";
    const auto isFile = [](const fs::directory_entry& entry) { return entry.is_regular_file(); };
    EXPECT_EQ(std::count_if(fs::recursive_directory_iterator(target), {}, isFile), made.size())
        << "there are levels without a source";
}

// What a booster's first use points at, in the level that brings it.
TEST(CompiledLevelsTest, HaveThePiecesOfTheBoosterTutorials) {
    const fs::path assets = ASSETS_FOLDER;
    const auto sheets = ParseJson(*Files::Read(assets / "RemoteConfigModel/Data/BoostersTutorials.json"));
    ASSERT_TRUE(sheets);
    int found = 0;
    for (const json::value& item : sheets->at(0).at("items").as_array()) {
        const json::value* target = item.as_object().if_contains("pieceInBoard");
        if (!target) continue;
        const std::string level = fmt::format("{:03}", item.at("unlockLevel").as_int64());
        const auto definition =
            LevelDefinition::Deserialize(*Files::Read(assets / "levels" / (level + ".json")), level);
        ASSERT_TRUE(definition) << level;
        EXPECT_TRUE(std::ranges::any_of(definition->LevelData().LevelLayout().Pieces(),
                                        [&](const PieceDefinition& piece) {
                                            return fmt::format("{}_{}", piece.Id(), piece.GetName()) ==
                                                   target->as_string();
                                        }))
            << level << " has no " << target->as_string();
        ++found;
    }
    EXPECT_GT(found, 0);
}
