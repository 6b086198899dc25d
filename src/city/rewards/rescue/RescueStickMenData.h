#pragma once
#include "core/persistence/JsonComposedPersistentData.h"
#include "economy/rewards/RewardDefinition.h"

// A find that lies in the city and waits to be reached.
struct PointOfInterestData {
    std::vector<RewardDefinition> _rewards;
    std::string _chestType;  // as the configuration names it; empty: the rewards lie there as they are
    Vec3Int _position{0};    // its lowest corner
    int _index = 0;          // counted from the first one ever placed
    bool _claimed = false;

    FIELDS(_rewards, _chestType, _position, _index, _claimed)
};

// What the player knows of the people to be rescued, and of the finds that follow. Each find that he takes starts the
// clock of one slot; when that has run out, the next one may be placed.
class RescueStickMenData : public JsonComposedPersistentData {
public:
    RescueStickMenData() : JsonComposedPersistentData("rescue_stick_men_feature") {}

    bool Collected() const { return _collected; }  // rescued, or there is no room for them any more
    void SetCollected(bool collected) { Change(_collected, collected); }
    bool IsTutorialPresented() const { return _tutorialPresented; }
    void SetTutorialPresented(bool presented) { Change(_tutorialPresented, presented); }
    bool HasStickMenPosition() const { return _hasStickMenPosition; }
    const Vec3Int& StickMenPosition() const { return _stickMenPosition; }
    void SetStickMenPosition(const Vec3Int& position);

    // --- finds
    int PointOfInterestIndex() const { return _pointOfInterestIndex; }  // how many were ever placed
    const std::vector<::PointOfInterestData>& PointOfInterestData() const { return _pointOfInterestData; }
    const ::PointOfInterestData* Find(int index) const;  // none: it was claimed
    void AddPointOfInterest(const std::vector<RewardDefinition>& rewards, const std::string& chestType,
                            const Vec3Int& position);
    void ClaimPointOfInterest(int index);

    // --- slots
    void InitTimers(int maxRewardsAmount);
    bool Expired() const;  // the one in turn has run out
    void SetExpireTime(std::int64_t newTime);
    void UpdateTimerIndex();
    void KeepOutOfFuture(int cooldown);  // a clock that was ahead lets nobody wait for longer
    int TimerIndex() const { return _timerIndex; }
    const std::vector<std::int64_t>& ExpireRewardTimeStampSecs() const { return _expireRewardTimeStampSecs; }

    void InternalReset() override;

    FIELDS_OF(JsonComposedPersistentData, _collected, _tutorialPresented, _hasStickMenPosition, _stickMenPosition,
              _pointOfInterestIndex, _pointOfInterestData, _expireRewardTimeStampSecs, _timerIndex)

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    bool _collected = false, _tutorialPresented = false, _hasStickMenPosition = false;
    Vec3Int _stickMenPosition{0};
    int _pointOfInterestIndex = 0;
    std::vector<::PointOfInterestData> _pointOfInterestData;  // that weren't claimed
    std::vector<std::int64_t> _expireRewardTimeStampSecs;
    int _timerIndex = 0;
};
