/*
 * Checks the life of scene objects: in which order callbacks come, when destroyed objects stop
 * being reachable, how copies relink, and how parents, scenes and routines affect what depends on
 * them. Caller appends its name and callback to the shared calls, which the fixture clears and
 * tests compare with a whole expected sequence. Destroy runs its callbacks in the next
 * engine.Frame, so several tests look once before that frame and once after it.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/scene/World.h"
#include "engine/tasks/Task.h"

namespace {
std::vector<std::string> calls;

struct Caller : Component {
    std::string name = "caller";
    Link<Caller> friendInside;
    FIELDS(name, friendInside)

    void Awake() override { calls.push_back(name + " awake"); }
    void OnEnable() override { calls.push_back(name + " enable"); }
    void Start() override { calls.push_back(name + " start"); }
    void FixedUpdate() override { calls.push_back(name + " fixed"); }
    void Update() override { calls.push_back(name + " update"); }
    void LateUpdate() override { calls.push_back(name + " late"); }
    void OnDisable() override { calls.push_back(name + " disable"); }
    void OnDestroy() override { calls.push_back(name + " destroy"); }

    Routine Count(int& count) {
        // The wait stands in the loop's step, so count goes up once before the first wait. count
        // must outlive the routine.
        for (;; co_await NextFrame()) ++count;
    }
};
REGISTER_COMPONENT(Caller);

struct SceneTest : testing::Test {
    SceneTest() { calls.clear(); }
    Engine engine{{.isHeadless = true, .seed = 1}};
};
}  // namespace

TEST_F(SceneTest, CallsComponentsInTheOrderOfTheFrame) {
    SceneObject& parent = SceneObject::Create("parent");
    // Being inactive holds back Awake, so names given after AddComponent are in place when the
    // callbacks come.
    parent.SetActive(false);
    parent.AddComponent<Caller>().name = "a";
    SceneObject::Create("child", &parent).AddComponent<Caller>().name = "b";
    EXPECT_TRUE(calls.empty());

    parent.SetActive(true);
    EXPECT_EQ(calls, (std::vector<std::string>{"a awake", "b awake", "a enable", "b enable"}));
    calls.clear();
    engine.Frame(0.02);
    engine.Frame(0.02);
    // Start comes once, before the first Update. The first frame has no physics step, so fixed
    // appears in the second alone.
    EXPECT_EQ(calls, (std::vector<std::string>{"a start", "b start", "a update", "b update", "a late", "b late",
                                               "a fixed", "b fixed", "a update", "b update", "a late", "b late"}));
    calls.clear();
    parent.Destroy();
    EXPECT_TRUE(calls.empty());
    engine.Frame(0.02);
    EXPECT_EQ(calls, (std::vector<std::string>{"a disable", "a destroy", "b disable", "b destroy"}));
}

TEST_F(SceneTest, DestroyedAndPooledObjectsReadAsNone) {
    SceneObject& object = SceneObject::Create("ball");
    auto& caller = object.AddComponent<Caller>();
    const Ref<Caller> held = caller;
    const Link<Caller> part = caller;
    // EndUseWithin turns earlier Refs into none, while a Link stays and a Ref taken afterwards
    // works. Destroy cuts that Ref at once; the Link lasts until the frame removes the object.
    object.EndUseWithin();
    EXPECT_FALSE(held);
    EXPECT_TRUE(part);
    EXPECT_THROW(held->IsLive(), ObjectIsGone);

    const Ref<Caller> heldAgain = caller;
    object.Destroy();
    EXPECT_FALSE(heldAgain);
    engine.Frame(0.02);
    EXPECT_FALSE(part);
}

TEST_F(SceneTest, CopiesPointIntoThemselves) {
    SceneObject& original = SceneObject::Create("original");
    auto& outer = original.AddComponent<Caller>();
    auto& inner = SceneObject::Create("inner", &original).AddComponent<Caller>();
    outer.friendInside = inner;
    inner.name = "copied";

    const Caller& copy = Instantiate(outer);
    ASSERT_TRUE(copy.friendInside);
    // The link led to inner, a part of the copied tree, so the copy's link must lead to the copied
    // inner.
    EXPECT_NE(copy.friendInside.Get(), &inner);
    EXPECT_EQ(copy.friendInside->name, "copied");
    EXPECT_EQ(copy.friendInside->Owner().Parent(), &copy.Owner());
}

TEST_F(SceneTest, CopiesKeepWhatTheyReferToOutside) {
    auto& outside = SceneObject::Create("outside").AddComponent<Caller>();
    auto& original = SceneObject::Create("original").AddComponent<Caller>();
    original.friendInside = outside;
    EXPECT_EQ(Instantiate(original).friendInside, &outside);
}

namespace {
struct Switcher : Component {
    Ref<Caller> other;
    void Awake() override {
        // Runs between the Awake of first and last. Neither call may show as disable or enable
        // yet, or first would be enabled while last still sleeps.
        other->SetEnabled(false);
        other->SetEnabled(true);
    }
};
}  // namespace

TEST_F(SceneTest, NobodyIsEnabledBeforeAllAreAwake) {
    SceneObject& parent = SceneObject::Create("parent");
    parent.SetActive(false);
    auto& first = parent.AddComponent<Caller>();
    parent.AddComponent<Switcher>().other = first;
    parent.AddComponent<Caller>().name = "last";
    parent.SetActive(true);
    EXPECT_EQ(calls, (std::vector<std::string>{"caller awake", "last awake", "caller enable", "last enable"}));
}

TEST_F(SceneTest, WhatIsPutBelowADestroyedObjectEndsWithIt) {
    SceneObject& parent = SceneObject::Create("parent");
    parent.Destroy();
    const Ref<Caller> late = SceneObject::Create("late", &parent).AddComponent<Caller>();
    EXPECT_TRUE(late);
    parent.SetAsLastSibling();
    parent.SetParent(&SceneObject::Create("another"));
    engine.Frame(0.02);
    EXPECT_FALSE(late);
    EXPECT_EQ(calls.back(), "caller destroy");
    engine.Frame(0.02);
}

TEST_F(SceneTest, AnotherParentLeavesPlaceAndSizeInTheWorld) {
    SceneObject& wide = SceneObject::Create("wide");
    wide.SetLocalPosition({3, 1, 0});
    wide.SetLocalScale({4, 0.5f, 1});
    // At quarter turns the wall's axes lie along the parent's, so a plain local scale can undo the
    // parent's 4 and 0.5. Unturned, x becomes -2 / 4 = -0.5; turned by 90 degrees, it becomes -2 /
    // 0.5 = -4.
    for (const float turn : {0.f, 90.f, 180.f, 270.f}) {
        SceneObject& wall = SceneObject::Create("wall");
        wall.SetPlace({1, 2, 3}, Euler(0, 0, turn));
        wall.SetLocalScale({-2, 3, 1});
        const Mat4 before = wall.LocalToWorld();
        wall.SetParent(&wide);
        for (int column = 0; column < 4; ++column)
            EXPECT_LT(glm::length(wall.LocalToWorld()[column] - before[column]), 1e-5f) << turn << ' ' << column;
        wall.SetParent(nullptr);
        EXPECT_LT(glm::length(wall.LocalScale() - Vec3(-2, 3, 1)), 1e-5f) << turn;
    }
}

TEST_F(SceneTest, AnObjectOfNoSizeDoesntSwallowWhatIsInIt) {
    SceneObject& growing = SceneObject::Create("growing");
    growing.SetLocalScale(Vec3(0));
    SceneObject& child = SceneObject::Create("child", &growing);
    // A scale of 0 has no inverse, so no local position could reach this point. The child must end
    // at the parent's origin, without infinities that would show up once the scale is 1.
    child.SetPosition({1, 2, 3});
    growing.SetLocalScale(Vec3(1));
    EXPECT_EQ(child.Position(), Vec3(0));
}

TEST_F(SceneTest, AnUnloadedSceneTakesNothingIn) {
    Scene& scene = Scene::Create("level");
    Scene::SetActive(scene);
    SceneObject& object = SceneObject::Create("object");
    scene.Unload();
    EXPECT_EQ(Scene::Find("level"), nullptr);
    // SetActive must not take the unloaded scene, or late would be created in it and end with it.
    Scene::SetActive(scene);
    object.MoveIntoScene(scene);
    SceneObject& late = SceneObject::Create("late");
    EXPECT_NE(&late.GetScene(), &scene);
    engine.Frame(0.02);
    EXPECT_FALSE(late.IsGone());
}

TEST_F(SceneTest, RoutinesStartAtOnceAndEndWithTheirObject) {
    SceneObject& object = SceneObject::Create("object");
    int count = 0;
    const Routine routine = object.AddComponent<Caller>().Count(count);
    EXPECT_EQ(count, 1);
    engine.Frame(0.02);
    engine.Frame(0.02);
    EXPECT_EQ(count, 3);
    object.SetActive(false);
    EXPECT_FALSE(routine.IsRunning());
    engine.Frame(0.02);
    EXPECT_EQ(count, 3);
    EXPECT_EQ(Routines::Count(), 0);
}

namespace {
Task<int> Later(int result) {
    co_await NextFrame();
    co_return result;
}
// source is a copy that shares its state with the caller's, so Finish there resumes this task.
Task<> Sum(int& sum, TaskSource<int> source) {
    sum += co_await Later(2);
    sum += co_await source;
}
}  // namespace

TEST_F(SceneTest, TasksGoOnWhenTheirResultArrives) {
    int sum = 0;
    const TaskSource<int> source;
    const Task<> task = Sum(sum, source);
    engine.Frame(0.02);
    EXPECT_EQ(sum, 2);
    // Finish resumes Sum before it returns: 2 + 5 = 7 without another frame.
    source.Finish(5);
    EXPECT_EQ(sum, 7);
    EXPECT_TRUE(task.IsFinished());
}
