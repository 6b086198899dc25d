#pragma once
#include "core/util/ParameterLink.h"
#include "engine/scene/SceneObject.h"

class Picture;
namespace MBTweens {
class MBTweenAnimation;
}

// Lets every text name what the player has: {[PLAYER_COINS]} in a term stands for his coins.
class GlobalLocalizationVariableSetter : public Component {
public:
    static std::string GetValueForVariable(VariableId variableId);

    FIELDS(_parameterLinks)

protected:
    void OnEnable() override;

private:
    std::vector<ParameterLink> _parameterLinks;
};

// A star that is earned or not; it is heard and seen to fill.
class StarIcon : public Component {
public:
    void SetFull(bool full);

    FIELDS(_starFull, _starEmpry, showStarAnimation)

private:
    Link<Picture> _starFull, _starEmpry;
    Link<MBTweens::MBTweenAnimation> showStarAnimation;
    bool _isFull = false;
};
