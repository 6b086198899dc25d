#include <gtest/gtest.h>

#include <random>

#include "core/messages/GameplayMessages.h"
#include "core/services/ServiceLocator.h"
#include "engine/Engine.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/streams/Broker.h"
#include "engine/ui/Interface.h"
#include "game/boot/Game.h"
#include "tests/ExpectedProblems.h"
#include "tests/TemporaryFolder.h"
#include "tutorials/TutorialSystem.h"
#include "tutorials/overlay/TutorialOverlay.h"

namespace {
// A child with a phone: taps and wipes anywhere, at any moment, and sometimes opens something else.
class RandomPlayer {
public:
    explicit RandomPlayer(Engine& engine) : _engine(engine) {}

    void Tap() {
        Vec2 point = Vec2(Share(), Share()) * Input::ScreenSize();
        Input::Press(0, point);
        Pass(1);
        if (Share() < 0.5f)
            for (int i = 0; i < 6; ++i) {
                point += (Vec2(Share(), Share()) - 0.5f) * 100.f;
                Input::Move(0, point);
                Pass(1);
            }
        Input::Release(0);
        Pass(int(Share() * Share() * 60));
    }

    // The first frame after the return is a long one.
    void LookAway() {
        _engine.TellFocus(false);
        Pass(int(Share() * 10));
        _engine.TellPause(true);
        _engine.TellPause(false);
        _engine.TellFocus(true);
        _engine.Frame(Share());
    }

    // Who taps blindly may take an hour to hit the one small button that leads out of a screen, or on in a lesson.
    void BeShownTheWayOut() {
        FollowLesson();
        for (const std::string_view button :
             {"CloseButton", "Close", "Cancel", "Ok", "Take", "Claim", "Build", "Play", "GotIt", "Use", "Play"}) {
            Interface::Click(button);
            Pass(30);
        }
    }

    // Its own chance: that of the game stays as it is.
    float Share() { return std::uniform_real_distribution<float>()(_chance); }

    void FollowLesson() {
        if (!ServiceLocator::GetService<TutorialSystem>()->ActiveTutorialAction().Get()) return;
        std::vector<Vec2> places;
        for (TutorialUIElement* element : World::FindAll<TutorialUIElement>())
            places.push_back(Interface::ScreenRect(RectTransform::Of(element->Owner())).Center());
        std::erase_if(places, [](const Vec2& place) {  // out of a finger's reach
            return glm::any(glm::lessThan(place, Vec2(0))) || glm::any(glm::greaterThan(place, Input::ScreenSize()));
        });
        for (const Vec2& place : places) {
            Input::Press(0, place);
            Input::Release(0);
            Pass(30);
        }
    }

private:
    void Pass(int frames) {
        while (frames-- > 0) _engine.Frame(1 / 60.0);
    }

    Engine& _engine;
    std::minstd_rand _chance{2};
};
}  // namespace

// Long enough to see every level, both of their ends and the city.
TEST(RandomPlayerTest, AfterAnHourTheGameIsStillPlayed) {
    constexpr double kLong = 3600, kPatience = 600;  // a lost level may lead through the shop and its chests
    const TemporaryFolder folder;
    ExpectedProblems problems;
    Engine engine({.isHeadless = true, .data = folder.path, .seed = 1, .startTime = 1700000000});
    Game game(engine);
    double lastShot = 0;
    const Subscription shots = Broker::On<GlobalGameMessages::GameplayMessages::ShootPerformedMessage>().Subscribe(
        [&lastShot] { lastShot = Clock::Now(); });
    RandomPlayer player(engine);
    while (Clock::Now() < kLong) {
        player.Share() < 0.02f ? player.LookAway() : player.Tap();
        if (player.Share() < 0.05f) player.FollowLesson();
        if (Clock::Now() - lastShot > kPatience / 2) player.BeShownTheWayOut();
        ASSERT_LT(Clock::Now() - lastShot, kPatience) << "since " << lastShot;
    }
    // Who taps at random may take his time with a lesson.
    std::erase_if(problems.lines, [](const std::string& line) { return line.ends_with("holds its queue"); });
    EXPECT_EQ(problems.Unexpected(), "");
    game.Quit();
}
