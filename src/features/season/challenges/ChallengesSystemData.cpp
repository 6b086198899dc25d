#include "features/season/challenges/ChallengesSystemData.h"

ChallengeData::ChallengeData(std::string type, int id, int goal, std::string iconName, std::vector<int> extraParamInt,
                             std::vector<std::string> extraParamString)
    : _type(std::move(type)),
      _challengeID(id),
      _goal(goal),
      _extraParamInt(std::move(extraParamInt)),
      _extraParamString(std::move(extraParamString)),
      _iconName(std::move(iconName)) {}

void ChallengeData::InternalReset() {
    _type.clear();
    _challengeID = _progress = _goal = 0;
    _extraParamInt.clear();
    _extraParamString.clear();
    _iconName.clear();
}

ChallengeData& ChallengesSystemData::AddChallenge(const std::string& type, int goal, const std::string& iconName,
                                                  const std::vector<int>& extraParamInt,
                                                  const std::vector<std::string>& extraParamString) {
    const int id = _lastChallengeID;
    _lastChallengeID = id > ID_Limit ? 0 : id + 1;
    _challenges.push_back(std::make_unique<ChallengeData>(type, id, goal, iconName, extraParamInt, extraParamString));
    AddData(*_challenges.back());
    SetDirty();
    return *_challenges.back();
}

void ChallengesSystemData::RemoveChallenge(int id) {
    const auto found = std::ranges::find(_challenges, id, [](const auto& data) { return data->ChallengeID(); });
    if (found == _challenges.end()) return;
    RemoveData(**found);
    _challenges.erase(found);
    SetDirty();
}

void ChallengesSystemData::InternalReset() {
    ForgetAllData();
    _lastChallengeID = 0;
    _challenges.clear();
}

void ChallengesSystemData::Loaded() {
    ForgetAllData();
    for (const auto& data : _challenges) AddData(*data);
    JsonComposedPersistentData::Loaded();
}
