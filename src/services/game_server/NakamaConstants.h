#pragma once
#include <string_view>

// Where the server keeps the records that a player sees when he chooses between two accounts.
struct NakamaConstants {
    static constexpr std::string_view PlayerDataCollectionKey = "PlayerData";
    static constexpr std::string_view CoinsStorageKey = "PlayerCoins";
    static constexpr std::string_view LevelStorageKey = "PlayerLevel";
    static constexpr std::string_view CityStateStorageKey = "CityState";
};
