#pragma once
#include <string>
#include <string_view>

struct RewardDefinition;

class StringExtensions {
public:
    // "$1.99" is 1.99 with "$" before it. 0 when there is no number; a comma counts as a point.
    static float TryExtractPrice(std::string_view priceText, std::string& before, std::string& after);

    // How much a reward gives: "1.500" coins, "2h" of something endless, "x3" or "x2-x4" of all else.
    static std::string GetTextFromReward(const RewardDefinition& reward);
};
