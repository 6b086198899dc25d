/*
 * Checks the animator through controllers written as JSON: states with timed events, transitions
 * driven by parameters, behaviours, and tracks that write into components and child objects. Play
 * loads a controller and hands it to the animator, tests move time by hand, and actor methods
 * called by events push words into the shared heard. Expect compares and clears that list, so each
 * check covers only what came since the last one.
 */
#include "engine/animation/Animator.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/scene/World.h"

namespace {
std::vector<std::string> heard;

struct AnimatedActor : Component {
    float angle = 0;
    Color color;
    std::string caption;
    std::function<void()> onAct;
    FIELDS(angle, color, caption)
    METHODS(Act, Say, Count)

    void Act() {
        heard.push_back("act");
        if (onAct) onAct();
    }
    void Say(std::string text) { heard.push_back(text); }
    void Count(int number) { heard.push_back(std::to_string(number)); }
};
REGISTER_COMPONENT(AnimatedActor);

struct StateReporter : AnimatorBehaviour {
    std::string prefix;
    FIELDS(prefix)
    void OnStateEnter(Animator&, const AnimatorStateInfo&) override { heard.push_back(prefix + " enters"); }
    void OnStateExit(Animator&, const AnimatorStateInfo&) override { heard.push_back(prefix + " leaves"); }
};
REGISTER_ANIMATOR_BEHAVIOUR(StateReporter);

struct AnimatorTest : testing::Test {
    AnimatorTest() { heard.clear(); }

    void Play(std::string_view text) {
        ASSERT_TRUE(ReadFields(controller, ParseJson(text).value()));
        // This enters a state at once, before any Advance: its behaviours are told and its tracks
        // write their value for time 0.
        animator.SetController(&controller);
    }
    void Expect(const std::vector<std::string>& expected) {
        EXPECT_EQ(heard, expected);
        heard.clear();
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
    AnimatorController controller;
    SceneObject& object = SceneObject::Create("object");
    SceneObject& card = SceneObject::Create("Card", &object);
    AnimatedActor& actor = object.AddComponent<AnimatedActor>();
    Animator& animator = object.AddComponent<Animator>();
};
}  // namespace

TEST_F(AnimatorTest, CallsEachEventOnceInOrderHoweverLongTheFrame) {
    constexpr auto kWalk = R"({"states": {
        "Walk": {"length": 1, "isLooping": true, "events": [[1, "Say", "end"], [0.5, "Count", 3], [0, "Say", "start"]]}}})";
    Play(kWalk);
    // The steps add up to two laps with rounding errors on the way, and an event at a lap's very
    // end must neither be lost nor come twice.
    for (int frame = 0; frame < 120; ++frame) animator.Advance(1 / 60.f);
    const std::vector<std::string> twoLaps{"start", "3", "end", "start", "3", "end"};
    Expect(twoLaps);
    EXPECT_NEAR(animator.CurrentState().normalizedTime, 2, 0.001);

    animator.Play("Walk");
    // Landing exactly on 2 includes the end of the second lap but not the start of a third.
    animator.Advance(2);
    Expect(twoLaps);
    animator.SetEnabled(false);
    Animator::AdvanceAll();
    Expect({});
}

TEST_F(AnimatorTest, TriggersWaitUntilATransitionTakesThem) {
    Play(R"({"parameters": {"shoot": "trigger", "die": "trigger", "isHurt": false, "speed": 2}, "states": {
        "Idle": {"transitions": [{"to": "Shoot", "when": "shoot"}]},
        "Shoot": {"length": 1, "speedParameter": "speed", "events": [[1, "Act"]],
                  "transitions": [{"to": "Die", "when": "die & speed > 1", "at": 1}, {"to": "Idle"}]},
        "Die": {}, "Hurt": {"transitions": [{"to": "Idle", "when": "!isHurt"}]}},
        "fromAny": [{"to": "Hurt", "when": "isHurt"}]})");
    // Nothing in Idle asks for die, so it stays set until Shoot takes it at its end.
    animator.SetTrigger("die");
    animator.SetTrigger("shoot");
    animator.Advance(0.1f);
    EXPECT_TRUE(animator.CurrentState().Is("Shoot"));
    // With speed 2 this is 0.8 of the clip. The next 0.1 s adds 0.2 and reaches 1, where the event
    // and the transition to Die both fall due. Die is listed before Idle and wins.
    animator.Advance(0.4f);
    EXPECT_TRUE(animator.CurrentState().Is("Shoot"));
    animator.Advance(0.1f);
    EXPECT_TRUE(animator.CurrentState().Is("Die"));
    Expect({"act"});

    animator.Play("Idle");
    animator.SetTrigger("shoot");
    animator.ResetTrigger("shoot");
    animator.Advance(0.1f);
    EXPECT_TRUE(animator.CurrentState().Is("Idle"));

    animator.SetFlag("isHurt", true);
    animator.Advance(0.1f);
    animator.Advance(0.1f);
    EXPECT_TRUE(animator.CurrentState().Is("Hurt"));
    animator.SetFlag("isHurt", false);
    animator.Advance(0);
    EXPECT_TRUE(animator.CurrentState().Is("Idle"));
    EXPECT_TRUE(animator.HasParameter(AnimatorHash("speed")));
    EXPECT_FALSE(animator.HasParameter("haste"));
    EXPECT_EQ(controller.ClipLength("Shoot"), 1);
    EXPECT_EQ(controller.ClipLength("Swim"), 0);
}

