#include "economy/rewards/RewardDefinition.h"

#include "core/remote_config/records/Rewards.h"
#include "core/remote_config/records/SeasonPass.h"
#include "core/time/TimeUtils.h"
#include "economy/chests/ChestType.h"
#include "economy/rewards/StringExtensions.h"
#include "engine/base/Random.h"

namespace {
constexpr std::pair<std::string_view, ERewardType> kNames[] = {
    {"Empty", ERewardType::Empty},
    {"Coins", ERewardType::Coins},
    {"Moves", ERewardType::Moves},
    {"EpgPowerUps", ERewardType::EpgPowerUps},
    {"FullLives", ERewardType::FullLives},
    {"InfiniteLives", ERewardType::InfiniteLives},
    {"Hammer", ERewardType::BoosterHammer},
    {"VBlast", ERewardType::BoosterVerticalLineBlast},
    {"HBlast", ERewardType::BoosterHorizontalLineBlast},
    {"Wand", ERewardType::BoosterMagicWand},
    {"Firework", ERewardType::PreLevelBoosterFirework},
    {"Dynamite", ERewardType::PreLevelBoosterDynamite},
    {"Star", ERewardType::PreLevelBoosterStar},
    {"SuperStar", ERewardType::PreLevelBoosterSuperStar},
    {"InfiniteFirework", ERewardType::InfinitePreLevelBoosterFirework},
    {"InfiniteDynamite", ERewardType::InfinitePreLevelBoosterDynamite},
    {"InfiniteStar", ERewardType::InfinitePreLevelBoosterStar},
    {"InfiniteSuperStar", ERewardType::InfinitePreLevelBoosterSuperStar},
    {"SomeCoins", ERewardType::SomeCoins},
    {"SeasonPass", ERewardType::SeasonPass},
    {"SeasonPassClaimed", ERewardType::SeasonPassClaimed},
    {"SpecialBuilding", ERewardType::SpecialBuilding},
    {"StarLevel", ERewardType::StarLevel},
    {"PiggyBank", ERewardType::PiggyBank},
};

const json::value* FindWhateverItsCase(const json::value& object, std::string_view name) {
    if (!object.is_object()) return nullptr;
    const auto isSame = [](char a, char b) { return std::tolower(a) == std::tolower(b); };
    for (const auto& [key, member] : object.get_object())
        if (std::ranges::equal(std::string_view(key), name, isSame)) return &member;
    return nullptr;
}
}  // namespace

RewardDefinition::RewardDefinition(const RCM_Reward& row)
    : RewardDefinition(GetRewardTypeFromName(row.Type()), row.Amount()) {}

RewardDefinition::RewardDefinition(const RCM_SeasonPassReward& row)
    : RewardDefinition(GetRewardTypeFromName(row.Type()), row.Amount()) {
    SpecialId = row.SpecialId();
    if (row.RangeMin() <= 0 || row.RangeMin() >= row.RangeMax()) return;
    RangeAmount = {row.RangeMin(), row.RangeMax()};
    Amount = Random::Range(row.RangeMin(), row.RangeMax());
    constexpr int kStep = 25;
    if (Type == ERewardType::Coins && row.RangeMin() >= kStep) Amount = int(std::lround(float(Amount) / kStep)) * kStep;
}

std::vector<RewardDefinition> RewardDefinition::CreateRewards(const std::vector<const RCM_Reward*>& rows) {
    std::vector<RewardDefinition> rewards;
    for (const RCM_Reward* row : rows)
        if (row) rewards.emplace_back(*row);
    return rewards;
}

ERewardType RewardDefinition::GetRewardTypeFromName(std::string_view name) {
    for (const auto& [known, type] : kNames)
        if (known == name) return type;
    return ERewardType::None;
}

bool RewardDefinition::IsInfiniteReward(ERewardType type) {
    return type == ERewardType::InfiniteLives || (type >= ERewardType::InfinitePreLevelBoosterFirework &&
                                                  type <= ERewardType::InfinitePreLevelBoosterSuperStar);
}

// No name gives the chest of the balloons.
ChestType RewardDefinition::GetChestTypeFromName(std::string_view name) {
    const ChestType type = EnumFromText<ChestType>(name).value_or(ChestType::None);
    return type == ChestType::Balloon ? ChestType::None : type;
}

std::string RewardDefinition::GetStringAmount(const RewardDefinition& reward) {
    if (IsInfiniteReward(reward.Type)) return TimeUtils::FormatTime(float(reward.Amount));
    if (reward.Type == ERewardType::Coins) return StringExtensions::WithGroups(reward.Amount);
    return fmt::format("x{}", reward.Amount);
}

bool Codec<RewardDefinition>::Read(RewardDefinition& value, const json::value& from, const ReadStyle& style) {
    const json::value* type = FindWhateverItsCase(from, "Type");
    const json::value* amount = FindWhateverItsCase(from, "Amount");
    RewardDefinition read;
    if (!type || !Codec<ERewardType>::Read(read.Type, *type, style)) return false;
    if (amount) Codec<int>::Read(read.Amount, *amount, style);
    read.RangeAmount = Vec2Int(read.Amount);
    if (const json::value* range = FindMember(from, "RangeAmount")) {
        const json::value *least = FindMember(*range, "x"), *most = FindMember(*range, "y");
        if (least) Codec<int>::Read(read.RangeAmount.x, *least, style);
        if (most) Codec<int>::Read(read.RangeAmount.y, *most, style);
    }
    if (const json::value* id = FindMember(from, "SpecialId")) Codec<std::string>::Read(read.SpecialId, *id, style);
    value = std::move(read);
    return true;
}

json::value Codec<RewardDefinition>::Write(const RewardDefinition& value, const WriteStyle&) {
    return {{"Type", int(value.Type)},
            {"Amount", value.Amount},
            {"RangeAmount", {{"x", value.RangeAmount.x}, {"y", value.RangeAmount.y}}},
            {"SpecialId", value.SpecialId}};
}
