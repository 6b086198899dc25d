#pragma once
#include "engine/assets/LoadHandle.h"
#include "game/features/Feature.h"

class BonusFruitLevelsData;
class BuildingDefinition;
class CityController;
class GameplayStateVariable;
class LevelDefinition;
class LevelWonScreen;
class RemoteSettingsSystem;
class ScreenFactorySystem;
struct GoalDefinition;
namespace Tamber::Data::Remote::Config::Model {
class RCM_BonusFruitLevels;
}

// Levels full of fruit, one after the other. The fruit market in the city offers the next one every few hours. They are
// played beside the player's own levels, whose place they never touch, and each that is won pays coins.
class BonusFruitLevelsFeature : public Feature {
public:
    using RCM_BonusFruitLevels = Tamber::Data::Remote::Config::Model::RCM_BonusFruitLevels;
    static constexpr const char* BONUS_LEVEL_WIN_SCREEN_DELEGATE_ID = "BonusLevelWinScreen";

    bool IsDebugModeOn = false;  // then nobody waits for long

    void Enable() override;
    void Disable() override;
    void Update() override;
    std::shared_ptr<JsonComposedPersistentData> CreateData() const override;
    std::unique_ptr<DebugPanels::FeatureDebug> CreateDebug() override;

    BonusFruitLevelsData& Data() const;
    const RCM_BonusFruitLevels& Settings() const { return *_settings; }
    const BuildingDefinition* FruitBuildingDefinition() const { return _fruitBuildingDefinition.Get(); }

    // --- when, in seconds
    std::int64_t Cooldown() const;         // from the start of one level until the next is ready
    std::int64_t CurrentCooldown() const;  // what is left of that; below 0 once it is ready
    bool IsBonusLevelReady() const;
    std::int64_t RefreshCooldown() const;  // between two videos that end the wait
    bool CanCooldownBeRefreshed() const;
    void StartCooldown();
    void ResetCooldown();

    // --- the level
    void SetBonusLevelIndex(int index);                             // counts on from the first after the last
    std::shared_ptr<LevelDefinition> GetCurrentBonusLevel() const;  // none, with the reason in the log, if it is broken
    void SetBonusLevelsActive(bool active);                         // the next level to be played is one of them
    bool ReSkinEnabled() const { return IsEnabled() && _reskinEnabled; }  // so the game shows fruit

    // --- its end
    LevelWonScreen* BonusLevelWinScreen(const std::vector<GoalDefinition>& goals, int levelNumber, int starsCount,
                                        const std::function<void(bool)>& closeCallback);
    void AddBonusLevelRewards();  // they are paid in the city, also if the game is killed before
    void OnCityLoaded(CityController& city);

    FIELDS_OF(Feature, _fruitLevels, _fruitBuildingDefinition, _remoteSettingsSystem, _screenFactorySystem,
              _gameplayState)

private:
    void LeaveBonusLevel();

    std::vector<AssetReference<DataAsset>> _fruitLevels;  // their files, in order
    Link<BuildingDefinition> _fruitBuildingDefinition;    // the market
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<ScreenFactorySystem> _screenFactorySystem;
    Link<GameplayStateVariable> _gameplayState;

    const RCM_BonusFruitLevels* _settings = nullptr;
    bool _reskinEnabled = false;
    int _currentBonusLevelIndex = 0;
};
