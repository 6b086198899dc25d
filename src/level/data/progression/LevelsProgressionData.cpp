/*
 * Finds levels by their number in the whole game and loads their definition, name or label.
 * LevelsProgressionData walks its episodes to turn the number into one that counts within an
 * episode, then hands the request to that LevelsEpisodeData, which looks up the file.
 */
#include "level/data/progression/LevelsProgressionData.h"

#include "level/data/format/LevelDefinition.h"

REGISTER_ASSET(LevelsProgressionData);

// --- one episode

const LevelPathDefintion& LevelsEpisodeData::GetLevel(int number) const {
    // Static, because the method returns a reference that must outlive the call.
    static const LevelPathDefintion kNone;
    if (_episodeLevels.empty()) return kNone;
    // With 10 levels, number 0 gives index 0 and number 12 gives index 9.
    return _episodeLevels[std::clamp(number - 1, 0, int(_episodeLevels.size()) - 1)];
}

std::shared_ptr<LevelDefinition> LevelsEpisodeData::LoadLevelDefinitionFromJsonByNumber(int number) const {
    return LevelDefinition::Deserialize(Assets::ReadText(GetLevel(number).levelRef.name), GetLevelNameByNumber(number));
}

LevelLabelingType LevelsEpisodeData::LoadLevelTypeByNumber(int number) const {
    return GetLevel(number).LevelLabelingType;
}

std::string LevelsEpisodeData::GetLevelNameByNumber(int number) const {
    const std::string& file = GetLevel(number).levelRef.name;
    // Without a slash rfind gives npos, and adding 1 wraps to 0, which keeps the whole name.
    return file.substr(file.rfind('/') + 1);
}

// --- all of them

int LevelsProgressionData::GetAmountOfLevelsInProgression() const {
    int amount = 0;
    for (const LevelsEpisodeData& episode : _episodes) amount += int(episode.EpisodeLevels().size());
    return amount;
}

const LevelsEpisodeData* LevelsProgressionData::GetEpisodeThatContains(int& number) const {
    for (const LevelsEpisodeData& episode : _episodes) {
        const int amount = int(episode.EpisodeLevels().size());
        // With episodes of 10 and 15 levels, 12 becomes 2 in the second. 27 becomes 17, then 2,
        // and the result is null, so number means nothing then.
        if (amount >= number) return &episode;
        number -= amount;
    }
    return nullptr;
}

const LevelsEpisodeData* LevelsProgressionData::GetEpisodeDataByLevel(int number) const {
    const LevelsEpisodeData* episode = GetEpisodeThatContains(number);
    return episode || _episodes.empty() ? episode : &_episodes.back();
}

std::shared_ptr<LevelDefinition> LevelsProgressionData::LoadLevelDefByNumber(int number) const {
    // Changes this method's own copy of number, which from here on counts within the episode.
    const LevelsEpisodeData* episode = GetEpisodeThatContains(number);
    return episode ? episode->LoadLevelDefinitionFromJsonByNumber(number) : nullptr;
}

std::string LevelsProgressionData::GetLevelNameByNumber(int number) const {
    const LevelsEpisodeData* episode = GetEpisodeThatContains(number);
    return episode ? episode->GetLevelNameByNumber(number) : "";
}

LevelLabelingType LevelsProgressionData::LoadLevelLabelingTypeByNumber(int number) const {
    const LevelsEpisodeData* episode = GetEpisodeThatContains(number);
    return episode ? episode->LoadLevelTypeByNumber(number) : LevelLabelingType::Normal;
}
