#include "engine/render/gpu/ShaderCollection.h"

#include "engine/assets/Assets.h"
#include "engine/platform/Window.h"
#include "engine/render/gpu/Shader.h"

REGISTER_ASSET(ShaderCollection);

void ShaderCollection::WarmUp() const {
    if (!Window::IsOpen() || !Gpu::IsReady()) return;
    for (const std::string& name : _shaders) Shader::Find(name);
}
