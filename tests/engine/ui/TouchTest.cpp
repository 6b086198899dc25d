#include "engine/physics/colliders/SphereCollider.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/graphics/Box.h"
#include "tests/engine/ui/InterfaceFixture.h"

namespace {
using TouchTest = InterfaceFixture;
using Names = std::vector<std::string>;
}  // namespace

TEST_F(TouchTest, WhatIsDrawnLastGetsTheTouch) {
    AddButton("low", root, {0, 0, 400, 400});
    AddButton("high", root, {200, 0, 400, 400});
    RectTransform& curtain = AddArea("curtain", root, {0, 0, 1080, 1920});
    curtain.Owner().SetActive(false);
    Frame();
    Tap({100, 100});
    Tap({300, 100});
    EXPECT_EQ(std::exchange(clicks, {}), (Names{"low", "high"}));
    EXPECT_FALSE(EventSystem::IsOverInterface({500, 900}));

    curtain.Owner().AddComponent<Box>().takesTouches = true;
    curtain.Owner().SetActive(true);
    Frame();
    Tap({100, 100});
    EXPECT_EQ(clicks, Names{});
    EXPECT_TRUE(EventSystem::IsOverInterface({500, 900}));

    // A canvas of its own lifts one above the curtain, and lets it down again.
    Canvas& lift = root.Find("low")->AddComponent<Canvas>();
    lift.overridesSorting = true;
    lift.sortingOrder = 10;
    Frame();
    Tap({100, 100});
    Tap({500, 100});
    EXPECT_EQ(std::exchange(clicks, {}), Names{"low"});
    lift.Destroy();
    Frame();
    Tap({100, 100});
    EXPECT_EQ(clicks, Names{});
}

TEST_F(TouchTest, AClickNeedsPressAndReleaseOnTheSameButton) {
    Button& first = AddButton("first", root, {0, 0, 200, 200});
    AddButton("second", root, {200, 0, 200, 200});
    Frame();
    Drag({100, 100}, {300, 100});
    EXPECT_EQ(clicks, Names{});
    Drag({100, 100}, {180, 180});
    EXPECT_EQ(std::exchange(clicks, {}), Names{"first"});

    first.interactable = false;
    Tap({100, 100});
    EXPECT_EQ(clicks, Names{});

    // A listener may take the button away.
    first.interactable = true;
    first.AddListener([&] { first.Owner().DestroyNow(); });
    Tap({100, 100});
    EXPECT_EQ(std::exchange(clicks, {}), Names{"first"});
    Tap({100, 100});
    EXPECT_EQ(clicks, Names{});
}

TEST_F(TouchTest, AClickByNameSaysWhyItCant) {
    AddButton("Play", root, {0, 0, 200, 200});
    Frame();
    EXPECT_EQ(Interface::Click("Play"), "");
    Frame(2);
    EXPECT_EQ(std::exchange(clicks, {}), Names{"Play"});

    Button& play = *root.Find("Play")->GetComponent<Button>();
    EXPECT_EQ(Interface::Click("Pay"), "there is no button Pay");
    play.interactable = false;
    EXPECT_EQ(Interface::Click("Play"), "Play is switched off");
    play.interactable = true;

    AddArea("Curtain", root, {0, 0, 500, 500}).Owner().AddComponent<Box>().takesTouches = true;
    EXPECT_EQ(Interface::Click("Play"), "Play is covered by canvas/Curtain");
    root.Find("Curtain")->DestroyNow();

    root.AddComponent<CanvasGroup>().takesTouches = false;
    EXPECT_EQ(Interface::Click("Play"), "Play is blocked: it takes no touches now");
    root.GetComponent<CanvasGroup>()->takesTouches = true;
    {
        const EventSystem::Blocker blocker;
        EXPECT_EQ(Interface::Click("Play"), "Play is blocked: the whole screen takes no touches");
    }
    canvas.SetEnabled(false);
    EXPECT_EQ(Interface::Click("Play"), "Play is hidden");
    canvas.SetEnabled(true);
    root.SetActive(false);
    EXPECT_EQ(Interface::Click("Play"), "Play is hidden");
    Frame(2);
    EXPECT_EQ(clicks, Names{});
}

