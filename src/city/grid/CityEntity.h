#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"

class BuildingDefinition;
class BuildingVisuals;
class Place;

// Whatever stands on cells of the city: buildings, trees, clouds, rewards. Freed, it is gone from them.
class ICityEntity {
public:
    ICityEntity() = default;
    ICityEntity(const ICityEntity&) = delete;
    ICityEntity& operator=(const ICityEntity&) = delete;
    virtual ~ICityEntity();

    virtual void Destroy() = 0;
    virtual void SetActive(bool active) = 0;
    virtual bool isActive() const = 0;

private:
    friend class Place;
    std::vector<Place*> _places;  // each as often as it stands there
};

class IBuilding : public ICityEntity {
public:
    virtual const BuildingDefinition& Definition() const = 0;
    virtual Vec3 Position() const = 0;                       // the middle of its rectangle
    virtual ::BuildingVisuals* BuildingVisuals() const = 0;  // none while it is out of sight
};
