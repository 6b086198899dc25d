#pragma once
#include "city/buildings/pending/FrictionLessMetaData.h"
#include "game/features/Feature.h"

class CitySettings;
class FrictionLessMetaBuildButton;
class FrictionLessMetaUiController;
class RemoteSettingsSystem;

// Lets buildings wait that the player has won: a button on the main screen tells how many, and leads to placing them
// one after the other.
class FrictionLessMetaFeature : public Feature {
public:
    static constexpr int kToBeChosen = 0;  // in place of the id of a building

    FrictionLessMetaFeature();
    ~FrictionLessMetaFeature() override;

    void Enable() override;
    void Disable() override;
    std::shared_ptr<JsonComposedPersistentData> CreateData() const override;
    std::unique_ptr<DebugPanels::FeatureDebug> CreateDebug() override;

    FrictionLessMetaData& Data() const { return *PersistentDataHandler()->GetData<FrictionLessMetaData>(); }
    bool Enabled() const { return _active; }
    const std::vector<int>& BuildingsPending() const { return Data().BuildingsPending(); }
    int SpecialBuildingsPendingCount() const { return Data().SpecialBuildingsPendingCount(); }

    void AddPendingBuilding(int id);
    void RemovePendingBuilding();  // the oldest, once it stands
    void ClearPendingBuildings();
    bool IsSpecialBuildingById(int id) const;

    FIELDS_OF(Feature, _remoteSettingsSystem, _startBuildModeButtonTemplate, _citySettings)

private:
    void PublishCount() const;

    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<FrictionLessMetaBuildButton> _startBuildModeButtonTemplate;
    Link<CitySettings> _citySettings;
    std::unique_ptr<FrictionLessMetaUiController> _uiController;
    bool _active = false;
};
