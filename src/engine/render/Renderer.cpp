/*
 * Draws the live cameras one after another, either straight into the window or into a
 * RenderTexture. DrawFrame takes the detour only when the wanted sample count differs from the
 * window's, then blits the canvas to the screen; Capture always takes it and reads the pixels
 * back. Both ways end in DrawCameras.
 */
#include "engine/render/Renderer.h"

#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/physics/SmoothMotion.h"
#include "engine/platform/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Painter.h"
#include "engine/render/gpu/Shader.h"
#include "engine/render/surfaces/RenderTexture.h"

namespace {
constexpr int kSamples = 4;
std::optional<int> wantedSamples;       // in place of the usual ones
std::unique_ptr<RenderTexture> canvas;  // for a window that was opened with others

void DrawCameras() {
    const SmoothMotion smooth;
    static std::vector<Camera*> cameras;  // a copy: an effect may switch one off
    static std::vector<Rect> hidden;
    cameras = Camera::All();
    // Those that are off or whose owner is gone leave before the loop, so they hide nothing of the
    // others.
    std::erase_if(cameras, [](const Camera* camera) { return !camera->IsLive() || camera->Owner().IsGone(); });
    for (std::size_t i = 0; i < cameras.size(); ++i) {
        hidden.clear();
        for (std::size_t later = i + 1; later < cameras.size(); ++later) cameras[later]->AddHidden(*cameras[i], hidden);
        // Asked again, since the Render of an earlier camera may have switched this one off.
        if (cameras[i]->IsLive() && cameras[i]->IsSeen(hidden)) Guard("camera", [&] { cameras[i]->Render(hidden); });
    }
}

bool DrawInto(RenderTexture& picture) {
    if (!picture.Bind()) return false;
    // glClear obeys the scissor test: a clip left on would keep old pixels outside it.
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    Graphics::SetScreen(&picture);
    DrawCameras();
    Graphics::SetScreen(nullptr);
    picture.Resolve();
    return true;
}
}  // namespace

int Renderer::Samples() { return wantedSamples.value_or(Window::IsOpen() ? Window::Samples() : kSamples); }
void Renderer::SetSamples(int samples) {
    wantedSamples = samples;
    // DrawFrame compares just the size of the canvas, so one with the old sample count has to go
    // here.
    canvas = nullptr;
}

void Renderer::DrawFrame() {
    if (!Window::IsOpen() || !Gpu::IsReady()) return;
    Gpu::CheckLost();
    if (Samples() == Window::Samples()) return DrawCameras();
    const Vec2Int size = Window::PixelSize();
    if (!canvas || canvas->Size() != size) canvas = std::make_unique<RenderTexture>(size, true, Samples());
    if (DrawInto(*canvas)) Graphics::Blit(*canvas, nullptr);
}

Image Renderer::Capture() {
    const Vec2Int size = Window::PixelSize();
    RenderTexture picture(size, true, wantedSamples.value_or(kSamples));
    if (!DrawInto(picture)) return Image::Blank(size.x, size.y);
    Image image = picture.Pixels();
    // Alpha is every fourth byte, from index 3; the image becomes opaque whatever the cameras left
    // there.
    for (std::size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;
    return image;
}

bool Renderer::Picture(const std::filesystem::path& file) { return Gpu::IsReady() && Capture().WritePng(file); }

void Renderer::Reset() {
    wantedSamples.reset();
    canvas = nullptr;
    Painter::Reset();
    Shader::Reset();
    Window::Close();
}
