#pragma once
#include <string_view>
#include <vector>

#include "boosters/BoosterTypes.h"
#include "core/services/System.h"

class RemoteSettingsSystem;
enum class ERewardType;

namespace Boosters {

class BoosterData;

// The boosters that there are, and those that the bar of a level offers. Names and prices come from the products that
// sell them.
class BoosterSystemDefinition : public DataAsset {
public:
    const std::vector<BoosterTypes>& GetAvailableBoostersList() const { return _availableBoosters; }  // as in the bar
    const std::vector<Link<BoosterData>>& GetBoostersDefinitionsList() const { return _boosterDefinitions; }
    BoosterData* GetBoosterDefinitions(BoosterTypes type) const;  // none for a kind without one
    int GetBoosterBarUnlockLevel() const { return _boosterBarUnlockLevel; }
    void SyncWithRemote();

    FIELDS(_remoteSystem, _boosterDefinitions, _availableBoosters, _boosterBarUnlockLevel)

protected:
    void OnEnable() override;
    void OnDisable() override { _remoteUpdated.End(); }

private:
    Link<RemoteSettingsSystem> _remoteSystem;
    std::vector<Link<BoosterData>> _boosterDefinitions;
    std::vector<BoosterTypes> _availableBoosters;
    int _boosterBarUnlockLevel = 1;
    Subscription _remoteUpdated;
};

// What the game knows of each kind of booster.
class BoostersSystem : public Corvex::System {
public:
    const std::vector<BoosterTypes>& GetAvailableBoosters() const { return _definition->GetAvailableBoostersList(); }
    BoosterData* GetBoosterOfType(BoosterTypes type) const { return _definition->GetBoosterDefinitions(type); }
    int GetBoosterBarUnlockedLevel() const { return _definition->GetBoosterBarUnlockLevel(); }

    // None, INVALID and "booster_unknown" for what isn't one.
    static ERewardType GetRewardType(BoosterTypes type);
    static BoosterTypes GetBoosterType(ERewardType reward);
    static std::string_view GetTrackingName(BoosterTypes type);
    static std::string_view GetTestersName(BoosterTypes type);

    FIELDS(_definition)

private:
    Link<BoosterSystemDefinition> _definition;
};

}  // namespace Boosters
