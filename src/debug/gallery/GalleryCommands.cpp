#include "debug/gallery/Gallery.h"
#include "driver/Driver.h"
#include "engine/assets/Template.h"
#include "engine/scene/World.h"

// How a script looks at everything that the game draws.

namespace {
void OpenGallery(Driver& driver, const ScriptLine&) {
    Gallery* gallery = World::FindFirst<Gallery>();
    const Template* sheet = gallery ? nullptr : Assets::Get<Template>("gallery/Gallery");
    if (sheet) gallery = sheet->Instantiate().GetComponent<Gallery>();
    if (!gallery) throw ScriptError("there is no gallery");
    gallery->Open();
    driver.PassFrame();
}

COMMAND("gallery", "", OpenGallery);
}  // namespace
