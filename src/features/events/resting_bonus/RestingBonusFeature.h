/*
 * Declares the feature that owns the resting bonus: its saved data, its settings and the two
 * commands that present it. The system calls at the top decide when time is stamped or counted.
 * The commands come back through the public methods, asking HasRequiredLevel first and then
 * reading or changing the bank through Data.
 */
#pragma once
#include "features/events/resting_bonus/RestingBonusData.h"
#include "game/features/Feature.h"

class BonusFruitLevelsFeature;
class MainScreenCommandQueue;
class RemoteSettingsSystem;
class SimplifiedBezierPathProjectile;
namespace CommandQueue {
class GameplayCommandQueue;
}
namespace Tamber::Data::Remote::Config::Model {
class RCM_RestingBonus;
}

namespace RestingBonus {

class RestingBonusGameplayAnim;
class RestingBonusIndicator;
class ShowExtraMovesCommand;
class ShowRestingBonusPresentationPopupCommand;

// Who rests plays better: time away from the game earns extra moves. They are handed over in the city, and each level
// begins with them, with one less each time.
class RestingBonusFeature : public Feature {
public:
    void Enable() override;
    void Disable() override;
    std::shared_ptr<JsonComposedPersistentData> CreateData() const override;
    std::unique_ptr<DebugPanels::FeatureDebug> CreateDebug() override;
    // Only stamps the time; what the absence earns is worked out at the next start.
    void _OnApplicationQuit() override { UpdateLastActiveTime(); }
    void _OnApplicationFocus(bool hasFocus) override;

    // A reference to the data that the handler keeps, of the type that CreateData makes. Changes
    // through it go to the saved fields.
    RestingBonusData& Data() const { return *PersistentDataHandler()->GetData<RestingBonusData>(); }
    int ExtraMoves() const { return Data().ExtraMoves(); }
    // False as well while the feature is off or no player data is there.
    bool HasRequiredLevel() const;

    void ProcessFeature();  // earns what the time away has brought
    void GiveExtraMoves();  // hands it over

    const SimplifiedBezierPathProjectile& MovesIndicatorProjectileTemplate() const {
        return *_movesIndicatorProjectile;
    }
    const RestingBonusIndicator& IndicatorTemplate() const { return *_indicatorTemplate; }

    FIELDS_OF(Feature, _remoteSettingsSystem, _gameplayCommandQueue, _mainScreenCommandQueue, _indicatorTemplate,
              _gameplayIndicatorTemplate, _movesIndicatorProjectile, _bonusFruitLevelsFeature)

private:
    void CalculateMovesToGive();
    void UpdateLastActiveTime();

    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<CommandQueue::GameplayCommandQueue> _gameplayCommandQueue;
    Link<MainScreenCommandQueue> _mainScreenCommandQueue;
    Link<RestingBonusIndicator> _indicatorTemplate;
    Link<RestingBonusGameplayAnim> _gameplayIndicatorTemplate;
    Link<SimplifiedBezierPathProjectile> _movesIndicatorProjectile;
    // Handed to the command for the levels, which holds back the moves while the fruit skin is on.
    Link<BonusFruitLevelsFeature> _bonusFruitLevelsFeature;

    // Not owned. Null means switched off.
    const Tamber::Data::Remote::Config::Model::RCM_RestingBonus* _settings = nullptr;
    // Both commands are shared with their queues and kept here so that Disable can name the very
    // ones to remove.
    std::shared_ptr<ShowRestingBonusPresentationPopupCommand> _showWelcomePopupCommand;
    std::shared_ptr<ShowExtraMovesCommand> _showExtraMovesCommand;
};

}  // namespace RestingBonus
