#include "driver/Driver.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Interface.h"

namespace {
void TakePicture(Driver&, const ScriptLine& line) {
    if (!Renderer::Picture(line.Rest(1))) throw ScriptError("there is no picture");
}

void ClickButton(Driver& driver, const ScriptLine& line) {
    const std::string refusal = Interface::Click(line.Rest(1));
    if (!refusal.empty()) throw ScriptError(refusal);
    driver.PassFrame();
    driver.PassFrame();
}

COMMAND("picture", "FILE", TakePicture);
COMMAND("click", "NAME", ClickButton);
}  // namespace
