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

void QuestsData::SetExpiracyTime(std::int64_t time) {
    Change(_expiracyTime, time);
    Change(_setBack, 0);
}

void QuestsData::KeepWithin(int length) {
    std::int64_t start = _expiracyTime - length;
    if (GameTime::FollowClock(GameTime::CurrentGameTimeTimestamp(), start, _expiracyTime, _setBack)) SetDirty();
}

std::int64_t QuestsData::GetRemainingTime() const { return _expiracyTime - GameTime::CurrentGameTimeTimestamp(); }
bool QuestsData::Expired() const { return GameTime::HasPassed(_expiracyTime); }

void QuestsData::InternalReset() {
    ForgetAllData();
    _expiracyTime = -1;
    _setBack = 0;
    _claimedFinalReward = _expiredEventSent = false;
    _quests.clear();
}

void QuestsData::Loaded() {
    ForgetAllData();
    for (const auto& quest : _quests) AddData(*quest);
    JsonComposedPersistentData::Loaded();
}
