#pragma once
#include "core/services/IService.h"
#include "engine/assets/Assets.h"

// A system that is a data asset: authored settings and run-time state in one object that no scene owns.
class AssetSystem : public Corvex::SystemOf<DataAsset> {
public:
    std::string DisplayText() const override { return AssetName() + " (" + TypeNameOf(*this) + ")"; }
};
