#pragma once
#include "core/persistence/JsonComposedPersistentData.h"
#include "core/time/GivenTime.h"

// The player's season as it is saved: when it ends, the stars, and which tiers were reached and claimed. Before the
// first season it counts the bars that lead there.
class SeasonPassData : public JsonComposedPersistentData {
public:
    static constexpr int kMostBeyondBar = 5;  // stars that wait for the next bar

    SeasonPassData() : JsonComposedPersistentData("season_pass_data") {}

    // --- which season it is
    int SeasonPassIndex() const { return _seasonPassIndex; }
    const std::string& SeasonPassName() const { return _seasonPassName; }  // its eventName; empty before any was chosen
    void SetSeasonPassIndex(int index, const std::string& name);
    const std::vector<std::string>& SeasonPassCompletedNames() const { return _seasonPassCompletedName; }  // their ids
    int SeasonPassCompletedCount() const { return int(_seasonPassCompletedName.size()); }
    void SetSeasonPassCompletedCount(int count);  // those of another device have no ids here
    const std::string& LastGraphicStyle() const { return _lastGraphicStyle; }

    // --- its time
    bool Expired() const;
    std::int64_t GetRemainingTime() const;  // in seconds
    std::int64_t ExpiryTimeStampSecs() const { return _time.end; }
    void SetExpiracyTime(std::int64_t time);
    void KeepWithin(std::int64_t length);  // it lasts no longer because the clock was ahead

    // --- from its start to its end
    bool WaitsForWelcome() const { return _waitsForWelcome; }  // begun, but its clock doesn't run yet
    void OnSeasonPassChosen();
    void OnSeasonPassStart(int daysActive, int nextDayToShowNotification, int rewardsCount);
    bool NeedsToGiveRewardAfterSeasonEnds() const { return _needsToGiveRewardAfterSeasonEnds; }
    bool SeasonNeedsToFinish() const { return _seasonNeedsToFinish; }  // its end has begun
    void OnSeasonPassEnding();
    bool IsBankPaid() const { return _isBankPaid; }  // at this end
    void OnBankPaid() { Change(_isBankPaid, true); }
    void OnSeasonPassEnd(const std::string& seasonId, const std::string& graphicStyle);
    void ResetSeason();
    void OnSeasonReplaced();  // by another device's, which has its end before it

    // --- stars. Those earned run ahead of those that the main screen's bar has counted.
    int StarsEarned() const { return _starsEarned.Get(); }
    const Reactive<int>& StarsEarnedReactive() const { return _starsEarned; }
    void AddStar(int count, bool bankUnlocked);
    void SetStars(int stars);
    void SetStars(int stars, int specialProgressBar);
    int SpecialProgressBar() const { return _specialProgressBar; }  // those of the bank once it is open
    void SetSpecialProgressBar(int stars) { Change(_specialProgressBar, stars); }
    int StarsToNextReward() const { return _starsToNextReward; }  // below 0 once the bank is open
    void SetStarsNextReward(int stars) { Change(_starsToNextReward, stars); }

    // --- tiers
    int RewardsMilestoneCount() const { return _rewardsMilestoneCount.Get(); }
    const Reactive<int>& RewardsMilestoneCountReactive() const { return _rewardsMilestoneCount; }
    void AddRewardMilestone(int starsToNextReward);
    void SetRewardMilestone(int count);
    bool HasMilestoneRewards() const { return !_freeMilestoneRewards.empty(); }
    bool IsClaimedMilestoneReward(int milestoneId, bool premium) const;
    void ClaimMilestoneReward(int milestoneId, bool premium, int rewardsCount);
    void ClearMilestoneRewards();
    void SetPaysLater(int milestoneId, bool premium);  // a claim that is lost with the game until it is paid
    void OnPaid();
    const std::vector<bool>& FreeMilestoneRewards() const { return _freeMilestoneRewards; }
    const std::vector<bool>& PremiumMilestoneRewards() const { return _premiumMilestoneRewards; }
    std::vector<bool> PaidMilestoneRewards(bool premium) const;  // without such a claim
    Subject<>& ClaimsChanged() { return _claimsChanged; }
    void SetRewardsClaimed(std::vector<bool> free, std::vector<bool> premium);

    // --- the premium track
    bool PremiumBought() const { return _premiumBought.Get(); }
    const Reactive<bool>& PremiumBoughtReactive() const { return _premiumBought; }
    bool PremiumClaimed() const { return _premiumClaimed.Get(); }
    const Reactive<bool>& PremiumClaimedReactive() const { return _premiumClaimed; }
    void OnPremiumBought();
    bool IsBoughtAtLastCall() const { return _isBoughtAtLastCall; }  // when the season was over
    void SetPremiumPass(bool bought, bool claimed);

    // --- reminders
    int NextDayToShowGameNotification() const { return _nextDayToShowGameNotification; }  // days left; -1 for none
    void SetNextDayToShowGameNotification(int day) { Change(_nextDayToShowGameNotification, day); }
    int NextLocalNotificationToBeSent() const { return _nextLocalNotificationToBeSent; }
    void SetNextLocalNotificationToBeSent(int tiers) { Change(_nextLocalNotificationToBeSent, tiers); }
    bool FirstNotificationSent() const { return _firstNotificationSent; }
    void SetFirstNotificationSent(bool isSent) { Change(_firstNotificationSent, isSent); }
    std::int64_t LastTimeLostFocus() const { return _lastTimeLostFocus; }
    void SetLastTimeWentBackground();

    // --- players from before there were seasons, and other devices
    bool IsFirstTime() const { return _isFirstTime; }
    void OnSeasonPassLoaded() { Change(_isFirstTime, false); }

    void InternalReset() override;
    void Loaded() override;

    FIELDS_OF(JsonComposedPersistentData, _isFirstTime, _needsToGiveRewardAfterSeasonEnds, _seasonNeedsToFinish,
              _seasonPassIndex, _seasonPassName, _seasonPassCompletedName, _lastGraphicStyle,
              _nextDayToShowGameNotification, _nextLocalNotificationToBeSent, _firstNotificationSent,
              (_time.end, "_expiryTimeStampSecs"), _lastTimeLostFocus, _specialProgressBar, _starsToNextReward,
              _freeMilestoneRewards, _premiumMilestoneRewards, _premiumBought, _premiumClaimed, _rewardsMilestoneCount,
              _starsEarned, _waitsForWelcome, _isBankPaid, _unpaidMilestone, _isUnpaidPremium, _isBoughtAtLastCall,
              (_time.setBack, "_setBackSecs"))

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    int Clamped(int stars) const;

    bool _isFirstTime = true, _needsToGiveRewardAfterSeasonEnds = true, _seasonNeedsToFinish = false;
    int _seasonPassIndex = 0;
    std::string _seasonPassName;
    std::vector<std::string> _seasonPassCompletedName;
    std::string _lastGraphicStyle;
    int _nextDayToShowGameNotification = -1, _nextLocalNotificationToBeSent = 0;
    bool _firstNotificationSent = false;
    GivenTime _time{.end = -1};
    std::int64_t _lastTimeLostFocus = -1;
    int _specialProgressBar = 0, _starsToNextReward = 0;
    std::vector<bool> _freeMilestoneRewards, _premiumMilestoneRewards;
    Reactive<bool> _premiumBought, _premiumClaimed;
    Reactive<int> _rewardsMilestoneCount, _starsEarned;
    bool _waitsForWelcome = false, _isBankPaid = false;
    int _unpaidMilestone = -1;
    bool _isUnpaidPremium = false, _isBoughtAtLastCall = false;
    Subject<> _claimsChanged;
};
