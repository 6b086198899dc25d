#pragma once
#include <vector>

#include "economy/rewards/ERewardType.h"
#include "engine/scene/DataAsset.h"

class Picture;
class Sprite;
class Template;

// How one kind of reward looks, and what it is called.
class IconRewardData {
public:
    Sprite* Icon() const { return _icon.Get(); }
    ERewardType Type() const { return _type; }
    const std::string& Name() const { return _name; }  // a term
    bool IsInfinite() const;
    Template* MapReward3dObj() const { return _mapReward3dObj.Get(); }  // as it lies in the city

    FIELDS(_icon, _type, _name, _mapReward3dObj)

private:
    Link<Sprite> _icon;
    ERewardType _type = ERewardType::None;
    std::string _name;
    Link<Template> _mapReward3dObj;
};

// The looks of all rewards that the game hands out.
class IconRewardsData : public DataAsset {
public:
    const std::vector<IconRewardData>& IconRewards() const { return _iconRewards; }
    const IconRewardData* GetIconRewardByType(ERewardType type) const;  // the first one; none if there is none
    Sprite* GetIconByType(ERewardType type) const;

    // With the sign of what is endless for a while, where the picture has a child "Endless" for it.
    void ShowOn(Picture& picture, ERewardType type) const;

    FIELDS(_iconRewards)

private:
    std::vector<IconRewardData> _iconRewards;
};
