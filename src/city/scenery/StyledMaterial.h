#pragma once
#include <string>
#include <vector>

#include "engine/render/Material.h"
#include "engine/tasks/Task.h"

// A material as the season wants it: "…/Grass_Autumn" for "…/Grass". The plain one where the season has none.
Task<Material*> LoadStyledMaterial(Material* original, std::string labelingType);
Task<std::vector<Material*>> LoadStyledMaterials(std::vector<Material*> originals, std::string labelingType);
