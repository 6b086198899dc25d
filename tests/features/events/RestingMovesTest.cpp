#include "engine/render/Camera.h"
#include "engine/ui/Interface.h"
#include "features/events/resting_bonus/RestingBonusFeature.h"
#include "features/events/resting_bonus/RestingBonusParts.h"
#include "game/boot/GameLoadingSystem.h"
#include "game/features/FeaturesSystem.h"
#include "hud/panels/MovesUi.h"
#include "level/flow/LevelSnapshot.h"
#include "tests/city/VisitedCity.h"
#include "tests/features/events/StopDuels.h"

namespace {
using RestingBonus::RestingBonusFeature;
using RestingBonus::RestingBonusGameplayAnim;

// The moves that a player's rest has earned jump into his level, in front of the interface.
struct RestingMovesTest : testing::Test {
    RestingMovesTest() {
        StopDuels();
        Resting().Data().SetExtraMoves(3);
        game.PassUntil([] { return Interface::Click("Play").empty(); });
        game.PassSeconds(1);
        game.PassUntil([] { return World::FindFirst<RestingBonusGameplayAnim>() || Interface::Click("Play").empty(); });
        game.PassUntil([] { return World::FindFirst<RestingBonusGameplayAnim>(); });
        game.PassSeconds(0.5);
        EXPECT_GT(Interface::GetCamera().depth, depth);
    }
    static FeaturesSystem& Features() { return *ServiceLocator::GetService<FeaturesSystem>(); }
    static RestingBonusFeature& Resting() { return *Features().GetFeature<RestingBonusFeature>(); }
    void PassUntilState(auto isIt) {
        game.PassUntil([&] { return isIt(World::FindFirst<SceneFSM::Fsm>()->CurrentState()); }, 40);
        game.PassSeconds(3);
        EXPECT_EQ(Interface::GetCamera().depth, depth);
    }

    VisitedCity visit{14};
    RunningGame& game = visit.game;
    const float depth = Interface::GetCamera().depth;
};
}  // namespace

TEST_F(RestingMovesTest, LetGoOfTheInterfaceWhenTheirLevelIsGone) {
    ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame(EInitialState::City);
    game.PassSeconds(2);
    PassUntilState([](auto* state) { return dynamic_cast<JourneyScreenState*>(state); });
}

TEST_F(RestingMovesTest, LetTheLevelBeginWhenTheyAreSwitchedOff) {
    game.PassSeconds(0.7);  // they are being counted
    Features().DisableFeature(Resting());
    PassUntilState([](auto* state) { return dynamic_cast<PlayingState*>(state); });
    const int moves = Assets::Get<LevelSnapshot>("level/LevelSnapshot")->MovesAvailableInLevel().Get();
    EXPECT_EQ(World::FindFirst<MovesUi>()->Moves(), moves);
}
