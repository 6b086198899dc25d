#include "features/season/SeasonPassData.h"

#include "core/time/GameTime.h"
#include "core/time/GameTimeExtension.h"
#include "core/time/TimeUtils.h"

namespace {
std::int64_t Now() { return GameTime::CurrentGameTimeTimestamp(); }
}  // namespace

void SeasonPassData::SetSeasonPassIndex(int index, const std::string& name) {
    Change(_seasonPassIndex, index);
    Change(_seasonPassName, name);
}

void SeasonPassData::SetSeasonPassCompletedCount(int count) {
    constexpr int kMost = 10000;  // more is a damaged record
    _seasonPassCompletedName.resize(std::size_t(std::clamp(count, 0, kMost)));
    SetDirty();
}

// --- its time

bool SeasonPassData::Expired() const { return GameTime::HasPassed(_time.end); }
std::int64_t SeasonPassData::GetRemainingTime() const { return std::max<std::int64_t>(0, _time.end - Now()); }

void SeasonPassData::SetExpiracyTime(std::int64_t time) { Change(_time, {.end = time}); }

void SeasonPassData::KeepWithin(std::int64_t length) {
    if (_time.FollowClock(length)) SetDirty();
}

// --- from its start to its end

void SeasonPassData::OnSeasonPassChosen() {
    ResetSeason();
    Change(_waitsForWelcome, true);
}

void SeasonPassData::OnSeasonPassStart(int daysActive, int nextDayToShowNotification, int rewardsCount) {
    const DateTime today = DateTime::UtcNow().ToLocalTime().Date();
    _nextDayToShowGameNotification = nextDayToShowNotification;
    SetExpiracyTime(Now() + TimeUtils::GetSecondsUntilDay(today, daysActive));
    _specialProgressBar = 0;
    _freeMilestoneRewards.assign(std::size_t(rewardsCount), false);
    _premiumMilestoneRewards = _freeMilestoneRewards;
    _needsToGiveRewardAfterSeasonEnds = true;
    _waitsForWelcome = false;
    SetDirty();
    _starsEarned.Set(0);
}

void SeasonPassData::OnSeasonPassEnding() {
    Change(_seasonNeedsToFinish, true);
    Change(_needsToGiveRewardAfterSeasonEnds, false);
}

// One that was played before counts again: by their number the player's devices know which season is the latest.
void SeasonPassData::OnSeasonPassEnd(const std::string& seasonId, const std::string& graphicStyle) {
    _seasonPassCompletedName.push_back(seasonId);
    _lastGraphicStyle = graphicStyle;
    ++_seasonPassIndex;
    SetDirty();
}

void SeasonPassData::ResetSeason() {
    _starsToNextReward = _specialProgressBar = 0;
    SetExpiracyTime(-1);
    _lastTimeLostFocus = -1;
    _nextLocalNotificationToBeSent = 0;
    _nextDayToShowGameNotification = -1;
    _firstNotificationSent = _seasonNeedsToFinish = _waitsForWelcome = _isBankPaid = _isBoughtAtLastCall = false;
    _unpaidMilestone = -1;
    ClearMilestoneRewards();
    SetDirty();
    _rewardsMilestoneCount.Set(0);
    _starsEarned.Set(0);
    _premiumBought.Set(false);
    _premiumClaimed.Set(false);
}

void SeasonPassData::OnSeasonReplaced() {
    _needsToGiveRewardAfterSeasonEnds = _time.end > 0;
    _seasonNeedsToFinish = _waitsForWelcome = _isBankPaid = _isBoughtAtLastCall = false;
    _unpaidMilestone = -1;
    SetDirty();
}

void SeasonPassData::InternalReset() {
    _seasonPassIndex = 0;
    _seasonPassName.clear();
    _seasonPassCompletedName.clear();
    _lastGraphicStyle.clear();
    _isFirstTime = true;
    _needsToGiveRewardAfterSeasonEnds = false;
    ResetSeason();
}

// --- stars

