#pragma once
#include <functional>
#include <memory>

#include "engine/scene/SceneObject.h"

class BonusFruitLevelsFeature;
class GameSettings;
class Level;
class LevelDefinition;
class ObjectManager;
class PiecesManager;
class PlayerData;
class ProgressionOverrideSystem;

// Decides which level is played, builds it, and builds it again.
class LevelsManager : public Component {
public:
    void Init(PiecesManager& piecesManager, ObjectManager& objectsManager,
              std::function<void()> onLongLevelBoardCompleted);

    std::shared_ptr<LevelDefinition> GetCurrentLevelDefinition() const;
    // None when there is no level to be read, or its board can't be built.
    Level* LoadLevelForGameplay(int levelNumber);
    Level* GenerateLevel(int levelNumber, std::shared_ptr<LevelDefinition> definition, int boardIndex);
    // After the pieces: they look for those that belong to them.
    void CreateObjects(const LevelDefinition& definition);
    bool IsRandomLevel() const;  // the player has passed the last authored one
    void ReloadCurrentLevel();   // for another try
    void UnloadLevelForGameplay(Level* level);
    Level* GetCurrentLevel() const { return currentLevel.Get(); }

    FIELDS(_levelTemplate, _bonusFruitLevelsFeature)

private:
    void CreateContents(const LevelDefinition& definition);

    Link<Level> _levelTemplate;
    Link<BonusFruitLevelsFeature> _bonusFruitLevelsFeature;
    Ref<Level> currentLevel;
    PiecesManager* _piecesManager = nullptr;
    ObjectManager* _objectsManager = nullptr;
    GameSettings* _gameSettings = nullptr;
    PlayerData* _playerData = nullptr;
    ProgressionOverrideSystem* _progressionOverrideSystem = nullptr;
    std::function<void()> _onLongLevelBoardCompleted;
};
