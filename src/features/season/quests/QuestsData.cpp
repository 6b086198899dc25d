#include "features/season/quests/QuestsData.h"

#include "core/time/GameTime.h"

QuestData& QuestsData::AddQuest(int id, const std::string& questID) {
    _quests.push_back(std::make_unique<QuestData>(id, questID));
    AddData(*_quests.back());
    SetDirty();
    return *_quests.back();
}

void QuestsData::OnQuestsStart(int expiracyTimeSecs) {
    SetExpiracyTime(GameTime::CurrentGameTimeTimestamp() + expiracyTimeSecs);
}

void QuestsData::SetExpiracyTime(std::int64_t time) { Change(_time, {.end = time}); }

void QuestsData::KeepWithin(int length) {
    if (_time.FollowClock(length)) SetDirty();
}

std::int64_t QuestsData::GetRemainingTime() const { return _time.end - GameTime::CurrentGameTimeTimestamp(); }
bool QuestsData::Expired() const { return GameTime::HasPassed(_time.end); }

void QuestsData::InternalReset() {
    ForgetAllData();
    SetExpiracyTime(-1);
    _claimedFinalReward = _expiredEventSent = false;
    _quests.clear();
}

void QuestsData::Loaded() {
    ForgetAllData();
    for (const auto& quest : _quests) AddData(*quest);
    JsonComposedPersistentData::Loaded();
}
