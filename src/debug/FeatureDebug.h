#pragma once

class Feature;

namespace DebugPanels {

// What testers can do with one feature.
class FeatureDebug {
public:
    explicit FeatureDebug(Feature& feature) : _feature(feature) {}
    virtual ~FeatureDebug() = default;

protected:
    Feature& _feature;
};

}  // namespace DebugPanels
