/*
 * Chooses a sound name by a star number, a health or a flag. The functions only compare and return
 * constants, so they play nothing and keep no state.
 */
#include "presentation/audio/SoundIds.h"

// Any number but 2 and 3 gives the first star: 0, 1 and 4 alike.
std::string_view SoundIds::StarPopup(int starNumber) {
    return starNumber == 3 ? Star03Chest : starNumber == 2 ? Star02Chest : Star01Chest;
}
std::string_view SoundIds::StarHub(int starNumber) {
    return starNumber == 3 ? Star03Hub : starNumber == 2 ? Star02Hub : Star01Hub;
}

// Only zero counts as the end here and in the choosers below up to the rock; any other value, even
// a negative one, gives the sound of a hit.
std::string_view SoundIds::BoxTakeDamage(int health) { return health ? WoodTearOff : BoxExplode; }
std::string_view SoundIds::IceTakeDamage(int health) { return health ? IceCrack : IceExplode; }
std::string_view SoundIds::CageTakeDamage(int health) { return health ? CageCrack : CageExplode; }
std::string_view SoundIds::BombTakeDamage(int health) { return health ? BombFuse : BombExplode; }
std::string_view SoundIds::TNTTakeDamage(int health) { return health ? TNTBoxFuse : TNTBoxExplode; }
std::string_view SoundIds::FlowerTakeDamage(int health) { return health ? PlantsGrow : PlantsExplode; }
std::string_view SoundIds::GrassTakeDamage(int health) { return health ? GrassRemoveFlowers : GrassExplode; }
std::string_view SoundIds::WallTakeDamage(int health) { return health ? WallRemoveGrass : WallExplode; }
std::string_view SoundIds::StickyWallTakeDamage(int health) {
    return health ? StickyWallRemoveLayer : StickyWallExplode;
}

// Health 2 gives L, 3 and more give XL, and so does a negative value.
std::string_view SoundIds::RockTakeDamage(int health) {
    switch (health) {
        case 0: return RockExplode_S;
        case 1: return RockExplode_M;
        case 2: return RockExplode_L;
        default: return RockExplode_XL;
    }
}

std::string_view SoundIds::PizzaTakeDamage(bool explode) { return explode ? PizzaExplode : PizzaCrack; }
std::string_view SoundIds::Portal(bool enter) { return enter ? PortalEnter : PortalExit; }
