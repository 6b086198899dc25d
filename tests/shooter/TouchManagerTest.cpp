#include "shooter/touches/TouchManager.h"

#include "tests/engine/ui/InterfaceFixture.h"

using Touches::TouchInfo;
using Touches::TouchManager;

namespace {
struct TouchManagerTest : InterfaceFixture {
    TouchManagerTest() {
        TouchManager::Clean();
        SceneObject::Create("Touches").AddComponent<TouchManager>();
        for (const auto& [subject, name] : {std::pair(&TouchManager::TouchBeganEvent, "began"),
                                            {&TouchManager::TouchEndedEvent, "ended"},
                                            {&TouchManager::TouchMoveEvent, "moved"},
                                            {&TouchManager::TouchHoldEvent, "held"}})
            subscriptions += subject->Subscribe(
                [this, name](const TouchInfo& touch) { told += fmt::format("{}{} ", name, touch.id); });
        for (const auto& [subject, name] : {std::pair(&TouchManager::TouchTapEvent, "tap"),
                                            {&TouchManager::MoveUpEvent, "up"},
                                            {&TouchManager::MoveRightEvent, "right"},
                                            {&TouchManager::MoveDownEvent, "down"},
                                            {&TouchManager::MoveLeftEvent, "left"}})
            subscriptions += subject->Subscribe([this, name] { told += fmt::format("{} ", name); });
    }
    std::string Frame() {
        told.clear();
        InterfaceFixture::Frame();
        return told;
    }

    std::string told;
    Subscriptions subscriptions;
};
}  // namespace

TEST_F(TouchManagerTest, TellsTapsFromDrags) {
    Input::Press(0, {500, 500});
    EXPECT_EQ(Frame(), "began0 ");
    Input::Move(0, {501, 500});
    EXPECT_EQ(Frame(), "held0 ");
    Input::Release(0);
    EXPECT_EQ(Frame(), "tap ended0 ");

    Input::Press(0, {500, 500});
    Frame();
    for (const auto& [place, gesture] : {std::pair(Vec2(520, 510), "right "),
                                         {Vec2(610, 700), "up "},
                                         {Vec2(400, 690), "left "},
                                         {Vec2(390, 300), "down "},
                                         {Vec2(490, 400), ""}}) {
        Input::Move(0, place);
        EXPECT_EQ(Frame(), std::string("moved0 ") + gesture);
    }
    Input::Release(0);
    EXPECT_EQ(Frame(), "ended0 ");
    Input::SetKey("UpArrow", true);
    EXPECT_EQ(Frame(), "up ");
}

TEST_F(TouchManagerTest, LosesNoFingerToOneOnAButton) {
    SceneObject& canvas = SceneObject::Create("Canvas");
    canvas.AddComponent<Canvas>();
    AddButton("Button", canvas, {440, 860, 200, 200});
    Frame();

    Input::Press(0, {270, 480});
    Input::Press(1, {100, 100});
    EXPECT_EQ(Frame(), "began1 ");
    Input::Move(0, {270, 100});  // off the button
    Input::Release(1);
    EXPECT_EQ(Frame(), "tap ended1 ");
}

TEST_F(TouchManagerTest, MirrorsAFingerToPinchWith) {
    Input::SetKey("LeftControl", true);
    Input::Press(0, {250, 400});
    EXPECT_EQ(Frame(), "began0 began1 moved1 ended1 ");
    Input::Move(0, {150, 400});
    EXPECT_EQ(Frame(), "moved0 left moved1 right ");
    Input::Release(0);
    EXPECT_EQ(Frame(), "ended0 ended1 ");
}
