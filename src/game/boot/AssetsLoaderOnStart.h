#pragma once
#include "engine/assets/Template.h"

class ShaderCollection;

// Shows the loading bar when the program starts, and meanwhile makes what should be there early.
class AssetsLoaderOnStart : public Component {
public:
    FIELDS(_assetsToLoad, _shadersToPreload)

protected:
    void Start() override;

private:
    Task<> PreloadShaders();

    std::vector<AssetReference<Template>> _assetsToLoad;
    AssetReference<ShaderCollection> _shadersToPreload;
};
