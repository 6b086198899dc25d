/*
 * Holds the player's separate records in one persistent object and hands them out by reference.
 * The object owns each record through a unique_ptr, so a reference from an accessor must not
 * outlive it. The accessors are const but give mutable references, so a caller changes a record in
 * place. Those who keep a view of the data learn of a wholesale replacement from the two subjects,
 * one for each object and one shared by the class.
 */
#pragma once
#include <memory>

#include "core/persistence/DataFixer.h"
#include "core/persistence/JsonComposedPersistentData.h"

class AdsData;
class BoosterInventory;
class CoinTransactions;
class CoinsData;
class LevelProgressionData;
class LivesProgressionData;
class PiggyBankData;
class PlayerProgressionData;
class PreLevelBoosterSettings;
class PreLevelBoostersInventory;
class ProgressionSettings;
class RecievedLivesData;
class ServerCopies;
class SettingsData;
class ShopData;
class TutorialsData;

// Everything that the player has reached and owns, in one file. Each part of it is a record of the room that it belongs
// to.
class PlayerData : public JsonComposedPersistentData {
public:
    PlayerData(int initialLives, CoinTransactions* coinTransactions, const PreLevelBoosterSettings* preLevelBoosters,
               ProgressionSettings& progressionSettings);
    // Only declared here, because the records are incomplete types in this header and deleting
    // them through unique_ptr needs their full definitions.
    ~PlayerData() override;

    ::PlayerProgressionData& PlayerProgressionData() const { return *_playerProgressionData; }
    ::LivesProgressionData& LivesData() const { return *_livesData; }
    ::RecievedLivesData& RecievedLivesData() const { return *_recievedLivesData; }
    ::CoinsData& CoinsData() const { return *_coinsData; }
    ::BoosterInventory& BoosterInventory() const { return *_boosterInventory; }
    ::PreLevelBoostersInventory& PreLevelBoostersInventory() const { return *_preLevelBoostersInventory; }
    ::SettingsData& SettingsData() const { return *_settingsData; }
    ::ShopData& ShopData() const { return *_shopData; }
    ::AdsData& AdsData() const { return *_adsData; }
    ::PiggyBankData& PiggyBankData() const { return *_piggyBankData; }
    ::LevelProgressionData& LevelProgressionData() const { return *_levelProgressionData; }
    ::TutorialsData& TutorialsData() const { return *_tutorialsData; }
    ::ServerCopies& ServerCopies() const { return *_serverCopies; }

    // Values were replaced from outside: by the game server, or by a reset.
    Subject<bool>& StateUpdatedFromServer() { return _stateUpdatedFromServer; }
    // Touches no record itself. Whoever replaces values does that first and then calls this, so
    // that listeners read the new ones.
    void PlayerDataUpdatedFromServer() { _stateUpdatedFromServer.Emit(true); }

    // Static, so that a listener can subscribe without having a PlayerData at hand; the signal
    // carries a pointer to one.
    static Subject<PlayerData*>& OnResetData();
    void InternalReset() override;
    void ResetProgressOnly();  // keeps settings, boosters and the level in play; forgets every preference

    // Points to a member, so it stays valid as long as this object does and the receiver must not
    // delete it.
    const DataFixer* Fixer() const override { return &_playerFixer; }
    json::value Describe() { return SavedFields().Write(this, {.bareReactive = true}); }  // for scripts

    // A new record needs an entry here as well as a member below. These names are also top-level
    // keys in the template of Version1p1To1p2Fixer, so a renamed member has to be renamed there
    // too.
    FIELDS_OF(JsonComposedPersistentData, _playerProgressionData, _livesData, _recievedLivesData, _coinsData,
              _boosterInventory, _preLevelBoostersInventory, _settingsData, _shopData, _adsData, _piggyBankData,
              _levelProgressionData, _tutorialsData, _serverCopies)

protected:
    const FieldTable& SavedFields() override;

private:
    // The leading :: is needed where an accessor has the same name as its type, since the accessor
    // hides the type inside the class.
    std::unique_ptr<::PlayerProgressionData> _playerProgressionData;
    std::unique_ptr<LivesProgressionData> _livesData;
    std::unique_ptr<::RecievedLivesData> _recievedLivesData;
    std::unique_ptr<::CoinsData> _coinsData;
    std::unique_ptr<::BoosterInventory> _boosterInventory;
    std::unique_ptr<::PreLevelBoostersInventory> _preLevelBoostersInventory;
    std::unique_ptr<::SettingsData> _settingsData;
    std::unique_ptr<::ShopData> _shopData;
    std::unique_ptr<::AdsData> _adsData;
    std::unique_ptr<::PiggyBankData> _piggyBankData;
    std::unique_ptr<::LevelProgressionData> _levelProgressionData;
    std::unique_ptr<::TutorialsData> _tutorialsData;
    std::unique_ptr<::ServerCopies> _serverCopies;

    Subject<bool> _stateUpdatedFromServer;
    DataFixer _playerFixer;
};
