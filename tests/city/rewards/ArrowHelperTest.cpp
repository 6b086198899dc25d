#include "city/rewards/ArrowHelper.h"

#include "city/grid/CityCamera.h"
#include "engine/render/Camera.h"
#include "engine/ui/Interface.h"
#include "tests/city/SettledCity.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

namespace {
struct ArrowHelperTest : testing::Test {
    ArrowHelper& Place() const { return *World::FindFirst<ArrowHelper>(); }  // where people are stranded
    bool IsShown() const { return Place().HelperIcon()->Owner().IsActive(); }
    // The middle of the screen lies so far from the place, in shares of the screen.
    void Look(const Vec2& away) {
        CityCamera& camera = city.Controller().Camera();
        camera.SetFocus(Place().Owner().Position(), CityCamera::kDefaultZoom, /*animated=*/false);
        city.Pass(0.1);
        Vec3 middle;
        const Vec2 at = Vec2(camera.Camera().WorldToScreenPoint(Place().Owner().Position()));
        camera.GroundCast(at + away * camera.Camera().PixelSize(), middle);
        camera.MoveCamera(middle - Place().Owner().Position(), /*withInertia=*/false);
        city.Pass(0.1);
    }
    float Heading() const { return EulerAngles(Place().HelperIcon()->Arrow().LocalRotation()).z; }

    SettledCity city;
};
}  // namespace

TEST_F(ArrowHelperTest, AnIconLeadsToWhatIsOutOfSight) {
    Look({0, 0});
    EXPECT_FALSE(IsShown());
    Look({-0.65f, 0});  // it lies to the right, a little beyond the border
    EXPECT_FALSE(IsShown());
    Look({-0.9f, 0});
    EXPECT_TRUE(IsShown());
    EXPECT_NEAR(std::remainder(Heading() + 90, 360.f), 0, 8);
    const Vec2 icon = Interface::WorldToScreen(Place().HelperIcon()->Owner().Position());
    EXPECT_GT(icon.x, Input::ScreenSize().x * 0.85f);
    EXPECT_LT(icon.x, Input::ScreenSize().x);
}

TEST_F(ArrowHelperTest, ItShowsOnlyWhileTheCityRestsOnTheMainScreen) {
    Look({0.9f, 0.3f});
    ASSERT_TRUE(IsShown());
    city.Controller().IsOnTutorial.Set(true);
    city.Pass(0.1);
    EXPECT_FALSE(IsShown());
    city.Controller().IsOnTutorial.Set(false);
    city.Pass(0.1);
    EXPECT_TRUE(IsShown());
    UiSystem::GetStackedUiScreen<MainScreen>()->OpenShop();
    city.Pass(1);
    EXPECT_FALSE(IsShown());

    const Ref<ArrowHelperIcon> icon = Place().HelperIcon();
    Place().Owner().Destroy();
    city.Pass(0.1);
    EXPECT_FALSE(icon);
}
