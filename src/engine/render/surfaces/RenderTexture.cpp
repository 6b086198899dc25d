/*
 * Keeps a texture together with the framebuffers needed to draw into it. Nothing is made on the
 * graphics processor until Bind or Name asks for it, and it is made anew when Gpu::Knows no longer
 * accepts the old framebuffer. With several samples a pixel, drawing goes to a second framebuffer
 * and reaches the texture only in Resolve, so the order is Bind, draw, Resolve, and then Name or
 * Pixels.
 */
#include "engine/render/surfaces/RenderTexture.h"

#include "engine/render/gpu/Gpu.h"

// At least 1 x 1, since OpenGL refuses storage of size zero.
RenderTexture::RenderTexture(Vec2Int size, bool hasDepth, int samples)
    : Texture(glm::max(size, Vec2Int(1))), _hasDepth(hasDepth), _samples(samples) {}

RenderTexture::~RenderTexture() { Free(); }

// OpenGL ignores the name 0 when deleting, so parts that were never made need no test.
void RenderTexture::Free() {
    if (!Gpu::Knows(_frame, _life)) return;
    const unsigned frames[] = {_frame, _sampledFrame}, buffers[] = {_depth, _sampledColor};
    glDeleteFramebuffers(2, frames);
    glDeleteRenderbuffers(2, buffers);
    _frame = 0;
}

// Leaves its own framebuffer bound after building, but binds nothing when all is there already, so
// Bind and Name set the binding themselves.
bool RenderTexture::Make() {
    if (Gpu::Knows(_frame, _life)) return true;
    if (!Gpu::IsReady()) return false;
    _life = Gpu::Life();
    glGenTextures(1, &_name);
    glBindTexture(GL_TEXTURE_2D, _name);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, _size.x, _size.y);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);

    glGenFramebuffers(1, &_frame);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _name, 0);
    if (_samples > 0) {
        glGenFramebuffers(1, &_sampledFrame);
        glBindFramebuffer(GL_FRAMEBUFFER, _sampledFrame);
        glGenRenderbuffers(1, &_sampledColor);
        glBindRenderbuffer(GL_RENDERBUFFER, _sampledColor);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, _samples, GL_RGBA8, _size.x, _size.y);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, _sampledColor);
    }
    // The depth joins the framebuffer bound last, the one that is drawn into. Its samples must
    // match those of the colour; 0 gives plain storage.
    if (_hasDepth) {
        glGenRenderbuffers(1, &_depth);
        glBindRenderbuffer(GL_RENDERBUFFER, _depth);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, _samples, GL_DEPTH24_STENCIL8, _size.x, _size.y);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, _depth);
    }
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE) return true;
    Log::Error(fmt::format("can't draw into a texture of {} x {}", _size.x, _size.y));
    Free();
    return false;
}

unsigned RenderTexture::Name() {
    if (Gpu::Knows(_frame, _life)) return _name;
    if (!Gpu::IsReady()) return 0;
    // A name may be asked for in the middle of drawing into something else, so the binding that
    // Make changes is put back.
    int current = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &current);
    const bool isMade = Make();
    glBindFramebuffer(GL_FRAMEBUFFER, current);
    return isMade ? _name : 0;
}

bool RenderTexture::Bind() {
    if (!Make()) return false;
    glBindFramebuffer(GL_FRAMEBUFFER, _samples > 0 ? _sampledFrame : _frame);
    glViewport(0, 0, _size.x, _size.y);
    return true;
}

void RenderTexture::Resolve() {
    if (_samples == 0 || !Gpu::Knows(_frame, _life)) return;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _sampledFrame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, _frame);
    // The scissor would cut the copy as well. It stays off afterwards.
    glDisable(GL_SCISSOR_TEST);
    glBlitFramebuffer(0, 0, _size.x, _size.y, 0, 0, _size.x, _size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    // Back to the samples, so that drawing can go on.
    glBindFramebuffer(GL_FRAMEBUFFER, _sampledFrame);
}

// Reads the texture's own framebuffer and leaves it bound; with several samples call Resolve
// first. The image stays blank while nothing has been made.
Image RenderTexture::Pixels() {
    Image image = Image::Blank(_size.x, _size.y);
    if (!Gpu::Knows(_frame, _life)) return image;
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, _size.x, _size.y, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    image.Unpremultiply();
    return image;
}