int SeasonPassData::Clamped(int stars) const {
    const int most = _starsToNextReward < 0 ? std::numeric_limits<int>::max() : _starsToNextReward + kMostBeyondBar;
    return std::clamp(stars, 0, most);
}

void SeasonPassData::AddStar(int count, bool bankUnlocked) {
    const int stars = StarsEarned() + count;
    Change(_starsEarned, bankUnlocked ? std::max(0, stars) : Clamped(stars));
}

void SeasonPassData::SetStars(int stars) { Change(_starsEarned, Clamped(stars)); }
void SeasonPassData::SetStars(int stars, int specialProgressBar) {
    SetSpecialProgressBar(specialProgressBar);
    SetStars(stars);
}

// --- tiers

void SeasonPassData::AddRewardMilestone(int starsToNextReward) {
    Change(_rewardsMilestoneCount, RewardsMilestoneCount() + 1);
    SetStars(StarsEarned() - starsToNextReward);
}

void SeasonPassData::SetRewardMilestone(int count) {
    Change(_rewardsMilestoneCount, count);
    Change(_starsEarned, 0);
}

bool SeasonPassData::IsClaimedMilestoneReward(int milestoneId, bool premium) const {
    const std::vector<bool>& claimed = premium ? _premiumMilestoneRewards : _freeMilestoneRewards;
    return milestoneId >= 0 && std::size_t(milestoneId) < claimed.size() && claimed[std::size_t(milestoneId)];
}

// An update may change the number of tiers while the season runs. What was claimed stays so, also if they come back.
void SeasonPassData::ClaimMilestoneReward(int milestoneId, bool premium, int rewardsCount) {
    if (milestoneId < 0 || milestoneId >= rewardsCount) return;
    for (std::vector<bool>* claimed : {&_freeMilestoneRewards, &_premiumMilestoneRewards})
        claimed->resize(std::max(claimed->size(), std::size_t(rewardsCount)));
    (premium ? _premiumMilestoneRewards : _freeMilestoneRewards)[std::size_t(milestoneId)] = true;
    SetDirty();
    _claimsChanged.Emit();
}

void SeasonPassData::SetPaysLater(int milestoneId, bool premium) {
    _unpaidMilestone = milestoneId;
    _isUnpaidPremium = premium;
    SetDirty();
}

void SeasonPassData::OnPaid() {
    Change(_unpaidMilestone, -1);
    _claimsChanged.Emit();
}

std::vector<bool> SeasonPassData::PaidMilestoneRewards(bool premium) const {
    std::vector<bool> paid = premium ? _premiumMilestoneRewards : _freeMilestoneRewards;
    const bool isOneUnpaid = _isUnpaidPremium == premium && _unpaidMilestone >= 0;
    if (isOneUnpaid && std::size_t(_unpaidMilestone) < paid.size()) paid[std::size_t(_unpaidMilestone)] = false;
    return paid;
}

// What the last run didn't come to pay can be claimed again.
void SeasonPassData::Loaded() {
    JsonComposedPersistentData::Loaded();
    SetRewardsClaimed(PaidMilestoneRewards(false), PaidMilestoneRewards(true));
    OnPaid();
}

void SeasonPassData::ClearMilestoneRewards() {
    _freeMilestoneRewards.assign(_freeMilestoneRewards.size(), false);
    _premiumMilestoneRewards.assign(_premiumMilestoneRewards.size(), false);
    SetDirty();
}

void SeasonPassData::SetRewardsClaimed(std::vector<bool> free, std::vector<bool> premium) {
    Change(_freeMilestoneRewards, std::move(free));
    Change(_premiumMilestoneRewards, std::move(premium));
}

void SeasonPassData::OnPremiumBought() {
    if (_seasonNeedsToFinish) Change(_isBoughtAtLastCall, true);
    Change(_premiumBought, true);
}

void SeasonPassData::SetPremiumPass(bool bought, bool claimed) {
    Change(_premiumBought, bought);
    Change(_premiumClaimed, claimed);
}

void SeasonPassData::SetLastTimeWentBackground() {
    Change(_lastTimeLostFocus, GameTimeExtension::CurrentLocalGameTimeTimestamp());
}
