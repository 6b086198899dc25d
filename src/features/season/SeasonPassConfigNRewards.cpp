#include "features/season/SeasonPassConfigNRewards.h"

#include <charconv>

#include "core/messages/GlobalGameMessages.h"
#include "core/remote_config/records/SeasonPass.h"
#include "economy/rewards/RewardDefinition.h"
#include "engine/streams/Broker.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"

using namespace Tamber::Data::Remote::Config::Model;

namespace {
const std::string kNoSeason;

const SeasonPassConfigNRewards::RCM_SeasonPass* InTurn(const SeasonPassConfigNRewards::Seasons& seasons, int index) {
    return seasons.empty() ? nullptr : seasons[std::size_t(std::max(0, index)) % seasons.size()];
}

struct MonthAndDay {
    int month = 0, day = 0;
    auto operator<=>(const MonthAndDay&) const = default;
};

std::optional<MonthAndDay> ReadMonthAndDay(std::string_view text) {
    MonthAndDay read;
    const char* const start = text.data();
    if (text.size() == 5 && start[2] == '-' && std::from_chars(start, start + 2, read.month).ptr == start + 2 &&
        std::from_chars(start + 3, start + 5, read.day).ptr == start + 5)
        return read;
    Log::Error(fmt::format("\"{}\" is no month and day of a season", text));
    return std::nullopt;
}
}  // namespace

SeasonPassConfigNRewards::SeasonPassConfigNRewards(SeasonPassSystem& system, const Seasons& all, const Seasons& loop)
    : _seasonPassSystem(system), _seasonPassAllList(all), _seasonPassLoopList(loop) {
    if (system.MayHaveSeason()) UpdateSeasonPass();
}

// --- which season

// It is known by its name: what the lists hold may have changed since it began.
void SeasonPassConfigNRewards::UpdateSeasonPass() {
    SeasonPassData& data = _seasonPassSystem.Data();
    if (data.SeasonPassName().empty()) return SetNextSeasonPass();
    _settings = FindByName(data.SeasonPassName());
    if (!_settings) _settings = GetCurrentSeasonPass(data.SeasonPassIndex());
    data.SetSeasonPassIndex(data.SeasonPassIndex(), EventName());
}

// Those that take turns are counted by the seasons that have ended.
void SeasonPassConfigNRewards::SetNextSeasonPass() {
    SeasonPassData& data = _seasonPassSystem.Data();
    int index = 0;
    _settings = GetSeasonPassWitTimePeriod(index);
    if (!_settings) {
        index = data.SeasonPassIndex();
        _settings = GetSeasonPassLooped(index);
    }
    data.SetSeasonPassIndex(index, EventName());
}

void SeasonPassConfigNRewards::OnSeasonPassEnd() {
    SetNextSeasonPass();
    Broker::Publish(GlobalGameMessages::SeasonPassEndsMessage{.NextSeasonPassGraphicStyle = GraphicStyle()});
}

const RCM_SeasonPass* SeasonPassConfigNRewards::GetSeasonPassWitTimePeriod(int& index) const {
    const DateTime now = Today();
    const auto& played = _seasonPassSystem.Data().SeasonPassCompletedNames();
    for (std::size_t i = 0; i < _seasonPassAllList.size(); ++i) {
        const RCM_SeasonPass* season = _seasonPassAllList[i];
        if (!season || season->TimePeriodStart().empty() || season->TimePeriodEnd().empty()) continue;
        if (!IsWithin(now, season->TimePeriodStart(), season->TimePeriodEnd())) continue;
        if (std::ranges::find(played, season->Id()) != played.end()) continue;
        index = int(i);
        return season;
    }
    index = 0;
    return nullptr;
}

DateTime SeasonPassConfigNRewards::Today() const {
    const DateTime now = DateTime::UtcNow().ToLocalTime();
    if (!_seasonPassSystem.IsDebugDates) return now;
    return {now.Year(), _seasonPassSystem.CurrentMonth(), _seasonPassSystem.CurrentDay()};
}

