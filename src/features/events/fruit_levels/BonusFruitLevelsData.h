#pragma once
#include "core/persistence/JsonComposedPersistentData.h"

// When the player had his last bonus level, and which one is next. All times are game time.
class BonusFruitLevelsData : public JsonComposedPersistentData {
public:
    BonusFruitLevelsData() : JsonComposedPersistentData("bonus_fruit_levels_data") {}

    std::int64_t LastUseDate() const { return _lastUseDate; }  // 0: one is ready
    void SetLastUseDate(std::int64_t date) { Change(_lastUseDate, date); }
    std::int64_t LastRefreshTimerDate() const { return _lastRefreshTimerDate; }  // when a video last ended the wait
    void SetLastRefreshTimerDate(std::int64_t date) { Change(_lastRefreshTimerDate, date); }
    int CurrentLevelIndex() const { return _currentLevelIndex; }
    void SetCurrentLevelIndex(int index) { Change(_currentLevelIndex, index); }
    bool IsRewardDue() const { return _isRewardDue; }  // one was won, and no city has been seen since
    void SetRewardDue(bool isDue) { Change(_isRewardDue, isDue); }

    void StartCooldown();
    void ResetCooldown();
    void KeepOutOfFuture();  // a clock that was ahead lets nobody wait for longer
    void SetNextLevel(int totalLevels);

    void InternalReset() override;

    FIELDS_OF(JsonComposedPersistentData, _lastUseDate, _lastRefreshTimerDate, _currentLevelIndex, _isRewardDue)

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    std::int64_t _lastUseDate = 0, _lastRefreshTimerDate = 0;
    int _currentLevelIndex = 0;
    bool _isRewardDue = false;
};
