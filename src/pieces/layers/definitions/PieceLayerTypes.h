/*
 * Defines the kinds of layer, their numbers and their names. The number identifies a kind in
 * stored levels and the name in configuration, so both are part of the data format and not free to
 * change.
 */
#pragma once
#include <string>
#include <vector>

#include "engine/data/FieldTable.h"

// What a piece can be made of. Level files hold the numbers, configuration the names.
enum class PieceLayerTypes : int {
    // Each value is written out, so that adding or moving a line can't shift the others. A new
    // kind needs a number that is not taken.
    Merge = 1001,
    Golden = 1002,
    Dynamite = 1003,
    Firework = 1004,
    Star = 1005,
    SuperStar = 1006,
    Barrel = 2001,
    Box = 2002,
    BoxMetal = 2003,
    Rock = 2004,
    Cannon = 2005,
    Bomb = 2007,
    FlowerBox = 2008,
    Chain = 2009,
    Lock = 2010,
    Pig = 2011,
    DestructibleBoardWall = 2012,
    Grass = 2013,
    ChainV2 = 2014,
    StickyBoardWall = 2015,
    PhysicsCannon = 2016,
    TNT = 2017,
    Bricks = 2018,
    PresentBox = 2019,
    // Configuration has to use this spelling; a name that isn't found turns into Goal.
    WatterBottle = 2020,
    PaperBox = 2021,
    Fan = 2022,
    WaterSponge = 2023,
    ShrinkingWall = 2024,
    BirdCage = 2102,
    Butterfly = 2103,
    YarnBall = 2104,
    Trunk = 2105,
    Ice = 3001,
    FlowerBoxLead = 3002,
    Cage = 3003,
    Goal = 4001
};
// Repeats the enumerators in their order for the conversions between kind and text, so a new kind
// has to be added here too.
ENUM_NAMES(PieceLayerTypes, Merge, Golden, Dynamite, Firework, Star, SuperStar, Barrel, Box, BoxMetal, Rock, Cannon,
           Bomb, FlowerBox, Chain, Lock, Pig, DestructibleBoardWall, Grass, ChainV2, StickyBoardWall, PhysicsCannon,
           TNT, Bricks, PresentBox, WatterBottle, PaperBox, Fan, WaterSponge, ShrinkingWall, BirdCage, Butterfly,
           YarnBall, Trunk, Ice, FlowerBoxLead, Cage, Goal)

// Kinds by the names that configuration uses; a name that nobody bears means Goal.
class PieceLayerType {
public:
    static PieceLayerTypes GetPieceLayerTypeFromName(std::string_view name);
    static std::vector<PieceLayerTypes> GetPieceLayerTypesFromName(const std::vector<std::string>& names);
};
