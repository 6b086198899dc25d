/*
 * Carries a feature through its life: CreateDataAndDebug builds the handler of its record,
 * DoEnable loads the record and then calls the feature's own Enable, and DoDisable undoes this.
 * The order matters, because DoEnable and AddDebugPanel use what CreateDataAndDebug has made.
 */
#include "game/features/Feature.h"

#include "core/services/BreadcrumbsLogger.h"
#include "debug/FeatureDebug.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"

Feature::Feature() = default;
// Defined here because deleting the debug object needs its full type, which the header only
// declares.
Feature::~Feature() = default;

bool Feature::IsRightLevel() const {
    // The cap itself counts: with a cap of 20, level 20 is enough and 19 is not.
    return _playerDataSystem->PlayerData()->PlayerProgressionData().CurrentLevel() >= _levelCap;
}

void Feature::CreateDataHandler() {
    _persistentDataHandler =
        std::make_unique<::PersistentDataHandler>(*_persistenceDataSystem, [this] { return CreateData(); });
}

void Feature::CreateDataAndDebug() {
    CreateDataHandler();
    _featureDebug = CreateDebug();
}

void Feature::DoEnable(int levelCap) {
    BreadcrumbsLogger::Log("[Features] DoEnable - Enabling feature " + TypeNameOf(*this));
    _levelCap = levelCap;
    _isEnabled = true;
    Disposables.Clear();
    try {
        // The record is loaded first, so that Enable can already read it.
        _persistentDataHandler->InitAndLoad();
        Enable();
    } catch (...) {
        // A failed start is rolled back and thrown on, so that the caller doesn't count the
        // feature as enabled.
        _isEnabled = false;
        Disposables.Clear();
        throw;
    }
}

void Feature::DoDisable() {
    BreadcrumbsLogger::Log("[Features] DoDisable - Disabling feature " + TypeNameOf(*this));
    // Cleared first, so the feature already reads as off while Disable runs.
    _isEnabled = false;
    Disable();
    Disposables.Clear();
}

void Feature::AddDebugPanel() { DebugPanels::DebugOptionsPanel::AddOptionContainer(_featureDebug->GetDebugPanel()); }

std::unique_ptr<DebugPanels::FeatureDebug> Feature::CreateDebug() {
    return std::make_unique<DebugPanels::FeatureDebug>(*this);
}

Routine Feature::GiveRewardWhenLevelUp() { co_await NextFrame(); }

void Feature::ResetDataPrebuild() {
    _available.Set(false);
    CreateDataHandler();
    _persistentDataHandler->InitAndLoad();
    _persistentDataHandler->ResetData();
    // The handler served only for this reset; CreateDataAndDebug must make a new one before the
    // next DoEnable.
    _persistentDataHandler.reset();
}
