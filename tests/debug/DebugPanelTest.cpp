#include "boosters/BoosterInventory.h"
#include "debug/Cheats.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "tests/RunningGame.h"

namespace {
struct DebugPanelTest : testing::Test {
    ~DebugPanelTest() override { Cheats::Allow(false); }
    static std::string Click(RunningGame& game, const char* name) {
        std::string refusal = Interface::Click(name);
        game.PassSeconds(0.1);
        return refusal;
    }
};
}  // namespace

TEST_F(DebugPanelTest, IsThereForTestersAlone) {
    {
        RunningGame game;
        EXPECT_NE(Click(game, "OpenDebugPanel"), "");
    }
    Cheats::Allow(true);
    RunningGame game;
    EXPECT_EQ(Click(game, "OpenDebugPanel"), "");
    EXPECT_EQ(Click(game, "Find"), "");
    Input::Type("ham");
    game.PassSeconds(0.1);
    EXPECT_NE(Click(game, "Drums"), "");
    EXPECT_EQ(Click(game, "Hammer"), "");
    EXPECT_EQ(game.Player().BoosterInventory().GetBoosterQuantity(Boosters::BoosterTypes::HAMMER), 1);
}
