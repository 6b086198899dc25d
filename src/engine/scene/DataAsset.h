#pragma once
#include "engine/scene/SceneObject.h"

// Something authored that isn't in any scene: settings, a system, a feature. There is one shared object for each, which
// lives for the whole run and may keep state.
class DataAsset : public Object {
public:
    const std::string& AssetName() const { return _assetName; }  // "PetsFeature"
    const std::string& AssetPath() const { return _assetPath; }  // "features/PetsFeature", as files refer to it
    void SetAssetPath(std::string path) {
        _assetName = path.substr(path.rfind('/') + 1);
        _assetPath = std::move(path);
    }

    FIELDS()

protected:
    friend class Assets;
    virtual void FreeMemory() {}    // of what is made again when it is needed
    virtual void ReadContents() {}  // for classes with a file form of their own: what may refer to other assets
    virtual void OnEnable() {}      // once it is read, before anyone has it
    virtual void OnDisable() {}     // at the end of the run

private:
    std::string _assetName, _assetPath;
};
