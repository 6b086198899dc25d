#pragma once
#include <string_view>
#include <vector>

#include "core/services/AssetSystem.h"

class MusicBank;
class PlayerDataSystem;
class SettingsData;
class SoundBank;

// Where the player is: only the sounds and the music of that place wait in memory.
enum class BankTypes { Journey, Level };

struct SoundBanks {
    SoundBank* Bank;
    BankTypes BankType;
};
struct MusicBanks {
    MusicBank* Bank;
    BankTypes BankType;
};

// All sounds and music, by name; silent when the player wants it so.
class SoundsSystem : public AssetSystem {
public:
    static SoundsSystem* Instance() { return _instance; }

    static void Play(std::string_view soundName);
    static void PlayLooped(std::string_view soundName);
    static void StopLooped(std::string_view soundName);
    static void PlayMusic(std::string_view player);
    static void PauseMusic(std::string_view player);
    static void StopMusic(std::string_view player);
    static void PauseMusic(bool pause);  // of where the player is
    static void ToggleSounds();
    static void RegisterBank(BankTypes type);

    void OnAllSystemsReady() override;
    void OnGameDestroy() override;

    FIELDS(_playerDataSystem)

private:
    static bool IsOn();
    void PauseCurrentMusic(bool pause) const;

    static constexpr std::string_view kJourney = "Journey", kLevel = "Level";  // in the names of the banks
    static inline SoundsSystem* _instance = nullptr;                           // from the moment that all is ready

    Link<PlayerDataSystem> _playerDataSystem;
    SettingsData* _settingsData = nullptr;
    std::vector<SoundBanks> _soundBankAndTypes;
    std::vector<MusicBanks> _musicBankAndTypes;
    BankTypes _currentBankType = BankTypes::Journey;
};
