/*
 * Feeds Input between frames and checks what the next frames see. Presses, releases and keys are
 * held back until Input::Sample turns them into a frame, in which a finger has a single phase;
 * what doesn't fit waits for the next one. The state is static and would pass from one test to the
 * next, so the fixture resets it before and after.
 */
#include "engine/input/Input.h"

#include <gtest/gtest.h>

namespace {
struct InputTest : testing::Test {
    InputTest() { Input::Reset(); }
    ~InputTest() override { Input::Reset(); }

    // Uses up the given number of frames. Those in which the finger is absent add nothing, so the
    // result can be shorter.
    static std::vector<TouchPhase> PhasesOf(int finger, int frames) {
        std::vector<TouchPhase> phases;
        for (int i = 0; i < frames; ++i) {
            Input::Sample();
            for (const Touch& touch : Input::Touches())
                if (touch.finger == finger) phases.push_back(touch.phase);
        }
        return phases;
    }
};
using enum TouchPhase;
}  // namespace

TEST_F(InputTest, ATapBetweenTwoFramesShowsItsBeginningAndItsEnd) {
    Input::Press(0, {10, 20});
    Input::Move(0, {12, 20});
    Input::Release(0);
    Input::Press(0, {50, 50});
    // The tap takes two frames and the new press waits for the third; the move in between gets no
    // phase of its own.
    EXPECT_EQ(PhasesOf(0, 5), (std::vector{Began, Ended, Began, Stationary, Stationary}));
    EXPECT_EQ(Input::PointerPosition(), Vec2(50, 50));
}

TEST_F(InputTest, FingersMoveApart) {
    Input::Press(0, {0, 0});
    Input::Press(3, {100, 0});
    Input::Sample();
    EXPECT_TRUE(Input::WasPointerPressed());
    Input::Move(3, {90, 0});
    Input::Move(3, {80, 5});
    Input::Sample();
    EXPECT_FALSE(Input::WasPointerPressed());
    ASSERT_EQ(Input::Touches().size(), 2u);
    EXPECT_EQ(Input::Touches()[0].phase, Stationary);
    EXPECT_EQ(Input::Touches()[1].phase, Moved);
    // Both moves fall into one frame and add up: from 100 to 80, and from 0 to 5.
    EXPECT_EQ(Input::Touches()[1].delta, Vec2(-20, 5));

    Input::Release(3);
    Input::Release(0);
    Input::Sample();
    EXPECT_FALSE(Input::WasPointerReleased());  // one after the other
    Input::Sample();
    EXPECT_TRUE(Input::WasPointerReleased());
    Input::Sample();
    EXPECT_TRUE(Input::Touches().empty());
}

TEST_F(InputTest, NoFingerStaysDownWhenSomethingCoversTheGame) {
    Input::Press(0, {0, 0});
    Input::Press(2, {100, 0});
    Input::Sample();
    Input::Press(5, {50, 0});
    Input::CancelAll();
    EXPECT_EQ(PhasesOf(2, 3), (std::vector{Canceled}));
    // Finger 5, pressed but not yet sampled, is gone too.
    EXPECT_TRUE(Input::Touches().empty());
    Input::Release(2);  // it comes after all
    Input::Press(1, {10, 0});
    EXPECT_EQ(PhasesOf(1, 1), (std::vector{Began}));
    EXPECT_EQ(Input::Touches().size(), 1u);
}

TEST_F(InputTest, AKeyTappedBetweenTwoFramesIsSeenOnce) {
    Input::SetKey("Escape", true);
    Input::SetKey("Escape", false);
    Input::Type("é");
    Input::Sample();
    EXPECT_TRUE(Input::WasKeyPressed("Escape"));
    EXPECT_EQ(Input::TypedText(), "é");
    Input::Sample();
    EXPECT_FALSE(Input::WasKeyPressed("Escape"));
    EXPECT_FALSE(Input::IsKeyHeld("Escape"));
    EXPECT_EQ(Input::TypedText(), "");
}
