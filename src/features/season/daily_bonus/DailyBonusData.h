#pragma once
#include "core/persistence/JsonComposedPersistentData.h"
#include "economy/rewards/RewardDefinition.h"

// What one day gives, and where it stands to the player's day.
struct DailyBonusDayNRewards {
    enum class DailyStates { Previous, Current, Next };

    std::vector<RewardDefinition> rewardsDefinitions;
    int _day = 0;
    DailyStates _dailyState = DailyStates::Previous;

    FIELDS(rewardsDefinitions, _day, _dailyState)
};
ENUM_NAMES(DailyBonusDayNRewards::DailyStates, Previous, Current, Next)

// How far one player has come with the daily bonus.
class DailyBonusData : public JsonComposedPersistentData {
public:
    static constexpr int kPreviousRewards = 10, kMaxDay = 9999;

    DailyBonusData() : JsonComposedPersistentData("daily_bonus_data") { AddData(_partialData); }

    bool IsNew() const { return _partialData.IsNew(); }  // nothing was ever collected
    const Reactive<int>& CurrentLoginDay() const { return _partialData._currentLoginDay; }  // the next to be collected
    const Reactive<bool>& DailyBonusCollected() const { return _partialData._dailyBonusCollected; }
    void ResetDailyBonusCollected() { _partialData.SetCollected(false); }
    std::int64_t NextTimeAvailableTimeStamp() const { return _partialData._nextTimeAvailableTimeStamp; }
    void SetNextTimeAvailabilityTimeStamp(std::int64_t time) { _partialData.SetNextTime(time); }  // local clock
    std::int64_t SecondsToNextTime() const;  // the same wherever the player has gone since
    int RewardListIndex() const { return _partialData._rewardListIndex; }
    void SetRewardListIndex(int index) { _partialData.SetRewardListIndex(index); }

    // --- what was collected, the latest last
    const std::vector<DailyBonusDayNRewards>& PreviousRewards() const { return _partialData._previousRewards; }
    void AddDailyDay(DailyBonusDayNRewards entry);     // and the next day comes
    void AddRewardToDay(DailyBonusDayNRewards entry);  // instead of the latest one
    void ResetAfterMaxDay();

    // --- for testers
    void ReadyToBeOpened();
    void ResetToDay1() { _partialData.Reset(); }
    void Pass1Day() { PassHours(24); }
    void PassHours(int hours) { PassMinutes(hours * 60); }
    void PassMinutes(int minutes) { _partialData.SetNextTime(NextTimeAvailableTimeStamp() - minutes * 60); }
    void SetDay(int day) { _partialData.SetDay(day); }

    FIELDS_OF(JsonComposedPersistentData, _partialData)

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    struct DailyBonusPartialData : PersistentBaseData {
        bool IsNew() const { return _currentLoginDay.Get() == 1 && _nextTimeAvailableTimeStamp == 0; }
        void SetDay(int day) { Change(_currentLoginDay, day); }
        void SetCollected(bool isCollected) { Change(_dailyBonusCollected, isCollected); }
        void SetNextTime(std::int64_t time);
        void SetRewardListIndex(int index) { Change(_rewardListIndex, index); }
        void InternalReset() override;

        Reactive<int> _currentLoginDay{1};
        Reactive<bool> _dailyBonusCollected{true};
        std::int64_t _nextTimeAvailableTimeStamp = 0;
        int _nextTimeZone = 0;  // seconds by which the local clock was ahead when that was set
        int _rewardListIndex = 0;
        std::vector<DailyBonusDayNRewards> _previousRewards;
        FIELDS(_currentLoginDay, _dailyBonusCollected, _nextTimeAvailableTimeStamp, _nextTimeZone, _rewardListIndex,
               _previousRewards)
    };
    DailyBonusPartialData _partialData;
};
