#pragma once
#include <memory>
#include <string>
#include <vector>

#include "core/services/AssetSystem.h"

class JsonComposedPersistentData;
class Logger;

// Keeps what the player has reached: loads the saved records, and writes those that changed, soon after the change and
// when the game loses the focus or ends. What changed in one frame is on the disk together or not at all, so that no
// kill can keep a reward and forget that it was given.
class PersistenceDataSystem : public AssetSystem {
public:
    static constexpr std::string_view LoggerTag = "Persistence";
    static constexpr std::string_view CurrentDataVersion = "1.2";

    // From now on the root is kept up to date on the disk. One that was registered for the same file is saved and let
    // go.
    void AddAndLoadData(std::shared_ptr<JsonComposedPersistentData> data);
    void RemoveAndSaveData(JsonComposedPersistentData& data);

    // The registered root of that file name ("season_pass_data"), or none.
    std::shared_ptr<JsonComposedPersistentData> Find(std::string_view fileName) const;

    bool SaveToFiles();                          // what changed, and preferences with it; whether the disk has it now
    void SaveAtOnce() { _canSaveDatas = true; }  // from now on, though the game may still start
    void ResetData();

    void OnAllSystemsReady() override;
    void UpdateSystem() override;
    void _OnApplicationFocus(bool hasFocus) override;
    void OnGameDestroy() override;

    FIELDS(_logger, _firstSaveDealy)

private:
    void OnDirty(const JsonComposedPersistentData& data) const;
    void StartSaving(bool withPreferences = false);
    bool FinishSaving();
    bool IsSaving() const;
    bool IsStartOver();
    bool IsAnyUnreadable() const;

    Link<Logger> _logger;
    float _firstSaveDealy = 5;

    std::string _currentUserId;
    std::vector<std::shared_ptr<JsonComposedPersistentData>> _persistentDatas;
    double _systemsReadyTimestamp = 0, _nextTry = 0;
    bool _canSaveDatas = false;
};
