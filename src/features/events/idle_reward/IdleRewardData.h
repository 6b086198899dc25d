#pragma once
#include "core/persistence/JsonComposedPersistentData.h"

// When the player last took the town hall's coins, and last skipped the wait for them.
class IdleRewardData : public JsonComposedPersistentData {
public:
    IdleRewardData() : JsonComposedPersistentData("idle_reward_data") { AddData(_partialData); }

    bool IsFTUXDone() const { return _partialData._isFTUXDone; }  // he has taken them once
    bool HasTutorialStarted() const { return _partialData._hasTutorialStarted; }
    std::int64_t LastUseDate() const { return _partialData._lastUseDate; }  // 0: they are ready
    std::int64_t LastRefreshTimerDate() const { return _partialData._lastRefreshTimerDate; }

    void StartCooldown();
    void ResetCooldown();  // by a video
    void SetFTUXDone(bool isDone) { _partialData.SetFTUXDone(isDone); }
    void SetTutorialStarted() { _partialData.SetTutorialStarted(); }
    void SetTutorialCompletedAfterFBLogin();

    // What happened later than now happened now: a clock that was ahead lets nobody wait the longer for it.
    void ForgetFuture();

    FIELDS_OF(JsonComposedPersistentData, _partialData)

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    struct IdleRewardPartialData : PersistentBaseData {
        void SetFTUXDone(bool isDone) { Change(_isFTUXDone, isDone); }
        void SetTutorialStarted() { Change(_hasTutorialStarted, true); }
        void SetLastUseDate(std::int64_t time) { Change(_lastUseDate, time); }
        void SetLastRefreshTimerDate(std::int64_t time) { Change(_lastRefreshTimerDate, time); }
        void InternalReset() override;

        bool _isFTUXDone = false, _hasTutorialStarted = false;
        std::int64_t _lastUseDate = 0, _lastRefreshTimerDate = 0;
        int _currentLevelIndex = 0;  // of older versions
        FIELDS(_isFTUXDone, _hasTutorialStarted, _lastUseDate, _lastRefreshTimerDate, _currentLevelIndex)
    };
    IdleRewardPartialData _partialData;
};
