#pragma once
#include "core/persistence/DataFixer.h"

// Makes the player's file from the five that version 1.1 of the saved data had, and removes those.
class Version1p1To1p2Fixer : public IPartialDataFixer {
public:
    static constexpr std::string_view TargetFileName = "_player_data_1.2.json";
    static const std::string_view TargetFileJsonFormat;  // what a player has who brings nothing along

    bool Fix(std::string_view currentUserId) override;
    std::optional<std::string> GatherData() const override;
};
