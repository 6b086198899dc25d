#pragma once
#include "engine/data/Fields.h"

// The buildings that were won and wait for their place.
namespace FrictionlessMetaMessages {

struct BuildingCountUpdated {
    int count = 0;

    FIELDS(count)
};

}  // namespace FrictionlessMetaMessages
