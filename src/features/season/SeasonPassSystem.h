#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "core/services/AssetSystem.h"

class BuildingDefinition;
class CityMainScreenController;
class MainScreen;
class MainScreenCommandQueue;
class PersistenceDataSystem;
class PlayerDataSystem;
class PreSeasonPassRewards;
class ProductPackageDefinition;
class RemoteSettingsSystem;
class RewardsSystem;
class SeasonPassConfigNRewards;
class SeasonPassData;
class SeasonPassLocalNotificationController;
class SeasonPassRewards;
class SeasonPassTracking;
class SeasonPassUiController;
class TooltipData;
enum class ChestType;
enum class ERewardType;
struct RewardDefinition;
struct TransactionInfo;
namespace Tamber::Data::Remote::Config::Model {
class RCM_SeasonPassConfig;
}

// Seasons of some weeks, in which the stars of won levels fill bars. Each full bar reaches the next tier, which has a
// reward for everybody and one for those who bought the premium track. Stars beyond the last tier go to a bank that is
// paid at the end. Before a player's first season, and between two, there are bars as well.
class SeasonPassSystem : public AssetSystem {
public:
    enum class SeasonPassState {
        NOT_PRESENTED,  // not yet for this player: the bars that lead to his first season
        AVAILABLE,      // a season runs, or is over and still has to pay
        WAITING_NEXT    // the bar that leads to the next one
    };
    using Callback = std::function<void()>;
    using CloseCallback =
        std::function<void(const RewardDefinition* specialReward)>;  // a building to be placed, if any
    using Rewards = std::vector<RewardDefinition>;
    using SharedProduct = std::shared_ptr<ProductPackageDefinition>;
    using RCM_SeasonPassConfig = Tamber::Data::Remote::Config::Model::RCM_SeasonPassConfig;
    static constexpr int kNeverFull = 9999;  // the stars of a bar that can't be filled

    SeasonPassSystem();
    ~SeasonPassSystem() override;

    // --- where the player stands
    const Reactive<SeasonPassState>& GetState() const { return _seasonPassState; }
    bool IsSeasonPassAvailable() const { return _seasonPassState.Get() == SeasonPassState::AVAILABLE; }
    bool IsSeasonPassWaitingNext() const { return _seasonPassState.Get() == SeasonPassState::WAITING_NEXT; }
    bool IsAvailable() const;    // switched on, or a season of before that still runs
    bool IsRightLevel() const;   // and the player has come far enough
    bool MayHaveSeason() const;  // or has taken one over from another device, and his level is still on its way
    bool IsRightLevelDoubleStars() const;
    bool IsBankUnlocked() const;     // the last tier is reached
    int GetAmountOfRewards() const;  // the tiers of the season, else the rewards of the bar
    SeasonPassData& Data() const { return *_data; }
    SeasonPassConfigNRewards& Config() const { return *_seasonPassConfigNRewards; }
    const RCM_SeasonPassConfig& Settings() const { return *_settings; }
    const Reactive<int>& RewardsMilestoneCount() const;
    const Reactive<bool>& PremiumBought() const;
    const Reactive<bool>& PremiumClaimed() const;  // lets the player hold more lives
    int NextSeasonPassStars() const;
    int SeasonPassMaxLives() const;
    int SeasonPassEgpExtraMoves() const;
    bool HaveRewardsReadyToClaimed() const;

    // --- its style, for the city and the season's own screens
    const std::string& SeasonPassGraphicStyle(bool fromUi) const;
    bool HasGraphicStyle() const;
    bool UpdateCityGraphics() const;

    // --- stars and tiers: a won level adds stars, the main screen counts them into its bar and takes a full one off
    void AddStar(int stars, const TransactionInfo& info);
    int SpecialProgressBar() const;  // the stars on the main screen's bar
    void SetSpecialProgressBar(int stars);
    int StarsToFinishCurrentBar() const;  // kNeverFull once the bank is open
    void AddRewardMilestone();
    void UpdateMetaLoop();                     // the size of the current bar
    bool IsHackToGetMoreStarsEnabled() const;  // a boost of the score
    bool IsDoubleStarRVEnabled() const;        // a video doubles the stars of a won level
    bool IsDoubleStarForced() const { return _doubleStarsRVForced; }

    // --- rewards
    Rewards GetCurrentMilestoneRewards(bool free) const;  // of the last tier reached, or of the bar before a season
    Rewards GetMilestoneRewards(int index, bool free) const;
    ::ChestType GetChestType(int index, bool free) const;
    void GiveRewards(int index, bool free, Callback onRewardsGiven);  // of a tier that was just claimed
    void OnRewardGiven(int index, bool free);
    void AddRewards(const Rewards& rewards, const TransactionInfo& info);
    void AddReward(const RewardDefinition& reward, const TransactionInfo& info);
    void AddSafeReward(const RewardDefinition& reward, const TransactionInfo& info);  // what the bank pays
    void AddAnimatedRewards(const Rewards& rewards, const TransactionInfo& info, Callback onFinished);
    void OpenChest(::ChestType chestType, const Rewards& rewards, Callback onRewardGiven);
    void AddLeftoversRewardsAfterSeasonEnds(SeasonPassRewards& leftovers, Callback rewardsFinished);

    // --- from one season to the next
    bool StartSeasonPassIfPossible();
    bool SeasonNeedsToStart() const { return _seasonNeedsToStart; }  // its welcome is still to be shown
    void ShowWelcomeScreen(Callback closeCallback);
    int GetNextDayToShowNotification() const;  // days before the end; -1 for none
    void ShowGameNotificationReminder(int daysLeft, Callback finishCallback);
    void EndCurrentSeasonPass(Callback finishCallback);

