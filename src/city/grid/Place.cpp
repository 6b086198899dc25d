#include "city/grid/Place.h"

#include "city/rewards/MapReward.h"

ICityEntity::~ICityEntity() {
    for (Place* place : std::exchange(_places, {})) place->Forget(*this);
}

Place::~Place() {
    for (ICityEntity* entity : objects) std::erase(entity->_places, this);
}

void Place::Add(ICityEntity& entity) {
    if (!building) building = dynamic_cast<IBuilding*>(&entity);
    if (!mapReward) mapReward = dynamic_cast<::MapReward*>(&entity);
    objects.push_back(&entity);
    entity._places.push_back(this);
}

void Place::Remove(const std::vector<ICityEntity*>& toRemove) {
    for (ICityEntity* entity : toRemove) {
        const auto found = std::ranges::find(objects, entity);
        if (found == objects.end()) continue;
        objects.erase(found);
        entity->_places.erase(std::ranges::find(entity->_places, this));
    }
    FindFirst();
}

void Place::DestroyAll() {
    const auto all = objects;
    for (ICityEntity* entity : all) entity->Destroy();
    Remove(all);
}

void Place::Forget(ICityEntity& entity) {
    std::erase(objects, &entity);
    FindFirst();
}

void Place::FindFirst() {
    building = nullptr;
    mapReward = nullptr;
    for (ICityEntity* entity : objects) {
        if (!building) building = dynamic_cast<IBuilding*>(entity);
        if (!mapReward) mapReward = dynamic_cast<::MapReward*>(entity);
    }
}
