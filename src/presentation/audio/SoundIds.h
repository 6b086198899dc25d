/*
 * Gives compile-time names to the strings under which sounds are asked for, and declares functions
 * that pick one of them by a star number, a health or a flag. The views point at string literals,
 * so they stay valid for the whole run and can be stored without copying the text. The class has
 * no state and needs no instance. The compiler checks the spelling of a constant but not of its
 * string, and several strings differ from their constants, so search for both before renaming one.
 */
#pragma once
#include <string_view>

// Every sound and every piece of music by its name in the banks, and the choice between those that stand for one thing.
class SoundIds {
public:
    // --- music
    static constexpr std::string_view MusicLevel = "music_level";
    static constexpr std::string_view MusicJourney = "music_journey";

    // --- the city
    static constexpr std::string_view MetaBuildingUnlock = "meta_building_unlock";
    static constexpr std::string_view MetaSpawnCitizen = "meta_spawn_citizen";
    static constexpr std::string_view MetaCitizensCounter = "meta_citizens_counter";
    static constexpr std::string_view MetaPlaceBuilding = "meta_place_building";

    // --- chests, stars and coins
    static constexpr std::string_view ChestOpen = "chest_open";
    static constexpr std::string_view ChestClick = "chest_click";
    static constexpr std::string_view ChestLootReveal = "chest_loot_reveal";
    // The string has no chest prefix, unlike the constant, so a search for the prefix misses it.
    static constexpr std::string_view ChestItemAddToStartButton = "item_add_to_start_button";
    static constexpr std::string_view JingleChestReady = "jingle_chest_ready";
    // StarPopup picks from these three. The constants speak of a chest, the strings of a pop-up.
    static constexpr std::string_view Star01Chest = "star_pop_up_01";
    static constexpr std::string_view Star02Chest = "star_pop_up_02";
    static constexpr std::string_view Star03Chest = "star_pop_up_03";
    // StarHub picks from these three; the first one also answers for numbers other than 2 and 3.
    static constexpr std::string_view Star01Hub = "star_hub_appear_01";
    static constexpr std::string_view Star02Hub = "star_hub_appear_02";
    static constexpr std::string_view Star03Hub = "star_hub_appear_03";
    static constexpr std::string_view StarAddToChest = "star_add_to_chest";
    static constexpr std::string_view CoinAdd = "coin_add";
    static constexpr std::string_view CoinAppear = "coin_appear";

    // --- the interface
    static constexpr std::string_view ButtonClick = "button_click";
    static constexpr std::string_view ButtonNextLevel = "button_next_level";
    static constexpr std::string_view WindowClose = "window_close";
    static constexpr std::string_view WindowOpen = "window_open";

    // --- jingles
    static constexpr std::string_view JingleStart = "jingle_start";
    static constexpr std::string_view JinglePerfect = "jingle_perfect";
    static constexpr std::string_view JingleSublime = "jingle_sublime";
    static constexpr std::string_view JingleLevelComplete = "jingle_level_complete";
    static constexpr std::string_view JingleImpressive = "jingle_impressive";

    // --- obstacles and power-ups
    static constexpr std::string_view KegExplode = "keg_explode";
    static constexpr std::string_view ProgressStar = "progress_star";
    // BoxTakeDamage returns this while a box has health left, though the name speaks of wood and
    // not of a box.
    static constexpr std::string_view WoodTearOff = "wood_tear_off";
    static constexpr std::string_view BoxExplode = "box_explode";
    // The answer of IceTakeDamage at health 0; IceCrack stands for every other value.
    static constexpr std::string_view IceExplode = "ice_explode";
    static constexpr std::string_view IceCrack = "ice_crack";
    // CageTakeDamage returns this at health 0 and CageCrack otherwise. Neither string repeats the
    // last word of its constant.
    static constexpr std::string_view CageExplode = "cage_broken";
    static constexpr std::string_view CageCrack = "cage_brake";
    // PizzaTakeDamage goes by a flag, not by health: true gives this one, false PizzaCrack.
    static constexpr std::string_view PizzaExplode = "pizza_explode";
    static constexpr std::string_view PizzaCrack = "pizza_crack";
    // The string begins with pu, as those of the bottle do further down.
    static constexpr std::string_view DynamiteExplode = "pu_dynamite";
    static constexpr std::string_view BonusLaunch = "bonus_launch";
    static constexpr std::string_view ChainBreak = "chain_break";
    // Also the fallback of RockTakeDamage: 0, 1 and 2 have sounds of their own, while 3, 7 or -1
    // end here.
    static constexpr std::string_view RockExplode_XL = "rock_explode_XL";
    static constexpr std::string_view RockExplode_L = "rock_explode_L";
    static constexpr std::string_view RockExplode_M = "rock_explode_M";
    static constexpr std::string_view RockExplode_S = "rock_explode_S";
    static constexpr std::string_view GoldenBall = "goldenball_use";
    // Portal returns this for true and PortalExit for false.
    static constexpr std::string_view PortalEnter = "portal_enter";
    static constexpr std::string_view PortalExit = "portal_exit";
    static constexpr std::string_view PowerballAccumulate = "powerball_accumulate";
    static constexpr std::string_view PowerballReady = "powerball_ready";
    static constexpr std::string_view PowerballUse = "powerball_use";
    static constexpr std::string_view ItemStar = "item_star";
    static constexpr std::string_view RocketExplode = "rocket_explode";
    static constexpr std::string_view RocketLaunch = "rocket_launch";
    static constexpr std::string_view CannonShoot = "cannon_shoot";
    static constexpr std::string_view CannonDisappear = "cannon_disappear";
    // A bomb that is hit but has health left answers with its fuse; at 0 BombTakeDamage turns to
    // BombExplode.
    static constexpr std::string_view BombFuse = "bomb_fuse";
    static constexpr std::string_view BombExplode = "bomb_explode";
    // A flower with health left answers with growth rather than with a crack.
    static constexpr std::string_view PlantsGrow = "plants_grow";
    static constexpr std::string_view PlantsExplode = "plants_explode";
    // Stands for grass that has health left; GrassExplode follows at 0.
    static constexpr std::string_view GrassRemoveFlowers = "grass_remove_flowers";
    static constexpr std::string_view GrassExplode = "grass_explode";
    // Returned by WallTakeDamage, not by the chooser for grass, while the wall has health left.
    static constexpr std::string_view WallRemoveGrass = "wall_remove_grass";
    static constexpr std::string_view WallExplode = "wall_explode";
    static constexpr std::string_view HoleSpawn = "hole_spawn";
    static constexpr std::string_view CupCollected = "cup_collected";
    static constexpr std::string_view StickyWallRemoveLayer = "sticky_wall_remove_layer";
    // The string says destroy where the constant says explode, so one can't be worked out from the
    // other.
    static constexpr std::string_view StickyWallExplode = "sticky_wall_destroy";
    static constexpr std::string_view StickyWallBallAttach = "sticky_wall_attach";
    static constexpr std::string_view GoldenBricksBreak = "golden_bricks_break";
    static constexpr std::string_view GoldenBricksCollect = "golden_bricks_collect";
    // The TNT box follows the bomb: the fuse at any health but 0, the explosion at 0.
    static constexpr std::string_view TNTBoxFuse = "tnt_box_fuse";
    static constexpr std::string_view TNTBoxExplode = "tnt_box_explode";
    static constexpr std::string_view WaterBottlePop = "water_bottle_pop";
    static constexpr std::string_view WaterSplash = "sponge_activated";
    static constexpr std::string_view WaterSponge = "sponge_activated";
    // The string is the beginning of the one for the upgrade, so a search for it finds both.
    static constexpr std::string_view BottleActivated = "pu_bottle";
    static constexpr std::string_view BottleUpgrade = "pu_bottle_upgrade";
    // Not to be confused with ChestItemAddToStartButton, whose string begins with the same words.
    static constexpr std::string_view ItemAdd = "item_add";

