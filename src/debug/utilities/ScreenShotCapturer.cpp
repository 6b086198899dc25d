#include "debug/utilities/ScreenShotCapturer.h"

#include "engine/render/Renderer.h"

// A folder that can't be made shows in the picture that can't be written.
bool ScreenShotCapturer::Capture(const std::filesystem::path& file) {
    std::error_code ignored;
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path(), ignored);
    return Renderer::Picture(file);
}
