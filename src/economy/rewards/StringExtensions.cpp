/*
 * Turns numbers and rewards into the short texts shown to the player, and reads a price back out
 * of a store's text. The methods keep no state and don't call one another.
 */
#include "economy/rewards/StringExtensions.h"

#include <charconv>

#include "economy/rewards/RewardDefinition.h"

namespace {
constexpr std::string_view kPriceCharacters = "0123456789.,";
}  // namespace

std::string StringExtensions::WithGroups(int number) {
    std::string text = std::to_string(number);
    // A minus sign keeps its place before the first group: -123456 gets a point at 4, and the loop
    // stops at 1, so it reads "-123.456".
    const int first = number < 0 ? 1 : 0;
    for (int at = int(text.size()) - 3; at > first; at -= 3) text.insert(std::size_t(at), 1, '.');
    return text;
}

float StringExtensions::TryExtractPrice(std::string_view priceText, std::string& before, std::string& after) {
    // Without a digit or separator both searches give npos, which becomes the size: all the text
    // goes to before, nothing to after.
    const std::size_t start = std::min(priceText.find_first_of(kPriceCharacters), priceText.size());
    const std::size_t end = std::min(priceText.find_first_not_of(kPriceCharacters, start), priceText.size());
    before = priceText.substr(0, start);
    after = priceText.substr(end, priceText.find_first_of(kPriceCharacters, end) - end);

    std::string number(priceText.substr(start, end - start));
    std::ranges::replace(number, ',', '.');
    float price = 0;
    const char* const last = number.data() + number.size();
    const auto read = std::from_chars(number.data(), last, price);
    // The whole run has to be read, so "1.2.3" gives 0 and not 1.2.
    return read.ec == std::errc() && read.ptr == last ? price : 0;
}

std::string StringExtensions::GetTextFromReward(const RewardDefinition& reward) {
    const auto [least, most] = std::pair(reward.RangeAmount.x, reward.RangeAmount.y);
    if (least == most || RewardDefinition::IsInfiniteReward(reward.Type))
        return RewardDefinition::GetStringAmount(reward);
    return fmt::format(fmt::runtime(reward.Type == ERewardType::Coins ? "{}-{}" : "x{}-x{}"), least, most);
}
