#pragma once
#include <vector>

#include "economy/chests/ChestType.h"
#include "engine/scene/DataAsset.h"

class Sprite;
class Template;

// How one kind of chest looks.
class IconChestData {
public:
    Sprite* Icon() const { return _icon.Get(); }
    ChestType Type() const { return _type; }
    Template* ChestObj() const { return _chestObj.Get(); }              // the one that is opened
    Template* MapReward3dObj() const { return _mapReward3dObj.Get(); }  // as it lies in the city

    FIELDS(_icon, _type, _chestObj, _mapReward3dObj)

private:
    Link<Sprite> _icon;
    ChestType _type = ChestType::None;
    Link<Template> _chestObj, _mapReward3dObj;
};

// The looks of all chests. The first one of a kind counts, and there may be none.
class IconChestsData : public DataAsset {
public:
    const std::vector<IconChestData>& IconChests() const { return _iconChests; }
    const IconChestData* GetChestByType(ChestType type) const;
    Sprite* GetChestIconByType(ChestType type) const;
    Template* GetChestObjByType(ChestType type) const;

    FIELDS(_iconChests)

private:
    std::vector<IconChestData> _iconChests;
};
