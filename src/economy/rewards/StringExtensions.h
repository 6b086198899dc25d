#pragma once
#include <string>
#include <string_view>

struct RewardDefinition;

class StringExtensions {
public:
    // "$1.99" is 1.99 with "$" before it. 0 when there is no number; a comma counts as a point.
    static float TryExtractPrice(std::string_view priceText, std::string& before, std::string& after);

    static std::string WithGroups(int number);  // "1.234.567"

    // How much a reward gives, with the range it was drawn from: "x2-x4".
    static std::string GetTextFromReward(const RewardDefinition& reward);
};
