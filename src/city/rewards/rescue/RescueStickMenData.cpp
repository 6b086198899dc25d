#include "city/rewards/rescue/RescueStickMenData.h"

#include "core/time/GameTime.h"

void RescueStickMenData::SetStickMenPosition(const Vec3Int& position) {
    Change(_stickMenPosition, position);
    Change(_hasStickMenPosition, true);
}

// --- finds

const PointOfInterestData* RescueStickMenData::Find(int index) const {
    const auto found = std::ranges::find(_pointOfInterestData, index, &::PointOfInterestData::_index);
    return found == _pointOfInterestData.end() ? nullptr : &*found;
}

void RescueStickMenData::AddPointOfInterest(const std::vector<RewardDefinition>& rewards, const std::string& chestType,
                                            const Vec3Int& position) {
    _pointOfInterestData.push_back({rewards, chestType, position, _pointOfInterestIndex});
    ++_pointOfInterestIndex;
    SetDirty();
}

void RescueStickMenData::ClaimPointOfInterest(int index) {
    if (std::erase_if(_pointOfInterestData, [index](const auto& find) { return find._index == index; })) SetDirty();
}

// --- slots

void RescueStickMenData::InitTimers(int maxRewardsAmount) {
    const auto count = std::size_t(std::max(maxRewardsAmount, 0));
    if (_expireRewardTimeStampSecs.size() != count) {
        _expireRewardTimeStampSecs.resize(count);
        SetDirty();
    }
    if (_timerIndex < 0 || _timerIndex >= int(count)) Change(_timerIndex, 0);
}

bool RescueStickMenData::Expired() const {
    if (_expireRewardTimeStampSecs.empty()) return false;
    const std::int64_t time = _expireRewardTimeStampSecs[std::size_t(_timerIndex)];
    return time < 1 || time <= GameTime::CurrentGameTimeTimestamp();
}

void RescueStickMenData::SetExpireTime(std::int64_t newTime) {
    if (_expireRewardTimeStampSecs.empty()) return;
    _expireRewardTimeStampSecs[std::size_t(_timerIndex)] = newTime;
    SetDirty();
    UpdateTimerIndex();
}

void RescueStickMenData::UpdateTimerIndex() {
    Change(_timerIndex, _timerIndex + 1 < int(_expireRewardTimeStampSecs.size()) ? _timerIndex + 1 : 0);
}

void RescueStickMenData::KeepOutOfFuture(int cooldown) {
    const std::int64_t latest = GameTime::CurrentGameTimeTimestamp() + cooldown;
    for (std::int64_t& time : _expireRewardTimeStampSecs)
        if (time > latest) Change(time, latest);
}

void RescueStickMenData::InternalReset() {
    _collected = _tutorialPresented = _hasStickMenPosition = false;
    _pointOfInterestIndex = _timerIndex = 0;
    _pointOfInterestData.clear();
    _expireRewardTimeStampSecs.clear();
}
