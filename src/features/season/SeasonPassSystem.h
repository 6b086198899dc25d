#pragma once
#include "core/services/AssetSystem.h"

struct RewardDefinition;
struct TransactionInfo;

enum class SeasonPassState { NOT_PRESENTED, AVAILABLE, WAITING_NEXT };

// The season's track of rewards, which the player climbs with stars. Until it is built there is no season.
class SeasonPassSystem : public AssetSystem {
public:
    void AddStar(int stars, const TransactionInfo& info);
    void OnPurchaseSeasonPassPremium();
    void OnClaimedSeasonPassPremium();
    const Reactive<bool>& PremiumClaimed() const { return _premiumClaimed; }  // lets the player hold more lives
    int SeasonPassMaxLives() const { return 0; }
    bool IsHackToGetMoreStarsEnabled() const { return false; }  // a boost of the score
    bool IsDoubleStarForced() const { return false; }           // a video doubles the stars of a won level
    bool IsDoubleStarRVEnabled() const { return false; }

    // --- the player's way along it
    const Reactive<::SeasonPassState>& SeasonPassState() const { return _seasonPassState; }
    int SpecialProgressBar() const { return _specialProgressBar; }  // the stars on the bar
    void SetSpecialProgressBar(int stars) { _specialProgressBar = stars; }
    int StarsToFinishCurrentBar() const { return 9999; }
    bool IsBankUnlocked() const { return false; }
    std::vector<RewardDefinition> GetCurrentMilestoneRewards(bool free) const;
    void AddRewardMilestone();
    void AddRewards(const std::vector<RewardDefinition>& rewards, const TransactionInfo& info);
    void UpdateMetaLoop();
    bool StartSeasonPassIfPossible() { return false; }  // whether it has started
    // Closed, it says which reward the player was given there, if any.
    void ShowMainScreen(const std::function<void(const RewardDefinition*)>& closeRewardCallback);

private:
    Reactive<::SeasonPassState> _seasonPassState;
    int _specialProgressBar = 0;
    Reactive<bool> _premiumClaimed;
};
