#pragma once
#include "engine/scene/DataAsset.h"

// How large rocks are: the more often they can still fall apart, the larger.
class RockGameData : public DataAsset {
public:
    float RockSize(int health) const;

    FIELDS(_rockSizes)

private:
    std::vector<float> _rockSizes{1};  // from health 1 on
};
