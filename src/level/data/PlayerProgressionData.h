#pragma once
#include <optional>
#include <span>
#include <vector>

#include "core/persistence/PersistentBaseData.h"
#include "level/data/LevelInfo.h"

class ProgressionSettings;

// How far the player has come: the number of the level that is theirs to play next. Past the last authored level each
// one is drawn by chance from those that they haven't played for long.
class PlayerProgressionData : public PersistentBaseData {
public:
    explicit PlayerProgressionData(ProgressionSettings& levelsProgressionSettings);

    int CurrentLevel() const { return _currentLevel.Get(); }
    void SetCurrentLevel(int level) { Change(_currentLevel, level); }
    const Reactive<int>& CurrentLevelReactive() const { return _currentLevel; }

    // The level to be played next, and the one before it.
    const LevelInfo& PlayLevelInfo();
    const LevelInfo& PreviousLevelInfo();
    int PreviousLevelNumber();  // as the player knows it: one that was drawn keeps the number that they have come to

    void SetLevel(int level);  // at most the one behind the last authored level
    void SetNextLevel() { SetLevel(CurrentLevel() + 1); }
    void UpdatePlayLevel();
    void UpdateRandomLevel();  // draws another one, if the level to play was drawn

    void InternalReset() override;
    void Loaded() override;

    FIELDS(_currentLevel, _lastPlayedLevels)

private:
    static constexpr int kWindow = 200;
    static constexpr int kHighestSaved = 1'000'000;  // more is a damaged file

    LevelInfo MakeLevelInfo(int level, LevelSource source) const;
    int AuthoredLevels() const;
    int DrawLevel();
    std::vector<int> FindLevelsOfSmallGame(std::span<const int> tutorials) const;

    Reactive<int> _currentLevel{1};
    std::vector<int> _lastPlayedLevels;  // that a level picked by chance avoids, oldest first
    ProgressionSettings& _levelsProgressionSettings;
    std::optional<LevelInfo> _playLevelInfo, _previousLevelInfo;
    Subscription _progressionUpdated;
};
