#include <gtest/gtest.h>

#include <regex>
#include <sstream>

#include "driver/Driver.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "game/boot/Game.h"
#include "tests/ExpectedProblems.h"

// Whole games, played by script as build/game would.

namespace {
struct Played {
    bool wentWell = false;
    std::string errors, problems;
    std::vector<std::string> log;
};

Played Play(const std::string& text) {
    std::istringstream script(text);
    Played played;
    const Subscription events =
        Log::Events().Subscribe([&played](const json::object& event) { played.log.push_back(ToText(event)); });
    const ExpectedProblems problems;
    testing::internal::CaptureStderr();
    testing::internal::CaptureStdout();
    {
        Engine engine({.isHeadless = true, .seed = 1, .startTime = 1700000000});
        Game game(engine);
        Driver driver(engine, [&engine] {
            engine.Frame(1 / 60.0);
            return true;
        });
        played.wentWell = driver.Run(script);
        game.Quit();
    }
    played.log.push_back(testing::internal::GetCapturedStdout());
    played.errors = testing::internal::GetCapturedStderr();
    played.problems = problems.Unexpected();
    return played;
}

void Say(Driver& driver, const ScriptLine& line) {
    Log::Event("message", line.Text(1));
    driver.PassFrame();
}
COMMAND("say", "NAME", Say);

std::string WithoutPictures(const std::string& script) {
    return std::regex_replace(script, std::regex("(^|\n)picture .*"), "");
}

class ScriptTest : public testing::TestWithParam<std::filesystem::path> {
public:
    // Without those that would end this program as well: tools/play-script plays them.
    static std::vector<std::filesystem::path> All() {
        std::vector<std::filesystem::path> scripts;
        for (const auto& entry : std::filesystem::directory_iterator(TESTS_FOLDER "/play"))
            if (entry.path().extension() == ".txt" &&
                Files::Read(entry.path()).value().find("\nkill") == std::string::npos)
                scripts.push_back(entry.path());
        std::ranges::sort(scripts);
        return scripts;
    }
    static std::string Name(const testing::TestParamInfo<std::filesystem::path>& script) {
        return script.param.stem().string();
    }
};
}  // namespace

// The second game makes no pictures: they must change nothing.
TEST_P(ScriptTest, SucceedsAndASecondGameSaysTheSame) {
    const std::string script = Files::Read(GetParam()).value();
    const Played played = Play(script), again = Play(WithoutPictures(script));
    EXPECT_TRUE(played.wentWell) << played.errors;
    EXPECT_EQ(played.problems, "");
    ASSERT_EQ(played.log.size(), again.log.size());
    for (std::size_t i = 0; i < played.log.size(); ++i) ASSERT_EQ(played.log[i], again.log[i]) << "line " << i;
}
INSTANTIATE_TEST_SUITE_P(, ScriptTest, testing::ValuesIn(ScriptTest::All()), ScriptTest::Name);

TEST(PlayTest, AFailingLineStopsTheRunWithItsNumberAndReason) {
    const std::pair<const char*, const char*> cases[] = {
        {"run 0.1\n\n# a comment\nfly", "line 4: fly: no such command"},
        {"run fast", "\"fast\" isn't a number"},
        {"run inf", "isn't a number"},
        {"expect state \"state\":\"Nowhere\"", "it isn't so: {\"state\":"},
        {"press 0.5", "wants more words"},
        {"focus maybe", "neither on nor off"},
        {"show nothing", "there is nothing of that name to show"},
        {"until state NoSuchState 0.2", "state NoSuchState didn't come within 0.2 s"},
        {"until message NoSuchMessage 0.2", "message NoSuchMessage didn't come"},
        {"click NoSuchButton", "there is no button NoSuchButton"},
        {"option Nowhere Coins", "no such panel; there are \""},
        {"do \"Player Data\" Coin", "the panel has only \"Coins\", "},
        {"option \"Player Data\" Coins 12a", "\"12a\" doesn't fit"},
    };
    for (const auto& [script, reason] : cases) {
        const Played played = Play(script + std::string("\nquit"));
        EXPECT_FALSE(played.wentWell) << script;
        EXPECT_NE(played.errors.find(reason), std::string::npos) << script << ": " << played.errors;
    }
}

TEST(PlayTest, AnEventCountsOnceAndFromTheLineThatBroughtIt) {
    EXPECT_TRUE(Play("say Hello\nshow state\nuntil message Hello 0.1").wentWell);
    EXPECT_FALSE(Play("say Hello\nuntil message Hello 0.1\nuntil message Hello 0.1").wentWell);
    EXPECT_FALSE(Play("say Hello\nrun 0.1\nuntil message Hello 0.1").wentWell);
}
