#pragma once
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/tasks/Task.h"

// Looks that are made ready behind the loading screen, so that nothing stutters when they first come into sight.
class ShaderCollection : public DataAsset {
public:
    Task<> WarmUp() const;  // one in a frame; without a window nobody will see them

    FIELDS((_materials, "materials"), (_picture, "picture"))

private:
    std::vector<Link<Material>> _materials;
    Link<Texture> _picture;  // that they are tried with
};
