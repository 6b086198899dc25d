/*
 * Chooses the definition of the level to play, makes a Level from the template and fills it with
 * pieces and placed objects. Init has to come first, since the other methods work through the
 * pointers it stores. A load goes from definition to ball scale to board, and only a board that
 * could be built gets its contents. A reload keeps the current Level and renews what lies in it,
 * while an unload takes down the Level and the placed objects.
 */
#include "level/board/LevelsManager.h"

#include "core/messages/GameplayMessages.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "engine/streams/Broker.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "game/player/PlayerDataSystem.h"
#include "level/board/Level.h"
#include "level/board/ObjectManager.h"
#include "level/data/GameSettings.h"
#include "level/data/LevelProgressionData.h"
#include "level/data/PlayerProgressionData.h"
#include "level/data/format/LevelDefinition.h"
#include "level/data/progression/ProgressionOverrideSystem.h"
#include "level/data/progression/ProgressionSettings.h"
#include "pieces/making/PiecesManager.h"

REGISTER_COMPONENT(LevelsManager);

void LevelsManager::Init(PiecesManager& piecesManager, ObjectManager& objectsManager,
                         std::function<void()> onLongLevelBoardCompleted) {
    _piecesManager = &piecesManager;
    _objectsManager = &objectsManager;
    _onLongLevelBoardCompleted = std::move(onLongLevelBoardCompleted);
    _progressionOverrideSystem = ServiceLocator::GetService<ProgressionOverrideSystem>();
    _gameSettings = ServiceLocator::GetService<GameSettings>();
    _playerData = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
}

std::shared_ptr<LevelDefinition> LevelsManager::GetCurrentLevelDefinition() const {
    // The first source that applies wins: a test level from the debug settings, then the bonus
    // level while its re-skin is on, then the player's own progression.
    if (const auto& test = _gameSettings->DebugSettings().testLevelDefinition) return test;
    if (_bonusFruitLevelsFeature && _bonusFruitLevelsFeature->ReSkinEnabled())
        return _bonusFruitLevelsFeature->GetCurrentBonusLevel();
    return _playerData->PlayerProgressionData().PlayLevelInfo().definition;
}

bool LevelsManager::IsRandomLevel() const {
    // The comparison is strict: with 100 levels in the progression, level 100 is still an authored
    // one and 101 is the first random one.
    return _gameSettings->ProgressionSettings().Progression().GetAmountOfLevelsInProgression() <
           _playerData->PlayerProgressionData().CurrentLevel();
}

// --- building

Level* LevelsManager::LoadLevelForGameplay(int levelNumber) {
    const auto definition = GetCurrentLevelDefinition();
    // Past this check there is at least one room, which the clamp and the index below depend on.
    if (!definition || definition->LevelData().LevelLayout().LevelRooms().empty()) {
        Log::Error(fmt::format("level {} has nothing to play", levelNumber));
        return nullptr;
    }
    const LevelLayout& layout = definition->LevelData().LevelLayout();
    const auto& rooms = layout.LevelRooms();
    // The saved room counts only for a layout that is resumed from the player's data. The clamp
    // covers an index that doesn't fit the layout: 5 in a level of three rooms reads room 2.
    const int room = layout.NeedsToLoadFromPlayerData() ? _playerData->LevelProgressionData().BoardIndex() : 0;
    const float ballSize = rooms[std::clamp(room, 0, int(rooms.size()) - 1)]._ballSizeFactor;
    // A factor of 1 or less leaves the scale of the pieces manager as it is: 1.3 is set, 0.8 is
    // not.
    if (ballSize > 1) _piecesManager->SetScaleFactor(ballSize);

    // The board starts in room 0 even when a later room was saved. MultipleRoomLevelSystem::Init
    // replaces this level if there is progress to go on with.
    Level* level = GenerateLevel(levelNumber, definition, 0);
    if (level) CreateContents(*definition);
    return level;
}

Level* LevelsManager::GenerateLevel(int levelNumber, std::shared_ptr<LevelDefinition> definition, int boardIndex) {
    BreadcrumbsLogger::Log("Level::GenerateLevel " + definition->Name());
    Level& level = Instantiate(*_levelTemplate, &Owner());
    level.Owner().SetPlace(Vec3(0), kNoRotation);
    if (_progressionOverrideSystem) _progressionOverrideSystem->CheckOverrides(*definition);
    if (!level.Init(levelNumber, definition, *_piecesManager, _onLongLevelBoardCompleted, boardIndex,
                    IsRandomLevel())) {
        Log::Error(fmt::format("the board of level {} can't be built", definition->Name()));
        // currentLevel hasn't been set yet, so a failed board never becomes the current level. The
        // unload clears the placed objects too.
        UnloadLevelForGameplay(&level);
        return nullptr;
    }
    currentLevel = level;
    // Sent once currentLevel points to the new level, but before its pieces and objects are made,
    // as the caller does that after the return.
    Broker::Publish(GlobalGameMessages::GameplayMessages::LevelLoadedMessage{level});
    return &level;
}

void LevelsManager::CreateContents(const LevelDefinition& definition) {
    _piecesManager->CreateGameplayLayout(definition.LevelData().LevelLayout().Pieces());
    CreateObjects(definition);
}

void LevelsManager::CreateObjects(const LevelDefinition& definition) {
    const auto& placed = definition.LevelData().LevelLayout().Templates();
    // The objects hang under the owner of the pieces manager, not under the level, and
    // UnloadLevelForGameplay clears them through the object manager.
    _objectsManager->Create(placed, _piecesManager->Owner(), *_piecesManager);
}

// The locks between rooms went with the pieces, so a level that has them gets its whole board anew.
void LevelsManager::ReloadCurrentLevel() {
    _piecesManager->ResetGameplayLayout();
    _objectsManager->ClearAllPieces();
    const auto& rooms = currentLevel->LevelDefinition().LevelData().LevelLayout().LevelRooms();
    const float ballSize = rooms.front()._ballSizeFactor;
    // In a level of several rooms the scale may have changed on the way, so it is set back even
    // when that means 1. A first room of 0.8 gives 1 there, while a single room of 0.8 sets
    // nothing.
    if (ballSize > 1 || rooms.size() > 1) _piecesManager->SetScaleFactor(std::max(ballSize, 1.f));
    if (rooms.size() > 1) currentLevel->GenerateBoard(*_piecesManager, _onLongLevelBoardCompleted, 0);
    CreateContents(currentLevel->LevelDefinition());
}

void LevelsManager::UnloadLevelForGameplay(Level* level) {
    // Null is accepted and does nothing. Otherwise the level is shut down while its scene object
    // still exists, and destroyed last.
    if (!level) return;
    level->DeInit();
    _objectsManager->Deinit();
    level->Owner().Destroy();
}
