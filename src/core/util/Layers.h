/*
 * Lists the engine's layers twice, as names and as numbers, with each _INT constant belonging to
 * the name before its suffix. Nothing in the code ties the two lists together, so a layer that is
 * added, renamed or moved has to be changed in both.
 */
#pragma once
#include <string_view>

// The engine's layers, by name for questions and by number for objects.
class Layers {
public:
    static constexpr std::string_view DEFAULT = "Default", TRANSPARENT_FX = "TransparentFX";
    static constexpr std::string_view IGNORE_RAYCAST = "Ignore Raycast", WATER = "Water", UI = "UI";
    static constexpr std::string_view PROJECT = "Project", WALL = "Wall", BORDER = "Border";
    static constexpr std::string_view PIECE_MERGER = "PieceMerger", PIECE_SHOOTER = "PieceShooter";
    static constexpr std::string_view SIMULATE = "Simulate", DEATH_ZONE = "DeathZone";
    static constexpr std::string_view PIIECE_DEATH_COLLIDER = "PiieceDeathCollider", PIECE = "Piece";
    static constexpr std::string_view PIECE_MERGING = "PieceMerging", BORDER_WALL = "BorderWall";
    static constexpr std::string_view PROYECTILE = "Proyectile", REWARD_CHEST = "RewardChest";
    static constexpr std::string_view BOARD_BACK = "BoardBack", CHAIN = "Chain";
    static constexpr std::string_view BOARD_BACKGROUND_IMAGE = "BoardBackgroundImage", CITY = "City";
    static constexpr std::string_view LOCK_FROM_PICKING_IN_EDITOR = "LockFromPickingInEditor";

    // A number is also the layer's bit in a 32-bit mask: WALL_INT, 9, is 1 << 9 = 512. Numbers
    // must therefore stay within 0 to 31 and be used once each. 3, 6, 7, 24 and 26 to 30 have no
    // constant here.
    static constexpr int DEFAULT_INT = 0, TRANSPARENT_FX_INT = 1, IGNORE_RAYCAST_INT = 2, WATER_INT = 4, UI_INT = 5;
    static constexpr int PROJECT_INT = 8, WALL_INT = 9, BORDER_INT = 10, PIECE_MERGER_INT = 11, PIECE_SHOOTER_INT = 12;
    static constexpr int SIMULATE_INT = 13, DEATH_ZONE_INT = 14, PIIECE_DEATH_COLLIDER_INT = 15, PIECE_INT = 16;
    static constexpr int PIECE_MERGING_INT = 17, BORDER_WALL_INT = 18, PROYECTILE_INT = 19, REWARD_CHEST_INT = 20;
    static constexpr int BOARD_BACK_INT = 21, CHAIN_INT = 22, BOARD_BACKGROUND_IMAGE_INT = 23, CITY_INT = 25;
    static constexpr int LOCK_FROM_PICKING_IN_EDITOR_INT = 31;
};
