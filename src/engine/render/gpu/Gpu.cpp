/*
 * Wakes the OpenGL ES context on first need and sets the blending, depth and clip that drawing
 * shares. Sleep ends a life of the context, after which Knows refuses the names made in it, and
 * their owners have to make them anew.
 */
#include "engine/render/gpu/Gpu.h"

#include "engine/base/Log.h"
#include "engine/platform/Window.h"

namespace {
constexpr GLenum kContextLost = 0x0507;
}

bool Gpu::IsReady() {
    if (_isAwake) return true;
    // A failure is remembered, so there is one attempt and one warning.
    if (_hasFailed) return false;
    _isAwake = Window::MakeContext();
    _hasFailed = !_isAwake;
    if (_hasFailed) Log::Warning("nothing here can draw with OpenGL ES 3: the game runs without pictures");
    return _isAwake;
}

void Gpu::CheckLost() {
    if (!_isAwake || glGetError() != kContextLost) return;
    Log::Warning("the device took the drawing context away: everything is drawn anew");
    Window::LoseContext();
}

void Gpu::Sleep() {
    if (!_isAwake) return;
    _isAwake = false;
    ++_life;
}

void Gpu::SetBlend(BlendMode mode) {
    if (mode == BlendMode::Opaque) {
        glDisable(GL_BLEND);
        return;
    }
    glEnable(GL_BLEND);
    // Premultiplied colours are added whole; at an alpha of 0.5, half of what lies behind remains.
    glBlendFunc(GL_ONE, mode == BlendMode::Additive ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
}

// From the nearest to the farthest: what Hide has put in front of everything, flat things, solid ones, layers, ground.
void Gpu::SetDepth(Depth depth) {
    constexpr float kFlat = 0.001f, kLayers = 0.9f, kGround = 0.9999f;
    const bool isWritten = depth == Depth::Solid || depth == Depth::SolidLayers;
    if (isWritten) _isDepthFree = false;
    glEnable(GL_DEPTH_TEST);
    glDepthMask(isWritten);
    // Equal limits press everything to one depth. Layers share the range of SolidLayers, because
    // the two have to be compared with each other.
    switch (depth) {
        case Depth::Solid: return glDepthRangef(2 * kFlat, kLayers);
        case Depth::Flat: return glDepthRangef(kFlat, kFlat);
        case Depth::Ground: return glDepthRangef(kGround, kGround);
        case Depth::SolidLayers:
        case Depth::Layers: return glDepthRangef(kLayers, kGround);
    }
}

void Gpu::ClearDepth(const Rect& pixels) {
    // glClear obeys the depth mask and the scissor, so both are set first. SetDepth also marks the
    // depth as written, so the flag can only be raised after the clearing.
    SetDepth(Depth::Solid);
    SetClip(&pixels);
    glClear(GL_DEPTH_BUFFER_BIT);
    _isDepthFree = true;
}

void Gpu::Hide(const Rect& pixels) {
    // A depth of 0 is nearer than any range used in SetDepth. The clear value stays set in the
    // context, so it is put back to 1 for ordinary clearing.
    glClearDepthf(0);
    ClearDepth(pixels);
    glClearDepthf(1);
}

void Gpu::SetClip(const Rect* pixels) {
    if (!pixels) {
        glDisable(GL_SCISSOR_TEST);
        return;
    }
    glEnable(GL_SCISSOR_TEST);
    const Rect whole = WholePixels(*pixels);
    glScissor(int(whole.x), int(whole.y), int(whole.width), int(whole.height));
}

Rect Gpu::WholePixels(const Rect& clip) {
    const float x = std::round(clip.x), y = std::round(clip.y);
    // Edges are rounded, not sizes, so neighbours meet without a gap: from 0.4 to 10.6 becomes 0
    // to 11, and the next one begins at 11.
    return {x, y, std::max(0.f, std::round(clip.Right()) - x), std::max(0.f, std::round(clip.Top()) - y)};
}

void Gpu::SetScreenTarget() {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    const Vec2Int size = Window::PixelSize();
    glViewport(0, 0, size.x, size.y);
}

int Gpu::MaxTextureSize() {
    int size = 4096;
    if (_isAwake) glGetIntegerv(GL_MAX_TEXTURE_SIZE, &size);
    return size;
}
