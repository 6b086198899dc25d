#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/assets/Files.h"
#include "engine/assets/Template.h"
#include "engine/scene/World.h"
#include "tests/TemporaryFolder.h"

TEST(FpsCheckTest, TakesADecorationAwayWhileTheDeviceIsSlow) {
    const TemporaryFolder assets;
    Files::Replace(assets / "watch.json", R"({"name": "Watch", "components": [
        {"type": "FpsCheckEnabler", "_target": "Clouds", "_totalFrames": 20, "_discardedFramesLimit": 5}],
        "children": [{"name": "Clouds"}]})");
    Engine engine({.isHeadless = true, .assets = assets.path});
    SceneObject& clouds = *Assets::Get<Template>("watch")->Instantiate().Children().front();
    const auto pass = [&](double seconds, int framesPerSecond) {
        for (int i = 0; i < int(seconds * framesPerSecond); ++i) engine.Frame(1.0 / framesPerSecond);
        return clouds.IsActive();
    };
    EXPECT_TRUE(pass(0.5, 30)) << "too little is known yet";
    EXPECT_TRUE(pass(3, 50));
    EXPECT_FALSE(pass(3, 30));
    World::TellFocus(true);
    EXPECT_TRUE(pass(3, 30)) << "until the next start nobody looks again";
}
