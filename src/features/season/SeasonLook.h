#pragma once
#include "core/util/EngineSerializedDictionary.h"
#include "engine/assets/Template.h"

// A part of a screen that every season has in its own style: the scenery behind it, or an emblem.
class SeasonLook : public Component {
public:
    FIELDS(_looks, _otherwise)

protected:
    void Awake() override;

private:
    EngineSerializedDictionary<std::string, Link<Template>> _looks;  // by the season's id
    Link<Template> _otherwise;                                       // for one that has none
};