    // --- balls and the launcher
    static constexpr std::string_view BallMatch = "ball_match";
    static constexpr std::string_view BallTouch = "ball_touch";
    static constexpr std::string_view BallLaunch = "ball_launch";
    static constexpr std::string_view BallSwap = "ball_swap";
    static constexpr std::string_view BallReady = "ball_ready";
    // The other powerball sounds stand with the power-ups above.
    static constexpr std::string_view PowerballUnlock = "powerball_unlock";

    // --- the shop and the piggy bank
    static constexpr std::string_view BuyForMoney = "buy_for_money";
    static constexpr std::string_view BuyForCoins = "buy_for_coins";
    // The name doesn't make it loop: SoundsSystem::PlayLooped asks for that, SoundsSystem::Play
    // doesn't.
    static constexpr std::string_view SpinnerLoop = "spinner_loop";
    static constexpr std::string_view PiggyBankFill = "piggy_bank_fill";
    static constexpr std::string_view PiggyBankFull = "piggy_bank_full_bounce";
    // The string speaks of a break screen, the constant of a buy screen.
    static constexpr std::string_view PiggyBankBuyScreenAppear = "piggy_bank_break_screen_appear";
    static constexpr std::string_view PiggyBankBreaks = "piggy_bank_breaks";

    // --- surprises in the city
    static constexpr std::string_view BalloonPop = "balloon_pop_1";
    static constexpr std::string_view BalloonOpen = "balloon_open";
    static constexpr std::string_view CatchThiefTap = "catch_thief";
    // The string turns the words round and begins with the rescue.
    static constexpr std::string_view StickmanRescued = "rescue_stickman";

    // --- duels
    static constexpr std::string_view DuelOpponentSelection = "duel_opponent_selection";
    static constexpr std::string_view DuelWonJingle = "duel_won_jingle";
    static constexpr std::string_view DuelFailedJingle = "duel_failed_jingle";
    static constexpr std::string_view DuelEmojiSent = "duel_emoji_sent";

    // --- the choosers
    static std::string_view StarPopup(int starNumber);
    // Shares the rule of StarPopup: 2 and 3 are matched, and all other numbers count as the first
    // star.
    static std::string_view StarHub(int starNumber);

    // --- by the health that is left: 0 is the end
    static std::string_view BoxTakeDamage(int health);
    // Apart from the rock, these choosers know two cases, zero and not zero, so health 1 and
    // health 5 sound the same.
    static std::string_view IceTakeDamage(int health);
    static std::string_view CageTakeDamage(int health);
    static std::string_view BombTakeDamage(int health);
    static std::string_view TNTTakeDamage(int health);
    static std::string_view FlowerTakeDamage(int health);
    static std::string_view GrassTakeDamage(int health);
    static std::string_view WallTakeDamage(int health);
    static std::string_view StickyWallTakeDamage(int health);
    static std::string_view RockTakeDamage(int health);  // here it is the size: 0 the smallest

    // No health is passed, so the caller decides when the pizza is finished.
    static std::string_view PizzaTakeDamage(bool explode);
    static std::string_view Portal(bool enter);
};
