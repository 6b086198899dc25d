#pragma once
#include "engine/data/FieldTable.h"

namespace Tracking {

// Where in the game something was gained or spent, as analytics names it.
enum class TransactionPlacement {
    NULL_ = 0,  // nowhere: not sent
    iap,
    chest_coins,
    chest_rv,
    chest_rv_coins_x2,
    lives_popup,
    city_hall,
    special_tile,
    thief,
    thief_rv,
    balloons,
    balloons_rv,
    daily_bonus,
    daily_bonus_rv,
    vortle_pass,
    vortle_pass_premium,
    vortle_pass_chest,
    vortle_pass_premium_chest,
    pre_game_booster_popup,
    in_game_booster_popup,
    egp,
    level_end,
    level_end_rv,
    initial_seeding,
    duels_popup,
    quests,
    vortle_pass_end,
    gameplay
};

enum class TransactionSubPlacement {
    NULL_ = 0,  // nowhere: not sent
    shop_from_meta,
    shop_from_meta_lives_popup,
    shop_from_meta_add_coins,
    shop_from_level_pre_game_booster_popup,
    shop_from_level_in_game_booster_popup,
    shop_from_level_egp,
    shop_from_level_lives_popup,
    no_ads_popup_from_meta,
    no_ads_popup_from_level,
    piggy_from_events,
    piggy_from_popup,
    golden_offer_from_events,
    golden_offer_from_popup,
    from_meta,
    from_level,
    from_events,
    from_level_egp_1,
    from_level_egp_2,
    from_level_egp_3,
    from_level_egp_4,
    from_level_egp_5,
    from_level_egp_6,
    from_level_egp_7,
    from_level_egp_8,
    vortle_pass_from_events
};

}  // namespace Tracking

ENUM_NAMES(Tracking::TransactionPlacement, iap, chest_coins, chest_rv, chest_rv_coins_x2, lives_popup, city_hall,
           special_tile, thief, thief_rv, balloons, balloons_rv, daily_bonus, daily_bonus_rv, vortle_pass,
           vortle_pass_premium, vortle_pass_chest, vortle_pass_premium_chest, pre_game_booster_popup,
           in_game_booster_popup, egp, level_end, level_end_rv, initial_seeding, duels_popup, quests, vortle_pass_end,
           gameplay)
ENUM_NAMES(Tracking::TransactionSubPlacement, shop_from_meta, shop_from_meta_lives_popup, shop_from_meta_add_coins,
           shop_from_level_pre_game_booster_popup, shop_from_level_in_game_booster_popup, shop_from_level_egp,
           shop_from_level_lives_popup, no_ads_popup_from_meta, no_ads_popup_from_level, piggy_from_events,
           piggy_from_popup, golden_offer_from_events, golden_offer_from_popup, from_meta, from_level, from_events,
           from_level_egp_1, from_level_egp_2, from_level_egp_3, from_level_egp_4, from_level_egp_5, from_level_egp_6,
           from_level_egp_7, from_level_egp_8, vortle_pass_from_events)
