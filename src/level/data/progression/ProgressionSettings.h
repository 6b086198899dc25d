#pragma once
#include "engine/streams/Subject.h"
#include "engine/tasks/Task.h"
#include "level/data/progression/LevelsProgressionData.h"

class RemoteSettingsSystem;

// Which levels are played: those that came with the game, or another pack that the publisher's tuning names.
class ProgressionSettings : public DataAsset {
public:
    const LevelsProgressionData& Progression() const;
    Subject<>& OnProgressionUpdated() { return _onProgressionUpdated; }  // by another pack

    // The levels that introduce the orb or a booster, as far as the remote settings are there.
    std::vector<int> TutorialLevels() const;

    // Looks for another pack, now and when the tuning service has started.
    void CheckProgression();
    Task<> UpdateProgression(std::function<void()> onDone = {});

    FIELDS(_progressionData, blockProgressionLoading, _remoteSettings)

protected:
    void OnDisable() override { _initFinished.End(); }

    Link<LevelsProgressionData> _progressionData;  // those that came with the game

private:
    void RemoteConfigManagerOnOnInitFinishedEvent();

    bool blockProgressionLoading = false;
    Link<LevelsProgressionData> _loadedProgression;  // none while there is no other pack
    std::string currentLoadedProgressionUrl;
    Link<RemoteSettingsSystem> _remoteSettings;
    Subject<> _onProgressionUpdated;
    Subscription _initFinished;
};
