/*
 * Creates the player's record through a persistence handler and pays the starting coins when the
 * player leaves level 1. Init has to run first: until then PlayerData() is null, and the later
 * steps use it directly. The subscription _seedingCoins decides whether the coins are still due,
 * and it is ended by the payment, by SkipSeedingCoins or by OnGameDestroy.
 */
#include "game/player/PlayerDataSystem.h"

#include "boosters/prelevel/PreLevelBoosterSettings.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/LivesDefinition.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "services/sdk/Tamberkit.h"
#include "tutorials/TutorialsData.h"

REGISTER_ASSET(PlayerDataSystem);

PlayerData* PlayerDataSystem::PlayerData() const {
    return _persistentDataHandler ? _persistentDataHandler->GetData<::PlayerData>() : nullptr;
}

void PlayerDataSystem::Init(OnSystemInit onSystemInit) {
    _persistentDataHandler.emplace(*_persistenceSystem, [this] { return CreateData(); });
    // Loading comes before OnInit, so the record is already in place when this system passes on
    // that it is initialised.
    _persistentDataHandler->InitAndLoad();
    OnInit(onSystemInit);
}

std::shared_ptr<PlayerData> PlayerDataSystem::CreateData() const {
    return std::make_shared<::PlayerData>(_settings->GameData().LivesDefinition().MaxLives(), _coinTransactions.Get(),
                                          _preLevelBoosterSettings.Get(), _settings->ProgressionSettings());
}

void PlayerDataSystem::OnAllSystemsReady() {
    const auto& level = PlayerData()->PlayerProgressionData().CurrentLevelReactive();
    // A player who is already past level 1 gets no subscription and so no starting coins.
    if (level.Get() != 1) return;
    _seedingCoins = level.OnPair([this](int previous, int current) {
        // A jump from 1 to 40 pays just like a step from 1 to 2, so progress brought from another
        // device needs SkipSeedingCoins before the level changes.
        if (previous == 1 && current > 1) GiveSeedingCoins();
    });
}

void PlayerDataSystem::GiveSeedingCoins() {
    // Ended before the coins are added, so a later return to level 1 in the same run can't pay
    // again.
    _seedingCoins.End();
    PlayerData()->CoinsData().AddCoins(Tamberkit::GetItemOrDefault<GeneralSettings>().SeedingCoins,
                                       {.location = TransactionLocation::Seeding,
                                        .placement = Tracking::TransactionPlacement::initial_seeding,
                                        .subPlacement = Tracking::TransactionSubPlacement::from_meta});
}

void PlayerDataSystem::OnGameDestroy() { _seedingCoins.End(); }

void PlayerDataSystem::DEBUG_RemoveTutorial(std::string_view id) {
    PlayerData()->TutorialsData().RemoveTutorial(id);
    PlayerData()->SaveToFile();
}
