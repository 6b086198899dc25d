#include "level/data/GameSettings.h"

#include "core/services/BreadcrumbsLogger.h"
#include "debug/utilities/GitUtils.h"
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

namespace {
// A build that is packed carries it in its settings; others ask the checkout that they come from, once.
std::string CommitOfThisBuild(const std::string& packed) {
    static const std::string built = [&] {
        if (!DEBUG_BUILD || packed != GameDebugSettings().GitCommandShortHash) return packed;
        try {
            return GitUtils::RetrieveCurrentCommithash(GitUtils::HashLength::Short);
        } catch (const std::runtime_error&) {
            return packed;  // it has left its checkout
        }
    }();
    return built;
}
}  // namespace

void GameSettings::OnAllSystemsReady() {
    _debugSettings.Init();
    _debugSettings.GitCommandShortHash = CommitOfThisBuild(_debugSettings.GitCommandShortHash);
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
