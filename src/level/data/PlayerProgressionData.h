#pragma once
#include <vector>

#include "core/persistence/PersistentBaseData.h"
#include "level/data/LevelInfo.h"

// How far the player has come: the number of the level that is theirs to play next.
class PlayerProgressionData : public PersistentBaseData {
public:
    int CurrentLevel() const { return _currentLevel.Get(); }
    void SetCurrentLevel(int level) { Change(_currentLevel, level); }
    const Reactive<int>& CurrentLevelReactive() const { return _currentLevel; }

    // The level to be played next, and the one before it.
    LevelInfo PlayLevelInfo() const { return {CurrentLevel()}; }
    LevelInfo PreviousLevelInfo() const { return {std::max(CurrentLevel() - 1, 1)}; }

    void InternalReset() override { SetCurrentLevel(1); }

    FIELDS(_currentLevel, _lastPlayedLevels)

private:
    Reactive<int> _currentLevel{1};
    std::vector<int> _lastPlayedLevels;  // that a level picked by chance avoids, oldest first
};
