#pragma once
#include "debug/FeatureDebug.h"

class CitySettings;
class FrictionLessMetaFeature;

namespace DebugPanels {

// Lets testers win buildings that wait to be placed.
class FrictionLessMetaDebug : public FeatureDebug {
public:
    FrictionLessMetaDebug(FrictionLessMetaFeature& feature, const CitySettings& citySettings);
    std::shared_ptr<const OptionContainer> GetDebugPanel() const override;

    void AddPendingBuilding(int id) const;  // a special one with its own screen
    void ClearPendingBuildings() const;

private:
    void PublishCount() const;

    FrictionLessMetaFeature& _frictionLessMetaFeature;
    const CitySettings& _citySettings;
};

}  // namespace DebugPanels
