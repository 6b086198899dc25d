#pragma once
#include <functional>

#include "core/services/AssetSystem.h"
#include "debug/GameDebugSettings.h"

class GameData;
class PhysicsMaterial;
class ProgressionSettings;
class ShopSettings;

// The settings of the whole game, in one place. What is authored about physics it hands to the engine.
class GameSettings : public AssetSystem {
public:
    // What they are tuned by; an asset that isn't there is as good as its defaults.
    const ::GameData& GameData() const;
    ::ProgressionSettings& ProgressionSettings() const;
    const ::ShopSettings& ShopSettings() const;
    GameDebugSettings& DebugSettings() { return _debugSettings; }
    // The seconds that the start waits for the tuning.
    float ConfingWaitingTimeout() const { return _confingWaitingTimeout; }

    void OnAllSystemsReady() override;
    void OnDataChanged();  // by whoever tunes the running game

    std::function<void()> OnDataChangedCallback;

    FIELDS(_debugSettings, _piecePhysicMaterial, _gameData, _progressionSettings, _shopSettings, _confingWaitingTimeout)

private:
    void UpdatePhysics() const;

    GameDebugSettings _debugSettings;
    Link<PhysicsMaterial> _piecePhysicMaterial;
    Link<::GameData> _gameData;
    Link<::ProgressionSettings> _progressionSettings;
    Link<::ShopSettings> _shopSettings;
    float _confingWaitingTimeout = 3;
};
