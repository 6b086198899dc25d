#include "economy/chests/IconChestsData.h"

#include "engine/assets/Template.h"
#include "engine/render/Sprite.h"

REGISTER_ASSET(IconChestsData);

const IconChestData* IconChestsData::GetChestByType(ChestType type) const {
    const auto found = std::ranges::find(_iconChests, type, &IconChestData::Type);
    return found == _iconChests.end() ? nullptr : &*found;
}

Sprite* IconChestsData::GetChestIconByType(ChestType type) const {
    const IconChestData* chest = GetChestByType(type);
    return chest ? chest->Icon() : nullptr;
}

Template* IconChestsData::GetChestObjByType(ChestType type) const {
    const IconChestData* chest = GetChestByType(type);
    return chest ? chest->ChestObj() : nullptr;
}
