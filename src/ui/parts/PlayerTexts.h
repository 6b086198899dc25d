#pragma once
#include "core/util/ParameterLink.h"
#include "engine/scene/SceneObject.h"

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
