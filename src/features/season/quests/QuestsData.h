#pragma once
#include <memory>
#include <vector>

#include "core/persistence/JsonComposedPersistentData.h"
#include "core/time/GivenTime.h"

// One quest as it is saved. How far it has come stands with its challenge.
class QuestData : public Object, public PersistentBaseData {
public:
    QuestData() = default;
    QuestData(int challengeID, std::string questID) : _challengeID(challengeID), _questID(std::move(questID)) {}

    int ChallengeID() const { return _challengeID; }
    const std::string& QuestID() const { return _questID; }  // as the configuration names it
    bool Claimed() const { return _claimed; }
    void SetClaimed() { Change(_claimed, true); }

    void InternalReset() override {}

    FIELDS(_challengeID, _questID, _claimed)

private:
    int _challengeID = 0;
    std::string _questID;
    bool _claimed = false;
};

// The set of quests that a player was given, and when it ends.
class QuestsData : public JsonComposedPersistentData {
public:
    QuestsData() : JsonComposedPersistentData("quests_data") {}

    const std::vector<std::unique_ptr<QuestData>>& Quests() const { return _quests; }
    QuestData& AddQuest(int id, const std::string& questID);

    // --- its time, in seconds
    void OnQuestsStart(int expiracyTimeSecs);
    void SetExpiracyTime(std::int64_t time);
    void KeepWithin(int length);            // they last no longer because the clock was ahead
    std::int64_t GetRemainingTime() const;  // below 0 after its end
    bool Expired() const;

    // --- what waits behind all of them
    bool ClaimedFinalReward() const { return _claimedFinalReward; }
    void OnFinalRewardClaimed() { Change(_claimedFinalReward, true); }
    bool ExpiredEventSent() const { return _expiredEventSent; }  // it was missed, and that was told
    void OnExpiredEventSent() { Change(_expiredEventSent, true); }

    void InternalReset() override;
    void Loaded() override;

    FIELDS_OF(JsonComposedPersistentData, (_time.end, "_expiracyTime"), (_time.setBack, "_setBack"),
              _claimedFinalReward, _quests, _expiredEventSent)

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    GivenTime _time{.end = -1};
    bool _claimedFinalReward = false;
    std::vector<std::unique_ptr<QuestData>> _quests;
    bool _expiredEventSent = false;
};