// Both are midnights: the last day itself isn't part of it. It may lead over the new year.
bool SeasonPassConfigNRewards::IsWithin(const DateTime& now, std::string_view start, std::string_view end) {
    const auto first = ReadMonthAndDay(start), last = ReadMonthAndDay(end);
    if (!first || !last) return false;
    const MonthAndDay today{now.Month(), now.Day()};
    const bool hasBegun = today >= *first, isOver = today > *last || (today == *last && now != now.Date());
    return *first <= *last ? hasBegun && !isOver : hasBegun || !isOver;
}

const RCM_SeasonPass* SeasonPassConfigNRewards::GetSeasonPassLooped(int index) const {
    return InTurn(_seasonPassLoopList, index);
}
const RCM_SeasonPass* SeasonPassConfigNRewards::GetCurrentSeasonPass(int index) const {
    return InTurn(_seasonPassAllList, index);
}

const RCM_SeasonPass* SeasonPassConfigNRewards::FindByName(const std::string& eventName) const {
    for (const Seasons* seasons : {&_seasonPassAllList, &_seasonPassLoopList})
        for (const RCM_SeasonPass* season : *seasons)
            if (season && season->EventName() == eventName) return season;
    return nullptr;
}

// --- it

int SeasonPassConfigNRewards::DaysActive() const { return _settings ? _settings->DaysActive() : 0; }
const std::string& SeasonPassConfigNRewards::GraphicStyle() const {
    return _settings ? _settings->GraphicStyle() : kNoSeason;
}
const std::string& SeasonPassConfigNRewards::SeasonPassId() const { return _settings ? _settings->Id() : kNoSeason; }
const std::string& SeasonPassConfigNRewards::EventName() const {
    return _settings ? _settings->EventName() : kNoSeason;
}

// --- its tiers

const std::vector<const RCM_SeasonPassRewards*>& SeasonPassConfigNRewards::AllRewards() const {
    static const std::vector<const RCM_SeasonPassRewards*> none;
    return _settings ? _settings->Rewards() : none;
}

const RCM_SeasonPassRewards* SeasonPassConfigNRewards::Tier(int index) const {
    return index >= 0 && index < GetRewardsAmount() ? AllRewards()[std::size_t(index)] : nullptr;
}

const SeasonPassConfigNRewards::Rewards& SeasonPassConfigNRewards::GetMilestoneRewards(int index, bool free) const {
    static const Rewards none;
    const RCM_SeasonPassRewards* tier = Tier(index);
    if (!tier) return none;
    return free ? tier->FreeRewards() : tier->PremiumRewards();
}

const SeasonPassConfigNRewards::Rewards& SeasonPassConfigNRewards::GetCurrentMilestoneRewards(bool free) const {
    return GetMilestoneRewards(std::min(_seasonPassSystem.Data().RewardsMilestoneCount(), GetRewardsAmount() - 1),
                               free);
}

ChestType SeasonPassConfigNRewards::GetChestType(int index, bool free) const {
    const RCM_SeasonPassRewards* tier = Tier(index);
    if (!tier) return {};
    return RewardDefinition::GetChestTypeFromName(free ? tier->FreeChestType() : tier->PremiumChestType());
}

std::vector<RewardDefinition> SeasonPassConfigNRewards::GetRewardDefs(const Rewards& rewards) {
    std::vector<RewardDefinition> definitions;
    for (const RCM_SeasonPassReward* reward : rewards)
        if (reward) definitions.emplace_back(*reward);
    return definitions;
}

// --- the bar

int SeasonPassConfigNRewards::GetStarsToFinishCurrentBar() const {
    constexpr int kBankIsOpen = -1;
    if (_seasonPassSystem.IsBankUnlocked()) return kBankIsOpen;
    const SeasonPassData& data = _seasonPassSystem.Data();
    if (_seasonPassSystem.IsSeasonPassWaitingNext() && data.Expired()) return _seasonPassSystem.NextSeasonPassStars();
    const RCM_SeasonPassRewards* next = Tier(data.RewardsMilestoneCount() + 1);
    return next ? next->StarsThreshold() : kBankIsOpen;
}

void SeasonPassConfigNRewards::SetRewards() {
    _seasonPassSystem.Data().SetStarsNextReward(GetStarsToFinishCurrentBar());
}
