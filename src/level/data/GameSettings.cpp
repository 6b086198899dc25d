#include "level/data/GameSettings.h"

#include "core/services/BreadcrumbsLogger.h"
#include "economy/shop/ShopSettings.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsMaterial.h"
#include "level/data/GameData.h"
#include "level/data/progression/ProgressionSettings.h"
#include "pieces/body/PhysicsGameData.h"

REGISTER_ASSET(GameSettings);

const GameData& GameSettings::GameData() const {
    static const ::GameData defaults;
    return _gameData ? *_gameData : defaults;
}

ProgressionSettings& GameSettings::ProgressionSettings() const {
    static ::ProgressionSettings noLevels;
    return _progressionSettings ? *_progressionSettings : noLevels;
}

const ShopSettings& GameSettings::ShopSettings() const {
    static const ::ShopSettings withoutPrices;
    return _shopSettings ? *_shopSettings : withoutPrices;
}

void GameSettings::OnAllSystemsReady() {
    _debugSettings.Init();
    if (*BUILT_FROM) _debugSettings.GitCommandShortHash = BUILT_FROM;
    ProgressionSettings().CheckProgression();
    UpdatePhysics();
    BreadcrumbsLogger::SetCrashlyticsKey("Commit Hash", _debugSettings.GitCommandShortHash);
}

void GameSettings::UpdatePhysics() const {
    const PhysicsGameData& physics = GameData().PhysicsData();
    Physics::SetGravity(physics.Gravity());
    Physics::SetSleepThreshold(physics.sleepThreshold);
    Physics::SetSolverIterations(physics.defaultSolverIterations);
    if (!_piecePhysicMaterial) return;
    _piecePhysicMaterial->SetFriction(physics.dynamicFriction);
    _piecePhysicMaterial->SetBounciness(physics.bounciness);
}

void GameSettings::OnDataChanged() {
    UpdatePhysics();
    if (OnDataChangedCallback) OnDataChangedCallback();
}
