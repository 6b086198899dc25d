/*
 * Plays sounds and music by name through static calls that reach one instance. OnAllSystemsReady
 * sorts the banks by place, and RegisterBank then registers those of one place and deregisters the
 * others. Before the first and after OnGameDestroy the instance is null, and the static calls that
 * play, pause or register do nothing.
 */
#include "presentation/audio/SoundsSystem.h"

#include "engine/audio/Audio.h"
#include "engine/audio/Music.h"
#include "game/player/PlayerDataSystem.h"
#include "ui/SettingsData.h"

REGISTER_ASSET(SoundsSystem);

// --- banks
void SoundsSystem::OnAllSystemsReady() {
    _settingsData = &_playerDataSystem->PlayerData()->SettingsData();
    // A bank that belongs to neither place stays as it is.
    const auto classify = [](const auto& banks, auto& classified) {
        // Cleared first, so that a second run doesn't list the banks twice.
        classified.clear();
        for (auto* bank : banks) {
            // Journey is tested first, so a name that holds both words counts as Journey.
            const std::string_view name = bank->AssetName();
            if (name.find(kJourney) != name.npos)
                classified.push_back({bank, BankTypes::Journey});
            else if (name.find(kLevel) != name.npos)
                classified.push_back({bank, BankTypes::Level});
        }
    };
    classify(Audio::Banks(), _soundBankAndTypes);
    classify(Music::Banks(), _musicBankAndTypes);
    // Set last, because IsOn reads _settingsData through the instance without testing it for null.
    _instance = this;
}

void SoundsSystem::OnGameDestroy() {
    _soundBankAndTypes.clear();
    _musicBankAndTypes.clear();
    _settingsData = nullptr;
    _instance = nullptr;
}

void SoundsSystem::RegisterBank(BankTypes type) {
    if (!_instance) return;
    for (const auto& [bank, bankType] : _instance->_soundBankAndTypes)
        bankType == type ? Audio::Register(*bank) : Audio::Deregister(*bank);
    for (const auto& [bank, bankType] : _instance->_musicBankAndTypes)
        bankType == type ? Music::Register(*bank) : Music::Deregister(*bank);
    // PauseCurrentMusic finds its bank by this, so it must follow each change of place.
    _instance->_currentBankType = type;
}

// --- the player's switch
bool SoundsSystem::IsOn() { return _instance && _instance->_settingsData->SoundsActive(); }

void SoundsSystem::ToggleSounds() {
    if (!_instance) return;
    const bool isOn = !IsOn();
    _instance->_settingsData->SetSoundsActive(isOn);
    isOn ? Audio::ResumeAll() : Audio::PauseAll();
    // Called directly, because PauseMusic asks IsOn and would do nothing once the switch has been
    // turned off.
    _instance->PauseCurrentMusic(!isOn);
}

// --- sounds
void SoundsSystem::Play(std::string_view soundName) {
    if (IsOn()) Audio::Play(soundName);
}

void SoundsSystem::PlayLooped(std::string_view soundName) {
    SoundInstance* sound = IsOn() ? Audio::Instance(soundName) : nullptr;
    // Null stands for both cases, sounds switched off and no instance under this name.
    if (!sound) return;
    sound->SetLooped(true);
    sound->Play();
}

void SoundsSystem::StopLooped(std::string_view soundName) {
    SoundInstance* sound = IsOn() ? Audio::Instance(soundName) : nullptr;
    if (!sound || !sound->IsPlaying()) return;
    sound->SetLooped(false);
    sound->Stop();
}

// --- music
void SoundsSystem::PlayMusic(std::string_view player) {
    if (IsOn()) Music::Play(player);
}

void SoundsSystem::PauseMusic(std::string_view player) {
    if (IsOn()) Music::Pause(player, 1);
}

void SoundsSystem::StopMusic(std::string_view player) {
    if (IsOn()) Music::Stop(player);
}

void SoundsSystem::PauseMusic(bool pause) {
    if (IsOn()) _instance->PauseCurrentMusic(pause);
}

void SoundsSystem::PauseCurrentMusic(bool pause) const {
    // Takes the first bank of the current place; if there is none, nothing is paused or played.
    const auto current = std::ranges::find(_musicBankAndTypes, _currentBankType, &MusicBanks::BankType);
    if (current == _musicBankAndTypes.end()) return;
    for (const std::string& playlist : current->Bank->Playlists())
        pause ? Music::Pause(playlist) : Music::Play(playlist);
}
