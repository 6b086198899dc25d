#pragma once
#include "engine/assets/LoadHandle.h"
#include "level/data/LevelInfo.h"

class Sprite;

// One level in its episode: its file, and how hard it is said to be.
struct LevelPathDefintion {
    ::LevelLabelingType LevelLabelingType = ::LevelLabelingType::Normal;
    AssetReference<DataAsset> levelRef;  // the level's file
    FIELDS(LevelLabelingType, levelRef)
};

// Some levels in a row, played before one background. Numbers count from 1 within it; those beyond its ends mean the
// nearest level.
class LevelsEpisodeData {
public:
    const AssetReference<Sprite>& BgSpriteReference() const { return _bgSpriteReference; }
    const std::vector<LevelPathDefintion>& EpisodeLevels() const { return _episodeLevels; }

    std::shared_ptr<LevelDefinition> LoadLevelDefinitionFromJsonByNumber(int number) const;  // none if it can't be read
    LevelLabelingType LoadLevelTypeByNumber(int number) const;
    std::string GetLevelNameByNumber(int number) const;

    FIELDS(_bgSpriteReference, _episodeLevels)

private:
    const LevelPathDefintion& GetLevel(int number) const;

    AssetReference<Sprite> _bgSpriteReference;
    std::vector<LevelPathDefintion> _episodeLevels;
};

// All levels of the game in the order in which they are played, counted from 1.
class LevelsProgressionData : public DataAsset {
public:
    int GetAmountOfLevelsInProgression() const;

    const LevelsEpisodeData* GetEpisodeThatContains(int& number) const;  // which counts within it afterwards
    const LevelsEpisodeData* GetEpisodeDataByLevel(int number) const;    // the last one for levels beyond

    // Of a level beyond the last one: none, an empty name and Normal.
    std::shared_ptr<LevelDefinition> LoadLevelDefByNumber(int number) const;
    std::string GetLevelNameByNumber(int number) const;
    LevelLabelingType LoadLevelLabelingTypeByNumber(int number) const;

    FIELDS(_episodes)

private:
    std::vector<LevelsEpisodeData> _episodes;
};
