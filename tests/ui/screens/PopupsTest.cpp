#include <gtest/gtest.h>

#include "economy/shop/screen/PurchasePopups.h"
#include "engine/Engine.h"
#include "engine/assets/Template.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "ui/screens/GenericWarningPopup.h"
#include "ui/screens/ScreenFactorySystem.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"
#include "ui/screens/backgrounds/BackgroundShade.h"

namespace {
// Over the game's own assets.
struct PopupsTest : testing::Test {
    PopupsTest() {
        Assets::Get<Template>("ui/UiSystem")->Instantiate();
        UiSystem::Instance()->Init({});
        updates = Timers::EveryFrame([] { UiSystem::Instance()->UpdateSystem(); });
        Pass(0.1);
    }
    void Pass(double seconds) {
        for (double passed = 0; passed < seconds; passed += 1 / 60.0) engine.Frame(1 / 60.0);
    }
    void Click(const char* button) {
        EXPECT_EQ(Interface::Click(button), "");
        Pass(0.03);
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
    Subscription updates;
};
}  // namespace

TEST_F(PopupsTest, AWarningIsAnsweredOnceAndGoes) {
    int confirmed = 0, cancelled = 0;
    UiSystem::ShowScreen<GenericWarningPopup>([&](GenericWarningPopup& popup) {
        popup.Init(
            "Really?", [&] { ++confirmed; }, [&] { ++cancelled; });
    });
    Pass(0.5);
    Click("Confirm");
    EXPECT_NE(Interface::Click("Confirm"), "");  // on its way out
    Pass(0.5);
    EXPECT_EQ(UiSystem::GetTopScreen(), nullptr);
    EXPECT_EQ(confirmed, 1);
    EXPECT_EQ(cancelled, 0);
}

TEST_F(PopupsTest, ItStaysDarkFromOnePopupToTheNext) {
    const auto darkness = [] {
        float light = 1;
        for (const char* shade : {"Shade", "FadingShade"})
            light *= 1 - World::FindFirst<BackgroundShade>()->Owner().Find(shade)->GetComponent<CanvasGroup>()->alpha;
        return 1 - light;
    };
    UiSystem::ShowScreen<GenericWarningPopup>();
    Pass(0.5);
    const float dark = darkness();
    EXPECT_GT(dark, 0.5f);
    UiSystem::CloseScreen<GenericWarningPopup>([] { UiSystem::ShowScreen<GenericWarningPopup>(); });
    for (int frame = 0; frame < 40; ++frame) {
        Pass(0.01);
        ASSERT_NEAR(darkness(), dark, 0.01f) << frame;
    }
    UiSystem::CloseScreen<GenericWarningPopup>();
    Pass(0.5);
    EXPECT_EQ(darkness(), 0);
}

TEST_F(PopupsTest, AButtonTakesOneClickFromANervousFinger) {
    SceneObject& object =
        Assets::Get<Template>("widgets/GreenButton")->Instantiate(&UiSystem::Instance()->GetCanvas()->Owner());
    auto& button = object.AddComponent<UiButton>();
    int clicks = 0;
    button.Init([&] { ++clicks; });
    Click("GreenButton");
    Pass(0.2);
    Click("GreenButton");
    EXPECT_EQ(clicks, 1);
    Pass(0.5);
    Click("GreenButton");
    EXPECT_EQ(clicks, 2);
    button.allowDoubleClick = true;
    Pass(0.5);
    Click("GreenButton");
    Click("GreenButton");
    EXPECT_EQ(clicks, 4);

    button.Deinit();
    Click("GreenButton");
    EXPECT_EQ(clicks, 4);
    button.Init([&] { clicks = 100; });  // it stayed enabled meanwhile
    Click("GreenButton");
    EXPECT_EQ(clicks, 100);
}

TEST_F(PopupsTest, TheFirstFeatureThatShowsAScreenDecides) {
    using Creator = ScreenFactorySystem::ShopPurchaseLoadingCreator;
    auto& factory = *Assets::Get<ScreenFactorySystem>("systems/ScreenFactorySystem");
    factory.Init({});
    std::string asked;
    const auto add = [&](const char* id, int priority, ShopPurchaseLoading* answer) {
        factory.AddDelegate<Creator>([&asked, id, answer](auto) { return asked += id, answer; }, id, priority);
    };
    auto* shown = reinterpret_cast<ShopPurchaseLoading*>(&factory);  // only handed on
    add("low ", 1, shown);
    add("high ", 2, nullptr);
    EXPECT_EQ(factory.ShopPurchaseLoadingScreen({}), shown);
    EXPECT_EQ(asked, "high low ");
    factory.RemoveDelegate<Creator>("low ");
    EXPECT_EQ(factory.ShopPurchaseLoadingScreen({}), UiSystem::GetStackedUiScreen<ShopPurchaseLoading>());
}
