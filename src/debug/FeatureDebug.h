#pragma once
#include <memory>

class Feature;

namespace DebugPanels {

class OptionContainer;

// What testers can do with one feature.
class FeatureDebug {
public:
    explicit FeatureDebug(Feature& feature) : _feature(feature) {}
    virtual ~FeatureDebug() = default;

    virtual std::shared_ptr<const OptionContainer> GetDebugPanel() const;
    void ResetData();  // back to a new player's

protected:
    Feature& _feature;
};

}  // namespace DebugPanels
