#pragma once
#include <memory>

#include "core/persistence/PersistentDataHandler.h"
#include "engine/tasks/Routine.h"

class PlayerDataSystem;
namespace DebugPanels {
class FeatureDebug;
}

// Something that lives beside the levels and can be switched on and off from outside: a daily bonus, quests, duels.
// While it is on it has its own saved record and hears of what happens in the game.
class Feature : public DataAsset {
public:
    Feature();
    ~Feature() override;

    const Reactive<bool>& IsAvailable() const { return _available; }  // whether it has something to offer now
    bool IsEnabled() const { return _isEnabled; }
    int LevelCap() const { return _levelCap; }
    bool IsRightLevel() const;  // the player has come far enough; the feature itself asks before it offers anything
    ::PersistentDataHandler* PersistentDataHandler() const { return _persistentDataHandler.get(); }
    bool DebugCreated() const { return _featureDebug != nullptr; }

    // --- what the registry does with it
    void CreateDataAndDebug();
    void DoEnable(int levelCap);
    void DoDisable();
    void AddDebugPanel();

    // --- what each feature says and does
    virtual void Enable() = 0;
    virtual void Disable() = 0;
    virtual std::shared_ptr<JsonComposedPersistentData> CreateData() const { return nullptr; }
    virtual std::unique_ptr<DebugPanels::FeatureDebug> CreateDebug();
    virtual bool CanGiveRewardWhenLevelUp() const { return false; }
    virtual Routine GiveRewardWhenLevelUp();
    virtual void Update() {}
    virtual void _OnApplicationQuit() {}
    virtual void _OnApplicationFocus(bool hasFocus) {}
    virtual void ResetDataPrebuild();

    FIELDS(_persistenceDataSystem, _playerDataSystem)

protected:
    Link<PersistenceDataSystem> _persistenceDataSystem;
    Link<PlayerDataSystem> _playerDataSystem;
    Subscriptions Disposables;  // end when it is disabled
    Reactive<bool> _available;

private:
    void CreateDataHandler();

    std::unique_ptr<::PersistentDataHandler> _persistentDataHandler;
    std::unique_ptr<DebugPanels::FeatureDebug> _featureDebug;
    bool _isEnabled = false;
    int _levelCap = 0;
};
