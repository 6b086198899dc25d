/*
 * Puts the player's saved record together from separate parts, each created and owned here and
 * registered with the JSON base class, which then treats them as one. A new part has to be both
 * created in the constructor and given to AddData, or it stays out of loading, saving and full
 * resets. Resets are announced through subjects after the parts have changed.
 */
#include "game/player/PlayerData.h"

#include "boosters/BoosterInventory.h"
#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/LivesProgressionData.h"
#include "economy/currencies/RecievedLivesData.h"
#include "economy/shop/ShopData.h"
#include "engine/assets/Preferences.h"
#include "features/season/piggy_bank/PiggyBankData.h"
#include "game/player/Version1p1To1p2Fixer.h"
#include "level/data/LevelProgressionData.h"
#include "level/data/PlayerProgressionData.h"
#include "services/ads/AdsData.h"
#include "services/game_server/storage/ServerCopies.h"
#include "tutorials/TutorialsData.h"
#include "ui/SettingsData.h"

// The leading :: names the type, since accessors such as PlayerProgressionData() have the same
// name and would hide it within the class.
PlayerData::PlayerData(int initialLives, CoinTransactions* coinTransactions,
                       const PreLevelBoosterSettings* preLevelBoosters, ProgressionSettings& progressionSettings)
    : JsonComposedPersistentData("player_data"),
      _playerProgressionData(std::make_unique<::PlayerProgressionData>(progressionSettings)),
      _livesData(std::make_unique<LivesProgressionData>(initialLives)),
      _recievedLivesData(std::make_unique<::RecievedLivesData>()),
      _coinsData(std::make_unique<::CoinsData>(coinTransactions)),
      _boosterInventory(std::make_unique<::BoosterInventory>()),
      _preLevelBoostersInventory(std::make_unique<::PreLevelBoostersInventory>(preLevelBoosters)),
      _settingsData(std::make_unique<::SettingsData>()),
      _shopData(std::make_unique<::ShopData>()),
      _adsData(std::make_unique<::AdsData>()),
      _piggyBankData(std::make_unique<::PiggyBankData>()),
      _levelProgressionData(std::make_unique<::LevelProgressionData>()),
      _tutorialsData(std::make_unique<::TutorialsData>()),
      _serverCopies(std::make_unique<::ServerCopies>()) {
    // Registered during construction, so that it is in place before any saved record can be
    // loaded.
    _playerFixer.AddFixer(std::make_unique<Version1p1To1p2Fixer>());

    // Loading, saving and resetting follow this order: coins come before received lives.
    AddData(*_playerProgressionData);
    AddData(*_livesData);
    AddData(*_coinsData);
    AddData(*_recievedLivesData);
    AddData(*_boosterInventory);
    AddData(*_preLevelBoostersInventory);
    AddData(*_settingsData);
    AddData(*_shopData);
    AddData(*_adsData);
    AddData(*_piggyBankData);
    AddData(*_levelProgressionData);
    AddData(*_tutorialsData);
    // AddData gets references to parts that the unique pointers own, so a part must not be
    // replaced by a new object later; Reset changes it in place.
    AddData(*_serverCopies);
}

// Defined here, where the types of the parts are included, because a unique pointer needs the full
// type to delete its object.
PlayerData::~PlayerData() = default;

const FieldTable& PlayerData::SavedFields() { return FieldsOf(*this); }

Subject<PlayerData*>& PlayerData::OnResetData() {
    // One subject for all PlayerData objects, made at the first call. A listener can therefore
    // subscribe before any player data exists, and learns from the pointer which one was reset.
    static Subject<PlayerData*> subject;
    return subject;
}

void PlayerData::InternalReset() {
    // The parts are reset first, so listeners to both signals find the new values.
    JsonComposedPersistentData::InternalReset();
    OnResetData().Emit(this);
    _stateUpdatedFromServer.Emit(true);
}

// Resets a chosen set of parts one by one. Received lives, both booster inventories, the settings
// and the level progression are not reset here, and OnResetData isn't emitted, so its listeners
// hear nothing of this.
void PlayerData::ResetProgressOnly() {
    // Clears all preferences and not just those of the player's progress; the city's save, which
    // LoadDataSystem reads from there, goes too.
    Preferences::DeleteAll();
    _playerProgressionData->Reset();
    _coinsData->Reset();
    _livesData->Reset();
    _shopData->Reset();
    _adsData->Reset();
    _piggyBankData->Reset();
    _tutorialsData->Reset();
    _serverCopies->Reset();
    // Sent last, when all of the parts above have been reset.
    _stateUpdatedFromServer.Emit(true);
}
