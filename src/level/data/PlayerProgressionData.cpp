#include "level/data/PlayerProgressionData.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "level/data/progression/ProgressionSettings.h"

namespace {
bool Holds(std::span<const int> levels, int level) { return std::ranges::find(levels, level) != levels.end(); }
}  // namespace

PlayerProgressionData::PlayerProgressionData(ProgressionSettings& levelsProgressionSettings)
    : _levelsProgressionSettings(levelsProgressionSettings),
      _progressionUpdated(levelsProgressionSettings.OnProgressionUpdated().Subscribe([this] { UpdatePlayLevel(); })) {}

void PlayerProgressionData::InternalReset() {
    SetCurrentLevel(1);
    _playLevelInfo.reset();
    _previousLevelInfo.reset();
}

// The level is read, or drawn, when somebody asks for it: a start has other things to do.
void PlayerProgressionData::Loaded() {
    SetCurrentLevel(std::clamp(CurrentLevel(), 1, kHighestSaved));
    if (_playLevelInfo) _previousLevelInfo = std::exchange(_playLevelInfo, std::nullopt);
}

const LevelInfo& PlayerProgressionData::PlayLevelInfo() {
    if (!_playLevelInfo) UpdatePlayLevel();
    return *_playLevelInfo;
}

const LevelInfo& PlayerProgressionData::PreviousLevelInfo() {
    if (!_previousLevelInfo) {
        const int level = std::clamp(CurrentLevel() - 1, 1, AuthoredLevels() + 1);
        _previousLevelInfo = MakeLevelInfo(level, LevelSource::Progression);
    }
    return *_previousLevelInfo;
}

int PlayerProgressionData::PreviousLevelNumber() {
    return PreviousLevelInfo().source == LevelSource::Random ? CurrentLevel() : PreviousLevelInfo().level;
}

void PlayerProgressionData::SetLevel(int level) {
    SetCurrentLevel(std::clamp(level, 1, AuthoredLevels() + 1));
    UpdatePlayLevel();
}

void PlayerProgressionData::UpdatePlayLevel() {
    if (_playLevelInfo) _previousLevelInfo = std::exchange(_playLevelInfo, std::nullopt);
    if (CurrentLevel() <= AuthoredLevels())
        _playLevelInfo = MakeLevelInfo(CurrentLevel(), LevelSource::Progression);
    else
        _playLevelInfo = MakeLevelInfo(DrawLevel(), LevelSource::Random);
}

void PlayerProgressionData::UpdateRandomLevel() {
    if (_playLevelInfo && _playLevelInfo->source == LevelSource::Random) UpdatePlayLevel();
}

LevelInfo PlayerProgressionData::MakeLevelInfo(int level, LevelSource source) const {
    const LevelsProgressionData& progression = _levelsProgressionSettings.Progression();
    return {level, progression.LoadLevelDefByNumber(level), progression.LoadLevelLabelingTypeByNumber(level), source};
}

int PlayerProgressionData::AuthoredLevels() const {
    return _levelsProgressionSettings.Progression().GetAmountOfLevelsInProgression();
}

// Early levels and tutorials are no fun again.
int PlayerProgressionData::DrawLevel() {
    constexpr int kFirstWorthRepeating = 90;
    const int authored = AuthoredLevels();
    if (_lastPlayedLevels.empty())
        for (int level = authored - kWindow + 1; level <= authored; ++level) _lastPlayedLevels.push_back(level);

    const std::vector<int> tutorials = _levelsProgressionSettings.TutorialLevels();
    std::vector<int> candidates;
    for (int level = kFirstWorthRepeating; level < authored; ++level)
        if (!Holds(_lastPlayedLevels, level) && !Holds(tutorials, level)) candidates.push_back(level);
    if (candidates.empty()) candidates = FindLevelsOfSmallGame(tutorials);
    const int drawn = candidates.empty() ? 1 : candidates[Random::Range(0, int(candidates.size()))];

    if (int(_lastPlayedLevels.size()) >= kWindow) {
        _lastPlayedLevels.erase(_lastPlayedLevels.begin());
        _lastPlayedLevels.push_back(drawn);
    }
    SetDirty();
    return drawn;
}

// With few levels all come again, but for tutorials and the first fifth. The half of them that was played last rests.
std::vector<int> PlayerProgressionData::FindLevelsOfSmallGame(std::span<const int> tutorials) const {
    std::vector<int> levels;
    const int first = std::max(2, AuthoredLevels() / 5);  // nobody may leave level 1
    for (int level = first; level <= AuthoredLevels(); ++level)
        if (!Holds(tutorials, level)) levels.push_back(level);
    const std::size_t awake = (levels.size() + 1) / 2;
    for (auto played = _lastPlayedLevels.rbegin(); played != _lastPlayedLevels.rend() && levels.size() > awake;
         ++played)
        std::erase(levels, *played);
    return levels;
}
