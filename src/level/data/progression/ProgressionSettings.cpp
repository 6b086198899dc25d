/*
 * Chooses the progression to play and swaps in another pack when the tuning names one.
 * CheckProgression tries once, then subscribes to the end of the service's start, which triggers a
 * second try. Listeners hear of a swap through OnProgressionUpdated.
 */
#include "level/data/progression/ProgressionSettings.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Gameplay.h"
#include "services/sdk/Tamberkit.h"

REGISTER_ASSET(ProgressionSettings);

const LevelsProgressionData& ProgressionSettings::Progression() const {
    static const LevelsProgressionData kNoLevels;
    if (_loadedProgression) return *_loadedProgression;
    return _progressionData ? *_progressionData : kNoLevels;
}

std::vector<int> ProgressionSettings::TutorialLevels() const {
    if (!_remoteSettings || !_remoteSettings->IsReady()) return {};
    const auto* tutorials =
        _remoteSettings->GetConfigModel<Tamber::Data::Remote::Config::Model::RCM_GameplayTutorials>();
    if (!tutorials) return {};
    // The orb's level comes first, then boosters and preboosters; the list is neither sorted nor
    // freed of duplicates.
    std::vector<int> levels{tutorials->OrbUnlockLevel()};
    for (const auto* booster : tutorials->Boosters()) levels.push_back(booster->UnlockLevel());
    for (const auto* booster : tutorials->Preboosters()) levels.push_back(booster->UnlockLevel());
    return levels;
}

void ProgressionSettings::CheckProgression() {
    // Forgetting the path makes the next update load the pack again even if it is the current one.
    currentLoadedProgressionUrl.clear();
    if (blockProgressionLoading) return;
    UpdateProgression([this] {
        _initFinished = TamberlabManager::OnInitFinishedEvent([this] { RemoteConfigManagerOnOnInitFinishedEvent(); });
    });
}

void ProgressionSettings::RemoteConfigManagerOnOnInitFinishedEvent() {
    // Ends the subscription first, so that the event leads to one update only.
    _initFinished.End();
    UpdateProgression();
}

// The path comes from outside: it only ever finds what is in the catalogue of the game's own assets.
Task<> ProgressionSettings::UpdateProgression(std::function<void()> onDone) {
    const auto pack = Tamberkit::GetItem<LevelsPack>();
    if (pack && !pack->path.empty() && pack->path != currentLoadedProgressionUrl) {
        if (auto* loaded = co_await LoadHandle<LevelsProgressionData>::Start(pack->path).Wait()) {
            // Both are set before the event, so that listeners already get the new pack from
            // Progression(). A failed load leaves the old one in place.
            _loadedProgression = loaded;
            currentLoadedProgressionUrl = pack->path;
            _onProgressionUpdated.Emit();
        }
    }
    // Runs without a new pack too, since CheckProgression subscribes in it.
    if (onDone) onDone();
}
