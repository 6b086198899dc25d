#pragma once
#include <memory>
#include <vector>

#include "core/persistence/JsonComposedPersistentData.h"

// How far one challenge has come, and what it counts.
class ChallengeData : public Object, public PersistentBaseData {
public:
    ChallengeData() = default;
    ChallengeData(std::string type, int id, int goal, std::string iconName, std::vector<int> extraParamInt,
                  std::vector<std::string> extraParamString);

    const std::string& Type() const { return _type; }  // "BeatLevels" is counted by the class BeatLevelsChallenge
    int ChallengeID() const { return _challengeID; }
    int Progress() const { return _progress; }  // may pass the goal
    void SetProgress(int progress) { Change(_progress, progress); }
    void IncrementProgress(int amount) { SetProgress(_progress + amount); }
    int Goal() const { return _goal; }
    const std::vector<int>& ExtraParamInt() const { return _extraParamInt; }
    const std::vector<std::string>& ExtraParamString() const { return _extraParamString; }
    const std::string& IconName() const { return _iconName; }

    void ForceComplete() { SetProgress(_goal); }
    bool IsChallengeComplete() const { return _progress >= _goal; }

    void InternalReset() override;

    FIELDS(_type, _challengeID, _progress, _goal, _extraParamInt, _extraParamString, _iconName)

private:
    std::string _type;
    int _challengeID = 0, _progress = 0, _goal = 0;
    std::vector<int> _extraParamInt;
    std::vector<std::string> _extraParamString;
    std::string _iconName;
};

// All challenges that the player was ever given, the oldest first.
class ChallengesSystemData : public JsonComposedPersistentData {
public:
    static constexpr int ID_Limit = 9999;  // one more is handed out before they begin anew

    ChallengesSystemData() : JsonComposedPersistentData("challenges_data") {}

    const std::vector<std::unique_ptr<ChallengeData>>& Challenges() const { return _challenges; }
    ChallengeData& AddChallenge(const std::string& type, int goal, const std::string& iconName,
                                const std::vector<int>& extraParamInt,
                                const std::vector<std::string>& extraParamString);
    void RemoveChallenge(int id);

    void InternalReset() override;
    void Loaded() override;

    FIELDS_OF(JsonComposedPersistentData, _lastChallengeID, _challenges)

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    int _lastChallengeID = 0;  // that the next one gets
    std::vector<std::unique_ptr<ChallengeData>> _challenges;
};
