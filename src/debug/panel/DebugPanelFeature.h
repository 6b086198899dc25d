#pragma once
#include "debug/panel/OptionContainer.h"

class Feature;

namespace DebugPanels {

// The options of one feature. Those that have any begin with the switch of the feature itself.
class DebugPanelFeature : public OptionContainer {
public:
    explicit DebugPanelFeature(Feature& feature) : _feature(feature) {}

protected:
    void EnabledToggle();
    void SetEnable();  // on if it is off, and off if it is on

    Feature& _feature;
};

}  // namespace DebugPanels
