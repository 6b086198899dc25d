/*
 * Finds the seasonal variant of a material by adding the label to its asset path, and falls back
 * to the original if there is none or it fails to load.
 */
#include "city/scenery/StyledMaterial.h"

#include "engine/assets/LoadHandle.h"

Task<Material*> LoadStyledMaterial(Material* original, std::string labelingType) {
    const std::string name = original->AssetPath() + "_" + labelingType;
    if (!Assets::Exists(name)) co_return original;
    Material* styled = co_await LoadHandle<Material>::Start(name).Wait();
    co_return styled ? styled : original;
}

// All at once: each load takes a frame at least.
Task<std::vector<Material*>> LoadStyledMaterials(std::vector<Material*> originals, std::string labelingType) {
    std::vector<Task<Material*>> loads;
    for (Material* original : originals) loads.push_back(LoadStyledMaterial(original, labelingType));
    // Results are written back by index, so callers can rely on the order they passed in.
    for (std::size_t i = 0; i < loads.size(); ++i) originals[i] = co_await loads[i];
    co_return originals;
}