    // --- its screens. Closed, the season's own says which building the player has claimed there, if any.
    void ShowMainScreen(CloseCallback closeRewardCallback, Callback closeCallback = {});
    void ShowComingSoonScreen();
    void ShowSeasonPassEndsScreen();
    void ShowBuyScreen(const TransactionInfo& info, const SharedProduct& product,
                       std::function<void(const SharedProduct&)> onProductPurchased);
    SeasonPassUiController* UiController() const { return _seasonPassUiController.get(); }  // none while the game ends

    // --- the premium track
    const SharedProduct& Product() const { return _product; }
    const SharedProduct& LastCallBankProduct() const { return _lastCallBankProduct; }
    const SharedProduct& LastCallNoBankProduct() const { return _lastCallNoBankProduct; }
    void BuyProduct(const TransactionInfo& info, const SharedProduct& product,
                    std::function<void(const SharedProduct&)> onProductPurchased, Callback onProductFailed = {});
    void OnPurchaseSeasonPassPremium();
    void OnClaimedSeasonPassPremium();

    // --- the city, which places the buildings
    void SetCityMainScreenController(::CityMainScreenController& controller);
    ::CityMainScreenController* CityMainScreenController() const { return _cityMainScreenController; }

    // --- another device's season was taken over: call it before its stars are set
    void OnSeasonReplaced();

    // --- for testers
    bool IsDebugLocalNotificationsEnabled = false, IsDebugDates = false;
    int CurrentMonth() const { return _currentMonth; }
    int CurrentDay() const { return _currentDay; }
    void SetMonth(int month) { _currentMonth = std::clamp(month, 1, 12); }
    void SetDay(int day) { _currentDay = std::clamp(day, 1, 28); }
    void ForceStarsHack() { _starsHackForced = true; }
    void ForceDoubleStarsRV() { _doubleStarsRVForced = true; }
    void ForceSeasonPassEnd();
    void PassDay();
    void ForcePremium();
    void ForceFree();
    void ForceRewardMilestone(int count) { SetMilestone(count); }
    void ResetSeason();

    void Init(OnSystemInit onSystemInit) override;
    void OnAllSystemsReady() override;
    void OnReloadingGame() override { _cityMainScreenController = nullptr; }
    void OnLogInGame() override;
    void UpdateSystem() override;
    void _OnApplicationFocus(bool hasFocus) override;
    void _OnApplicationQuit() override;
    void OnGameDestroy() override;

    FIELDS(_playerDataSystem, _remoteSettingsSystem, _persistenceDataSystem, _mainScreenCommandQueue, _tooltipData)

private:
    int CurrentLevel() const;
    bool HasSeasonToPay() const;  // over, but its rewards are still to come
    bool HasSeason() const { return IsSeasonPassAvailable() || HasSeasonToPay(); }
    void InitSeasonPassState();
    void KeepWithinItsLength();
    void Reset();

    void GiveBuilding(int index, bool free, const RewardDefinition& building);
    const BuildingDefinition* ShowPopupForSpecialBuildingGiven(const RewardDefinition& reward, Callback closeCallback);
    void GiveAfterPopup(int index, bool free, const RewardDefinition& reward, const TransactionInfo& info);
    void OpenLeftoversAfterSeasonEnds();
    void OnWelcomeScreenClosed(const Callback& closeCallback);
    void EndCurrentSeasonPassCallback();

    // --- players who had come far before there were seasons
    void ConvertOldUsersIntoSeasonPass();
    void SetFirstMilestone(bool hasFruitBuilding);
    void SetMilestone(int count);
    void SetFruitsBuildingMilestone();
    void SetOldUsersIntoSeasonPass(ERewardType rewardType);

    Link<PlayerDataSystem> _playerDataSystem;
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<PersistenceDataSystem> _persistenceDataSystem;
    Link<MainScreenCommandQueue> _mainScreenCommandQueue;
    Link<TooltipData> _tooltipData;

    std::shared_ptr<SeasonPassData> _data;
    const RCM_SeasonPassConfig* _settings = nullptr;
    RewardsSystem* _rewardsSystem = nullptr;
    std::unique_ptr<PreSeasonPassRewards> _preSeasonPassRewards;
    std::unique_ptr<SeasonPassConfigNRewards> _seasonPassConfigNRewards;
    std::unique_ptr<SeasonPassUiController> _seasonPassUiController;
    std::unique_ptr<SeasonPassLocalNotificationController> _seasonPassLNController;
    std::unique_ptr<SeasonPassTracking> _tracking;
    SharedProduct _product, _lastCallBankProduct, _lastCallNoBankProduct;

    Reactive<SeasonPassState> _seasonPassState;
    SeasonPassState _stateBeforeStartSeason{};
    bool _seasonNeedsToStart = false, _isTimeAwaited = false;
    Callback _onRewardsGiven, _rewardsEndFinished;
    Ref<MainScreen> _endShownOver;  // while a season's end is being shown
    std::vector<Callback> _onSeasonEnded;
    SeasonPassRewards* _leftovers = nullptr;
    ::CityMainScreenController* _cityMainScreenController = nullptr;

    int _currentMonth = 1, _currentDay = 1;
    bool _starsHackForced = false, _doubleStarsRVForced = false;
    Subscriptions _disposables;
};
ENUM_NAMES(SeasonPassSystem::SeasonPassState, NOT_PRESENTED, AVAILABLE, WAITING_NEXT)
