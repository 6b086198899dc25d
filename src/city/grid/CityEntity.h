#pragma once
#include "engine/scene/SceneObject.h"

class BuildingDefinition;
class BuildingVisuals;

// Whatever stands on cells of the city: buildings, trees, clouds, rewards.
class ICityEntity {
public:
    virtual ~ICityEntity() = default;

    virtual void Destroy() = 0;
    virtual void SetActive(bool active) = 0;
    virtual bool isActive() const = 0;
};

class IBuilding : public ICityEntity {
public:
    virtual const BuildingDefinition& Definition() const = 0;
    virtual Vec3 Position() const = 0;                       // the middle of its rectangle
    virtual ::BuildingVisuals* BuildingVisuals() const = 0;  // none while it is out of sight
};