TEST_F(TouchTest, WhatTheInterfaceLeavesThroughReachesTheScene) {
    struct Balloon : Component, TouchReceiver {
        int taps = 0;
        void OnClick() override { ++taps; }
    };
    Balloon& balloon = SceneObject::Create("balloon").AddComponent<Balloon>();
    SceneObject::Create("skin", &balloon.Owner()).AddComponent<SphereCollider>();
    SceneObject& eye = SceneObject::Create("eye");
    eye.SetPosition({0, 0, -10});
    eye.AddComponent<Camera>().cullingMask = 1;
    AddButton("button", root, {0, 0, 200, 200});
    Frame();
    Tap({540, 960});
    EXPECT_EQ(balloon.taps, 1);
    Tap({540, 1500});
    EXPECT_EQ(balloon.taps, 1);

    Input::Press(0, {270, 480});  // a drag of the view takes the balloon along
    Frame();
    eye.SetPosition({-2, 0, -10});
    Input::Move(0, Vec2(eye.GetComponent<Camera>()->WorldToScreenPoint(Vec3(0))));
    Frame();
    Input::Release(0);
    Frame();
    EXPECT_EQ(balloon.taps, 1);
    eye.SetPosition({0, 0, -10});

    AddButton("cover", root, {440, 860, 200, 200});
    Frame();
    Tap({540, 960});
    EXPECT_EQ(clicks, Names{"cover"});
    EXPECT_EQ(balloon.taps, 1);
}

TEST_F(TouchTest, ACanvasInTheSceneIsTouchedThroughItsCamera) {
    Camera& camera = SceneObject::Create("city camera").AddComponent<Camera>();
    camera.Owner().SetPlace({50, 10, 0}, Euler(30, 45, 0));
    camera.cullingMask = 1;

    SceneObject& sign = SceneObject::Create("sign");
    sign.SetPlace(camera.Owner().Position() + camera.Owner().Forward() * 20.f, camera.Owner().Rotation());
    sign.SetLocalScale(Vec3(0.01f));
    sign.AddComponent<RectTransform>();
    sign.SetActive(false);
    sign.AddComponent<Canvas>().space = Canvas::Space::World;
    sign.SetActive(true);
    AddButton("house", sign, {0, 0, 100, 100});
    Frame();
    Tap({540, 960});
    EXPECT_EQ(std::exchange(clicks, {}), Names{"house"});
    EXPECT_NEAR(Interface::FromScene(sign.Position(), camera).x, 0, 1e-3f);

    AddButton("menu", root, {0, 0, 1080, 1920});  // the screen lies above it
    Frame();
    Tap({540, 960});
    EXPECT_EQ(clicks, Names{"menu"});
}

TEST_F(TouchTest, AScrollTakesTheFingerFromTheButtonInside) {
    RectTransform& window = AddArea("window", root, {0, 0, 400, 600});
    RectTransform& content = AddArea("content", window.Owner(), {0, -400, 400, 1000});
    AddButton("row", content.Owner(), {0, 800, 400, 200});
    ScrollRect& scroll = window.Owner().AddComponent<ScrollRect>();
    ReadFields(scroll, json::object{});
    const ReadStyle style{.findObject = [&](std::string_view) { return &content.Owner(); }};
    FieldsOf<ScrollRect>().Read(&scroll, json::object{{"content", "content"}}, style);
    Frame();
    Tap({200, 500});
    EXPECT_EQ(std::exchange(clicks, {}), Names{"row"});
    EXPECT_EQ(scroll.Scrolled().y, 0);

    Drag({200, 450}, {200, 590});
    EXPECT_EQ(clicks, Names{});
    const float thrown = scroll.Scrolled().y;
    EXPECT_GT(thrown, 0.2f);
    Frame(10);
    EXPECT_GT(scroll.Scrolled().y, thrown);  // goes on by itself

    Drag({200, 50}, {200, 590});
    Drag({200, 50}, {200, 590});
    Frame(120);
    EXPECT_EQ(scroll.Scrolled().y, 1);
    EXPECT_NEAR(content.RectInParent().y, 0, 0.01f);  // back from beyond its end

    scroll.CenterOn(*root.Find("window/content/row")->GetComponent<RectTransform>());
    EXPECT_NEAR(scroll.Scrolled().y, 0, 0.01f);
    scroll.interactable = false;
    Drag({200, 50}, {200, 590});
    EXPECT_NEAR(scroll.Scrolled().y, 0, 0.01f);
}
