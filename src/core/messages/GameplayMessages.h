#pragma once
#include <string>

#include "engine/base/Ref.h"
#include "engine/data/Fields.h"

class Level;
class Piece;
class PieceLayer;
struct GoalDefinition;
namespace Boosters {
enum class BoosterTypes;
}

// What happens while a level is played.
namespace GlobalGameMessages::GameplayMessages {

// --- the level
struct LevelLoadedMessage {
    Ref<Level> level;
};

struct LevelStartedMessage {
    bool isRetry = false;

    FIELDS(isRetry)
};

struct AllLevelGoalsCompletedMessage {};

struct LevelFinishedMessage {
    bool isWin = false;
    int levelNumber = 0;

    FIELDS(isWin, levelNumber)
};

struct FruitLevelFinishedMessage {};

struct MultiLevelRoomTransitionMessage {
    bool isStarting = false;  // or over

    FIELDS(isStarting)
};

// --- the player's moves
struct ShootPerformedMessage {
    Ref<Piece> ShootPiece;

    FIELDS(ShootPiece)
};

struct MoveSpentInGameplay {
    int totalMovesSpent = 0;

    FIELDS(totalMovesSpent)
};

struct BoosterUsedMessage {
    Boosters::BoosterTypes Type{};

    FIELDS(Type)
};

// --- pieces
struct PieceCreatedMessage {
    Ref<Piece> piece;

    FIELDS(piece)
};

struct PieceRemovedMessage {
    Ref<Piece> piece;

    FIELDS(piece)
};

struct PieceLayerRemovedMessage {
    Ref<Piece> piece;
    Ref<PieceLayer> layer;
};

struct PieceMergedMessage {  // once for each of the two
    Ref<Piece> piece;

    FIELDS(piece)
};

struct PieceIncValueMessage {
    Ref<Piece> piece;

    FIELDS(piece)
};

struct Piece2048Created {
    Ref<Piece> piece;

    FIELDS(piece)
};

struct GoalCollectedMessage {
    const GoalDefinition* goalDefinition = nullptr;
    std::string goal;  // its name, for the event log

    FIELDS(goal)
};

// --- others
struct StartTutorial {
    std::string TutorialID;

    FIELDS(TutorialID)
};

struct DebugAddBuilding {};

}  // namespace GlobalGameMessages::GameplayMessages