TEST_F(AnimatorTest, LeavingAStateIsToldButReplayingItIsNot) {
    Play(R"({"states": {
        "A": {"length": 1, "behaviours": [{"class": "StateReporter", "prefix": "A"}]},
        "B": {"length": 1, "behaviours": [{"class": "StateReporter", "prefix": "B"}]}}})");
    Expect({"A enters"});
    animator.Advance(0.3f);
    animator.Play("A");
    EXPECT_EQ(animator.CurrentState().normalizedTime, 0);
    Expect({"A enters"});
    animator.Play("B");
    Expect({"A leaves", "B enters"});
    object.SetActive(false);
    Expect({});
    // Switching on starts again in A, though B was playing; B was not told to leave.
    object.SetActive(true);
    Expect({"A enters"});
}

TEST_F(AnimatorTest, EventsMayPlayFreezeStopAndDestroy) {
    constexpr auto kActs = R"({"states": {
        "First": {"length": 1, "events": [[0.25, "Act"], [0.5, "Say", "never"]]},
        "Second": {"length": 1, "events": [[0.5, "Say", "second"], [1, "Say", "late"]]}}})";
    Play(kActs);
    actor.onAct = [this] { animator.Play("Second"); };
    // act comes at 0.25 and plays Second, which gets the remaining 0.75: its event at 0.5 is
    // reached, the one at 1 is not.
    animator.Advance(1);
    Expect({"act", "second"});
    EXPECT_NEAR(animator.CurrentState().normalizedTime, 0.75, 0.001);

    actor.onAct = [this] { animator.SetEnabled(false); };
    animator.Play("First");
    animator.Advance(1);
    Expect({"act"});
    animator.SetEnabled(true);
    // Goes on from 0.25, where the event switched the animator off, so act isn't repeated and the
    // event at 0.5 follows.
    animator.Advance(1);
    Expect({"never"});

    actor.onAct = [this] { object.SetActive(false); };
    animator.Play("First");
    animator.Advance(1);
    object.SetActive(true);
    actor.onAct = [this] { object.Destroy(); };
    animator.Advance(1);
    Expect({"act", "act"});
}

TEST_F(AnimatorTest, TracksWriteFieldsAndAreTakenBack) {
    Play(R"({"states": {"Show": {"length": 1, "tracks": {
        "AnimatedActor.angle": [[0, 0], [1, 360]],
        "AnimatedActor.color.a": [[0, 0], [1, 1, "InQuad"]],
        "AnimatedActor.caption": [[0, "ready"], [0.5, "go"]],
        "Card:scale": [[0, 0], [1, [2, 4, 1], "Linear"]],
        "Card:position.y": [[0, 5]],
        "Card:active": [[0, true], [0.75, false]]}}, "Rest": {"length": 0}}})");
    card.SetLocalPosition({1, 0, 0});
    EXPECT_EQ(actor.caption, "ready");
    // Halfway, angle is 180, alpha is 0.5 squared = 0.25 through InQuad, and scale lies between 0
    // on all axes and 2, 4, 1.
    animator.Advance(0.5f);
    EXPECT_FLOAT_EQ(actor.angle, 180);
    EXPECT_EQ(actor.color, (Color{1, 1, 1, 0.25f}));
    EXPECT_EQ(actor.caption, "go");
    EXPECT_EQ(card.LocalScale(), Vec3(1, 2, 0.5f));
    EXPECT_EQ(card.LocalPosition().x, 1);
    EXPECT_TRUE(card.IsActive());
    animator.Advance(0.5f);
    EXPECT_EQ(actor.angle, 360);
    EXPECT_FALSE(card.IsActive());

    actor.angle = 7;  // after its end others may write
    animator.Advance(0.5f);
    EXPECT_EQ(actor.angle, 7);
    // Taking back restores what the tracks changed, but angle was written by someone else since
    // and keeps its 7.
    object.SetActive(false);
    EXPECT_EQ(actor.angle, 7);
    EXPECT_EQ(card.LocalScale(), Vec3(1));
    EXPECT_TRUE(card.IsActiveSelf());
    EXPECT_EQ(actor.caption, "");
}

TEST_F(AnimatorTest, RunsInGameTimeFromTheMomentItIsPlayed) {
    Play(R"({"states": {"Idle": {}, "Fire": {"length": 1, "events": [[0.5, "Act"]]}}})");
    const auto frame = [] {
        Clock::BeginFrame(0.25);
        Animator::AdvanceAll();
    };
    Clock::SetScale(0.5f);
    Clock::BeginFrame(0.25);
    animator.Play("Fire");
    // The frame in which Play was called doesn't count. After that each frame is 0.25 * 0.5 =
    // 0.125 s of game time, so the event at 0.5 comes in the fourth.
    Animator::AdvanceAll();
    for (int i = 0; i < 3; ++i) frame();
    Expect({});
    frame();
    Expect({"act"});
    Clock::SetScale(1);
}
