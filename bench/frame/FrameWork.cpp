#include "FrameWork.h"

#include <GLES3/gl3.h>
#include <dlfcn.h>

#include "engine/platform/Window.h"
#include "engine/render/Graphics.h"
#include "engine/render/Painter.h"
#include "engine/render/Renderer.h"
#include "engine/render/gpu/Gpu.h"
#include "engine/render/surfaces/RenderTexture.h"

// Every draw call of this program comes by here on its way to the driver.
static int callsSeen = 0;

template <class... Arguments>
static void CountAndPassOn(const char* name, Arguments... arguments) {
    ++callsSeen;
    if (!FrameWork::isDrawn) return;
    reinterpret_cast<void (*)(Arguments...)>(dlsym(RTLD_NEXT, name))(arguments...);
}

extern "C" {
void glDrawArrays(GLenum mode, GLint first, GLsizei count) { CountAndPassOn("glDrawArrays", mode, first, count); }
void glDrawElements(GLenum mode, GLsizei count, GLenum type, const void* indices) {
    CountAndPassOn("glDrawElements", mode, count, type, indices);
}
void glDrawArraysInstanced(GLenum mode, GLint first, GLsizei count, GLsizei instances) {
    CountAndPassOn("glDrawArraysInstanced", mode, first, count, instances);
}
void glDrawElementsInstanced(GLenum mode, GLsizei count, GLenum type, const void* indices, GLsizei instances) {
    CountAndPassOn("glDrawElementsInstanced", mode, count, type, indices, instances);
}
}

namespace {
// While the frame is drawn, the stencil counts what lands on each pixel. Here the counts become colours, bit by bit.
double MeanOfStencil(RenderTexture& picture) {
    picture.Bind();
    Gpu::SetDepth(Gpu::Depth::Solid);
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
    const Vec2 size = picture.Size();
    Graphics::Begin(View::Flat(size));
    for (int bit = 1; bit < 256; bit *= 2) {
        glStencilFunc(GL_EQUAL, bit, unsigned(bit));
        const float light = float(bit) / 255;
        Painter::Draw(Mat4(1),
                      Painter::Picture{.rect = {0, 0, size.x, size.y}, .color = {light, light, light}, .glow = 1});
        Painter::Flush();
    }
    Graphics::End();
    double sum = 0;
    const Image counts = picture.Pixels();
    for (std::size_t i = 0; i < counts.pixels.size(); i += 4) sum += counts.pixels[i];
    return sum / (double(size.x) * size.y);
}
}  // namespace

FrameWork FrameWork::Count() {
    RenderTexture picture(Window::PixelSize());
    if (!picture.Bind()) throw std::runtime_error("nothing here can draw");
    glDisable(GL_SCISSOR_TEST);
    glClearStencil(0);
    glClear(GL_STENCIL_BUFFER_BIT);
    glEnable(GL_STENCIL_TEST);
    glStencilFunc(GL_ALWAYS, 0, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);  // what lies behind something nearer costs next to nothing

    callsSeen = 0;
    Graphics::SetScreen(&picture);
    Renderer::DrawFrame();
    Graphics::SetScreen(nullptr);
    FrameWork work{callsSeen};
    work.drawsPerPixel = MeanOfStencil(picture);
    glDisable(GL_STENCIL_TEST);
    return work;
}
