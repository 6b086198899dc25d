#include "debug/utilities/ScreenShotCapturer.h"
#include "driver/Driver.h"
#include "engine/input/Input.h"
#include "engine/physics/colliders/Collider.h"
#include "engine/render/Camera.h"
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"

// The script lines that see the screen.

namespace {
void ClickButton(Driver& driver, const ScriptLine& line) {
    const std::string refusal = Interface::Click(line.Rest(1));
    if (!refusal.empty()) throw ScriptError(refusal);
    driver.PassFrame();
    driver.PassFrame();
}

// Where it stands at this moment; whatever lies above takes the tap.
void TapThing(Driver& driver, const ScriptLine& line) {
    const Camera* camera = Camera::Main();
    for (Collider* thing : World::FindAll<Collider>()) {
        if (!camera || thing->Owner().Name() != line.Rest(1)) continue;
        Input::Press(0, Vec2(camera->WorldToScreenPoint(thing->WorldBounds().center)));
        Input::Release(0);
        driver.PassFrame();
        return driver.PassFrame();
    }
    throw ScriptError(fmt::format("there is no {}", line.Rest(1)));
}

void TakePicture(Driver&, const ScriptLine& line) {
    if (!ScreenShotCapturer::Capture(line.Rest(1))) throw ScriptError("there is no picture");
}

// Plays on a phone of another shape, whose notch may take so many points from its top.
void ChangeScreen(Driver& driver, const ScriptLine& line) {
    const Vec2 size(line.Number(1), line.Number(2));
    constexpr float kLeast = 16, kMost = 8192;
    if (glm::compMin(size) < kLeast || glm::compMax(size) > kMost) throw ScriptError("no phone has such a screen");
    Input::SetScreen(size, Input::Dpi());
    const float notch = line.Count() > 3 ? std::clamp(float(line.Number(3)) / size.y, 0.f, 0.5f) : 0;
    Interface::SetSafeArea({0, 0, 1, 1 - notch});
    driver.PassFrame();
}

COMMAND("click", "NAME", ClickButton);
COMMAND("tap", "NAME", TapThing);
COMMAND("picture", "FILE", TakePicture);
COMMAND("screen", "WIDTH HEIGHT [NOTCH]", ChangeScreen);
}  // namespace
