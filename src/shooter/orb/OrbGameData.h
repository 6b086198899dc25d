#pragma once
#include "engine/scene/DataAsset.h"
#include "shooter/orb/OrbDefinition.h"

// The orb of every level that hasn't its own.
class OrbGameData : public DataAsset {
public:
    const OrbDefinition& OrbDef() const { return _orbDef; }
    FIELDS(_orbDef)

private:
    OrbDefinition _orbDef;
};
