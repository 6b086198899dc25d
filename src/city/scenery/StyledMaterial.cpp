#include "city/scenery/StyledMaterial.h"

#include "engine/assets/LoadHandle.h"

Task<Material*> LoadStyledMaterial(Material* original, std::string labelingType) {
    const std::string name = original->AssetPath() + "_" + labelingType;
    if (!Assets::Exists(name)) co_return original;
    Material* styled = co_await LoadHandle<Material>::Start(name).Wait();
    co_return styled ? styled : original;
}
