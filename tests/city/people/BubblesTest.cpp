/*
 * Checks when characters show their emoji bubbles and where a bubble goes whose owner is behind
 * the camera. The first test runs a settled city and samples all characters over time; the second
 * needs only an overlay and a camera.
 */
#include "city/grid/CityCamera.h"
#include "city/people/Character.h"
#include "city/people/CharacterOverlay.h"
#include "city/people/EmojisController.h"
#include "engine/render/Camera.h"
#include "engine/ui/Interface.h"
#include "tests/city/SettledCity.h"

namespace {
int Shown() {
    int shown = 0;
    // Each flag adds 0 or 1, so the sum is the number of visible bubbles.
    for (const Character* character : World::FindAll<Character>()) shown += character->ShowEmoji;
    return shown;
}

void LookAtStranded(SettledCity& city) {
    const Vec3Int place = SettledCity::Rescue().Data().StickMenPosition();
    city.Controller().Camera().SetFocus(city.Board().GetCenter(place, {2, 0, 2}), CityCamera::kDefaultZoom, false);
}
}  // namespace

TEST(BubblesTest, OnlyThoseWhoAreStrandedCallOneAtATime) {
    SettledCity city([](CityState& state, RescueStickMenData&) { state.SetPeople(15); });
    city.Pass(5);
    EXPECT_EQ(Shown(), 0);  // they are out of sight, and the others have nothing to say

    LookAtStranded(city);
    int most = 0;
    // Six seconds in steps of 0.1, since bubbles come and go and a single look could miss them or
    // an overlap.
    for (int i = 0; i < 60; ++i) {
        city.Pass(0.1);
        most = std::max(most, Shown());
        for (const Character* character : World::FindAll<Character>())
            EXPECT_TRUE(character->CanShowEmoji || !character->ShowEmoji);
    }
    EXPECT_EQ(most, 1);  // more would cover each other

    city.Controller().IsOnTutorial.Set(true);
    city.Pass(0.1);
    EXPECT_EQ(Shown(), 0);
    city.Pass(5);
    EXPECT_EQ(Shown(), 0);
}

TEST(BubblesTest, WhatIsBehindTheCameraIsMirroredToTheBorder) {
    // Divides by the largest component: 0.8 becomes 1 and 0.5 / 0.8 gives 0.625. Where the largest
    // is 0, as in the next line, the vector stays as it is.
    EXPECT_EQ(UIOverlay::Vector3Maxamize({0.5f, 0.8f, 0}), Vec3(0.625f, 1, 0));
    EXPECT_EQ(UIOverlay::Vector3Maxamize({-2, -1, 0}), Vec3(-2, -1, 0));

    Engine engine({.isHeadless = true});
    auto& overlay = SceneObject::Create("overlay").AddComponent<UIOverlay>();
    auto& camera = SceneObject::Create("camera").AddComponent<Camera>();
    overlay.Setup(camera);
    // Seen from behind, (0.5, 0.2) is mirrored to (0.5, 0.8) and then stretched to the border,
    // which gives the 0.625 and 1 expected below.
    const Vec3 behind = camera.ViewportToWorldPoint({0.5f, 0.2f, -5});
    const Vec2 shown = Interface::WorldToScreen(overlay.ConvertToUIPosition(behind));
    EXPECT_NEAR(shown.x / camera.PixelSize().x, 0.625f, 0.01f);
    EXPECT_NEAR(shown.y / camera.PixelSize().y, 1, 0.01f);
}
