#pragma once
#include <map>
#include <memory>
#include <vector>

#include "engine/scene/DataAsset.h"
#include "engine/streams/Subscription.h"

class ProductPackageDefinition;
class RemoteSettingsSystem;
struct GoalDefinition;
enum class PreLevelBoosterType;

// What a lost level was short of.
enum class ChanceType { Reach, Collect, Trophies, Grass, Many };
ENUM_NAMES(ChanceType, Reach, Collect, Trophies, Grass, Many)

// Which power-ups help where these goals are missing.
class GoalTypesPowerUpsChance : public DataAsset {
public:
    struct PowerUpsChance {
        PreLevelBoosterType Type{};
        int Chance = 0;  // in percent; those of a list make 100
        FIELDS(Type, Chance)
    };

    const std::vector<ChanceType>& GoalTypes() const { return _goalTypes; }
    bool MatchGoals(const std::vector<ChanceType>& missingGoals) const;  // in any order
    PreLevelBoosterType GetRandomPowerUpType(int number) const;          // of the first one, the second one, and so on

    FIELDS(_goalTypes, firstPowerUpList, multiplePowerUpsList)

private:
    std::vector<ChanceType> _goalTypes;
    std::vector<PowerUpsChance> firstPowerUpList, multiplePowerUpsList;
};

// What the player of a lost level is offered to go on: more with each time that he has paid for it.
class EgpSettings : public DataAsset {
public:
    using PowerUps = std::map<PreLevelBoosterType, int>;

    // The offer of that number, or the last one; none when there are no offers.
    std::shared_ptr<ProductPackageDefinition> GetPackageByEGP(int egpCount);
    PowerUps GetPowerUpsForCurrentGoals(int amount, const std::vector<GoalDefinition>& currentGoals) const;
    const GoalTypesPowerUpsChance& GetGoalChancesFromMissingGoals(const std::vector<GoalDefinition>& goals) const;
    static std::vector<ChanceType> GetMissingGoals(const std::vector<GoalDefinition>& goals);
    void SyncFromRemote();

    FIELDS(_goalsChances, _goalsChancesMany, _remoteSettingsSystem)

protected:
    void OnEnable() override;
    void OnDisable() override { _remoteUpdated.End(); }

private:
    static ChanceType GetMissingGoalType(const GoalDefinition& goal);

    std::vector<Link<GoalTypesPowerUpsChance>> _goalsChances;
    Link<GoalTypesPowerUpsChance> _goalsChancesMany;
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    std::vector<std::shared_ptr<ProductPackageDefinition>> _egpPackages;
    Subscription _remoteUpdated;
};
