#include "engine/render/gpu/ShaderCollection.h"

#include "engine/assets/Assets.h"
#include "engine/platform/Window.h"
#include "engine/render/Graphics.h"
#include "engine/render/Painter.h"
#include "engine/render/gpu/Gpu.h"

REGISTER_ASSET(ShaderCollection);

namespace {
// Drivers finish a shader only when something is drawn with it: here something without size.
template <class Draw>
void DrawUnseen(Draw draw) {
    if (!Gpu::IsReady()) return;
    Graphics::SetTarget(nullptr);
    Graphics::Begin(View::Flat(Graphics::ScreenSize()));
    draw();
    Graphics::End();
}
}  // namespace

Task<> ShaderCollection::WarmUp() const {
    if (!Window::IsOpen() || !_picture) co_return;
    DrawUnseen([this] { Painter::WarmUp(*_picture); });
    PropertyBlock properties;
    properties.SetTexture("_MainTex", _picture.Get());
    const std::unique_ptr<Mesh> shape = Mesh::Sphere(3);  // squares may be drawn with the pictures
    for (const Link<Material>& material : _materials) {
        co_await NextFrame();
        if (material) DrawUnseen([&] { Graphics::Draw(*shape, Mat4(0), *material, &properties); });
    }
}
