/*
 * Holds fixed strings that name kinds of scene objects, as constants known at compile time. Each
 * is a view of a string literal, so it stays valid for the whole run and copying it allocates
 * nothing. Comparing goes by characters, case included, so a tag that is written out as data
 * elsewhere has to match its text here exactly.
 */
#pragma once
#include <string_view>

// The tags by which scene objects are told apart.
class Tags {
public:
    static constexpr std::string_view UNTAGGED = "Untagged";
    static constexpr std::string_view RESPAWN = "Respawn";
    static constexpr std::string_view FINISH = "Finish";
    static constexpr std::string_view EDITOR_ONLY = "EditorOnly";
    static constexpr std::string_view MAIN_CAMERA = "MainCamera";
    static constexpr std::string_view PLAYER = "Player";
    static constexpr std::string_view GAME_CONTROLLER = "GameController";
    static constexpr std::string_view BALL = "Ball";
    static constexpr std::string_view SPAWN_BALL = "SpawnBall";
    static constexpr std::string_view FLOOR = "Floor";
    static constexpr std::string_view PIECE_DEATH_COLLIDER = "PieceDeathCollider";
    static constexpr std::string_view PIECE = "Piece";
    static constexpr std::string_view BORDER = "Border";
    static constexpr std::string_view PIECE_MERGER = "PieceMerger";
    static constexpr std::string_view BORDER_TOP = "BorderTop";
    static constexpr std::string_view GROUND = "Ground";
    static constexpr std::string_view BALLOON = "Balloon";
    static constexpr std::string_view DISABLE_COLORING = "DisableColoring";
    static constexpr std::string_view STICKY_BOARD_WALL = "StickyBoardWall";
};
