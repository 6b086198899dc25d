#pragma once
#include <string>
#include <vector>

#include "engine/scene/DataAsset.h"

// Shaders that are made early, so that nothing stutters when what they draw comes into sight.
class ShaderCollection : public DataAsset {
public:
    void WarmUp() const;  // without a window nobody will see them

    FIELDS((_shaders, "shaders"))

private:
    std::vector<std::string> _shaders;
};
