#include "services/game_server/sync/PlayerStateSyncService.h"

#include "boosters/BoosterInventory.h"
#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "city/buildings/pending/FrictionLessMetaFeature.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/TransactionInfo.h"
#include "economy/shop/ShopData.h"
#include "economy/shop/promotions/PromotionsSystem.h"
#include "economy/shop/purchases/PurchaseSystem.h"
#include "engine/assets/Assets.h"
#include "engine/streams/Timers.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/piggy_bank/PiggyBankData.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "services/game_server/NakamaServer.h"
#include "services/game_server/sync/ServerRecords.h"
#include "tutorials/TutorialsData.h"

REGISTER_ASSET(PlayerStateSyncService);

using ServerRecords::FromServerText;
using ServerRecords::ToServerText;

namespace {
const TransactionInfo kFromServer{.location = TransactionLocation::SyncFb};

// How many there are of what all devices add to and take from. What the player got on one since both were one is his:
// he may have bought it. What he spent there is spent.
template <class Record, class AmountIn>
int Together(ServerCopy copy, int own, int remote, const std::optional<Record>& ancestor, AmountIn amountIn) {
    if (copy == ServerCopy::Older) return own;
    if (copy == ServerCopy::Newer) return remote;
    if (copy == ServerCopy::Unknown || !ancestor) return std::max(own, remote);
    const std::int64_t all = std::int64_t(own) + remote - amountIn(*ancestor);
    return int(
        std::clamp<std::int64_t>(all, 0, std::numeric_limits<int>::max()));  // a damaged copy may hold any number
}

int AmountIn(const BoostersState& state, int type) {
    if (state.BoostersData)
        for (const BoostersState::Data& entry : *state.BoostersData)
            if (entry.type == type) return entry.quantity.Get();
    return 0;
}

int AmountIn(const PreLevelBoostersState& state, int type) {
    if (state.PreLevelBoostersData)
        for (const PreLevelBoostersState::PreLevelBooster& entry : *state.PreLevelBoostersData)
            if (entry._type == type) return entry._amount;
    return 0;
}

void AddClaims(std::vector<bool>& claims, const std::vector<bool>& more) {
    claims.resize(std::max(claims.size(), more.size()));
    for (std::size_t tier = 0; tier < more.size(); ++tier) claims[tier] = claims[tier] || more[tier];
}

// A newer version of the game on another device may have others.
template <class Enum>
bool IsKnown(Enum type) {
    return !EnumText(type).empty();
}
}  // namespace

PlayerData& PlayerStateSyncService::Player() const { return *playerDataSystem->PlayerData(); }

bool PlayerStateSyncService::HasBuildingStash() const {
    const auto* data = _frictionLessMetaFeature->PersistentDataHandler();
    return data && data->GetData<FrictionLessMetaData>();
}

// --- when

void PlayerStateSyncService::OnNakamaStarted() {
    _disposable.Clear();
    _stateUpdateDisposable = Timers::NextFrame([this] { StartStateUpdates(); });
}

void PlayerStateSyncService::Dispose() {
    _disposable.Clear();
    _stateUpdateDisposable.End();
    _seasonPassWriting.End();
}

void PlayerStateSyncService::StartStateUpdates() {
    SetMergeActions();
    onStartStateUpdates.Emit();
    SubscribeWrites();
    // The login may lead to another account than before: another device has merged the two.
    _stateUpdateDisposable = nakama->isUserAuthenticated.Subscribe([this](bool isAuthenticated) {
        if (isAuthenticated && _fetchedAccount != nakama->UserId()) FetchState();
    });
    _disposable += nakama->accountMerged.Subscribe([this] { FetchState(); });
}

void PlayerStateSyncService::FetchState() {
    _fetchedAccount = nakama->UserId();
    for (const Handler& handler : {coinsHandler, progressionHandler, seasonPassHandler, piggyBankHandler,
                                   boostersHandler, preLevelBoostersHandler, tutorialsHandler, buildingStashHandler})
        handler->Read();
    onFecthState.Emit();
}

void PlayerStateSyncService::SetMergeActions() {
    const auto set = [this](const Handler& handler, void (PlayerStateSyncService::*merge)(const std::string&) const) {
        handler->SetMergeAction([this, merge](const std::string& remote) { (this->*merge)(remote); });
    };
    set(coinsHandler, &PlayerStateSyncService::MergeCoins);
    set(progressionHandler, &PlayerStateSyncService::MergeLevel);
    set(boostersHandler, &PlayerStateSyncService::MergeBoosters);
    set(preLevelBoostersHandler, &PlayerStateSyncService::MergePreLevelBoosters);
    set(tutorialsHandler, &PlayerStateSyncService::MergeTutorials);
    set(buildingStashHandler, &PlayerStateSyncService::MergeBuildingStash);
    set(seasonPassHandler, &PlayerStateSyncService::MergeSeasonPass);
    set(piggyBankHandler, &PlayerStateSyncService::MergePiggyBank);
}

void PlayerStateSyncService::SubscribeWrites() {
    PlayerData& player = Player();
    _disposable += TutorialsData::OnTutorialsChanged().Subscribe([this](bool) { WriteTutorials(); });
    _disposable += BoosterInventory::OnBoostersChanged().Subscribe([this](bool) { WriteBoosters(); });
    _disposable += PreLevelBoostersInventory::OnBoostersChanged().Subscribe([this](bool) { WritePreLevelBoosters(); });
    _disposable += ServiceLocator::GetService<Purchases::PurchaseSystem>()->ProductPurchased().Subscribe(
        [this] { WriteLevel(Player().PlayerProgressionData().CurrentLevel()); });
    _disposable += player.CoinsData().CoinsReactive().OnChange([this](int count) { WriteCoins(count); });
    _disposable +=
        player.PlayerProgressionData().CurrentLevelReactive().OnChange([this](int level) { WriteLevel(level); });
    SeasonPassData& season = seasonPassSystem->Data();
    _disposable += season.StarsEarnedReactive().OnChange([this](int) { WriteSeasonPass(); });
    _disposable += season.PremiumBoughtReactive().OnChange([this](bool) { WriteSeasonPass(); });
    // Only when the frame is over, it is known whether a claim is paid at once.
    _disposable += season.ClaimsChanged().Subscribe(
        [this] { _seasonPassWriting = Timers::NextFrame([this] { WriteSeasonPass(); }); });
    _disposable += player.PiggyBankData().CoinsReactive().OnChange([this](int coins) { WritePiggyBank(coins); });
    _disposable += FrictionLessMetaData::OnBuildingsPendingChanged().Subscribe([this](bool) { WriteBuildingStash(); });
}

// --- to the server

void PlayerStateSyncService::WriteCoins(int count) const { coinsHandler->Save(ToServerText(CoinsState{count})); }
void PlayerStateSyncService::WriteLevel(int level) const {
    const bool hasNoAds = ServiceLocator::GetService<PromotionsSystem>()->HasBoughtNoAds();
    progressionHandler->Save(ToServerText(ProgressState{level, hasNoAds}));
}
void PlayerStateSyncService::WritePiggyBank(int coins) const {
    piggyBankHandler->Save(ToServerText(PiggyBankState{coins}));
}

void PlayerStateSyncService::WriteBoosters() const { boostersHandler->Save(BoostersText()); }
void PlayerStateSyncService::WritePreLevelBoosters() const { preLevelBoostersHandler->Save(PreLevelBoostersText()); }

std::string PlayerStateSyncService::BoostersText() const {
    BoostersState state{.BoostersData{std::in_place}};
    for (const auto& entry : Player().BoosterInventory().Entries())
        state.BoostersData->push_back({int(entry->type), Reactive(entry->quantity.Get()), entry->unlocked});
    return ToServerText(state);
}

std::string PlayerStateSyncService::PreLevelBoostersText() const {
    PreLevelBoostersState state{.PreLevelBoostersData{std::in_place}};
    for (const auto& booster : Player().PreLevelBoostersInventory().PreLevelBoosters())
        state.PreLevelBoostersData->push_back({int(booster->Type()), booster->AmountForNextAttempt(),
                                               booster->IsInfinite(),
                                               booster->EndOfInfinitePreboosterTimeStampSeconds()});
    return ToServerText(state);
}

void PlayerStateSyncService::WriteTutorials() const {
    tutorialsHandler->Save(ToServerText(TutorialsState{Player().TutorialsData().FinishedTutorials()}));
}

void PlayerStateSyncService::WriteBuildingStash() const {
    if (HasBuildingStash())
        buildingStashHandler->Save(ToServerText(BuildingStashState{_frictionLessMetaFeature->BuildingsPending()}));
}

void PlayerStateSyncService::WriteSeasonPass() const {
    const SeasonPassData& data = seasonPassSystem->Data();
    seasonPassHandler->Save(ToServerText(ServerRecords::SeasonPassState{
        .StarsEarned = data.StarsEarned(),
        .SpecialProgressBar = data.SpecialProgressBar(),
        .RewardsMilestoneCount = data.RewardsMilestoneCount(),
        .SeasonPassIndex = data.SeasonPassIndex(),
        .SeasonPassName = data.SeasonPassName(),
        .SeasonPassCompletedCount = data.SeasonPassCompletedCount(),
        .PremiumPassBought = data.PremiumBought(),
        .PremiumPassClaimed = data.PremiumClaimed(),
        .FreeRewardsClaimed = data.PaidMilestoneRewards(false),
        .PremiumRewardsClaimed = data.PaidMilestoneRewards(true),
        .ExpiryTimeStampSecs = data.ExpiryTimeStampSecs(),
    }));
}

// --- from the server. The larger number wins, unless it is known which one came later.

void PlayerStateSyncService::MergeCoins(const std::string& remote) const {
    CoinsData& coins = Player().CoinsData();
    const ServerCopy copy = coinsHandler->Compare(ToServerText(CoinsState{coins.Coins()}));
    const auto record = FromServerText<CoinsState>(remote);
    if (!record) return WriteCoins(coins.Coins());
    const int merged =
        Together(copy, coins.Coins(), record->Count, FromServerText<CoinsState>(coinsHandler->Ancestor()),
                 [](const CoinsState& state) { return state.Count; });
    if (merged == coins.Coins()) return WriteCoins(merged);
    coins.SetCoins(merged);
}

void PlayerStateSyncService::MergeLevel(const std::string& remote) const {
    PlayerProgressionData& progression = Player().PlayerProgressionData();
    const auto record = FromServerText<ProgressState>(remote);
    if (record && record->NoAds) Player().ShopData().SetHasNoAdsElsewhere();
    if (!record || record->Level <= progression.CurrentLevel()) return WriteLevel(progression.CurrentLevel());
    playerDataSystem->SkipSeedingCoins();
    progression.SetLevel(record->Level);
    Player().PlayerDataUpdatedFromServer();
}

void PlayerStateSyncService::MergePiggyBank(const std::string& remote) const {
    PiggyBankData& piggyBank = Player().PiggyBankData();
    const auto record = FromServerText<PiggyBankState>(remote);
    const int coins = piggyBank.Coins();
    const ServerCopy copy = piggyBankHandler->Compare(ToServerText(PiggyBankState{coins}));
    if (!record || record->Coins == coins || !Wins(copy, record->Coins > coins)) return WritePiggyBank(coins);
    piggyBank.SetCoins(record->Coins);
    if (record->Coins > coins) piggyBank.SetCanBeShown(true);
    Player().PlayerDataUpdatedFromServer();
}

void PlayerStateSyncService::MergeBoosters(const std::string& remote) const {
    BoosterInventory& inventory = Player().BoosterInventory();
    const auto record = FromServerText<BoostersState>(remote);
    const auto ancestor = FromServerText<BoostersState>(boostersHandler->Ancestor());
    const ServerCopy copy = boostersHandler->Compare(BoostersText());
    bool hasNews = boostersHandler->IsUnsent();
    if (record && record->BoostersData) {
        for (const BoostersState::Data& entry : *record->BoostersData) {
            const auto type = Boosters::BoosterTypes(entry.type);
            const int own = inventory.GetBoosterQuantity(type);
            const int quantity = Together(copy, own, entry.quantity.Get(), ancestor,
                                          [&](const BoostersState& state) { return AmountIn(state, entry.type); });
            if (!IsKnown(type) || quantity == own) continue;
            if (quantity > own)
                inventory.SetBooster(type, quantity, quantity, kFromServer);
            else
                inventory.AddBoosterToInventory(type, quantity);
            hasNews = true;
        }
    }
    if (hasNews) WriteBoosters();
}

void PlayerStateSyncService::MergePreLevelBoosters(const std::string& remote) const {
    PreLevelBoostersInventory& inventory = Player().PreLevelBoostersInventory();
    const auto record = FromServerText<PreLevelBoostersState>(remote);
    const auto ancestor = FromServerText<PreLevelBoostersState>(preLevelBoostersHandler->Ancestor());
    const ServerCopy copy = preLevelBoostersHandler->Compare(PreLevelBoostersText());
    bool hasNews = preLevelBoostersHandler->IsUnsent();
    if (record && record->PreLevelBoostersData) {
        for (const PreLevelBoostersState::PreLevelBooster& entry : *record->PreLevelBoostersData) {
            const auto type = PreLevelBoosterDef::PreLevelBoosterType(entry._type);
            const std::int64_t end = entry._isInfinite ? entry._endOfInfinitePreboosterTimeStampSeconds : 0;
            if (!IsKnown(type) || copy == ServerCopy::Older) continue;
            const auto* owned = inventory.GetPreLevelBoosterByType(type);
            const int own = owned ? owned->AmountForNextAttempt() : 0;
            const int amount = Together(copy, own, entry._amount, ancestor, [&](const PreLevelBoostersState& state) {
                return AmountIn(state, entry._type);
            });
            hasNews |= inventory.SetBooster(type, amount, end);
            if (amount < own) inventory.AddPreLevelBooster(type, amount - own, false, kFromServer);
        }
    }
    if (hasNews) WritePreLevelBoosters();
}

void PlayerStateSyncService::MergeTutorials(const std::string& remote) const {
    const auto record = FromServerText<TutorialsState>(remote);
    bool hasNews = tutorialsHandler->IsUnsent();
    if (record && record->TutorialsFinished)
        hasNews |= Player().TutorialsData().AddFinishedTutorial(*record->TutorialsFinished);
    if (hasNews) WriteTutorials();
}

void PlayerStateSyncService::MergeBuildingStash(const std::string& remote) const {
    if (!HasBuildingStash()) return;
    const auto record = FromServerText<BuildingStashState>(remote);
    const std::vector<int> own = _frictionLessMetaFeature->BuildingsPending();
    const ServerCopy copy = buildingStashHandler->Compare(ToServerText(BuildingStashState{own}));
    bool hasNews = buildingStashHandler->IsUnsent();
    if (record && record->PendingBuildingIds != own && Wins(copy, record->PendingBuildingIds.size() > own.size())) {
        _frictionLessMetaFeature->ClearPendingBuildings();
        for (const int id : record->PendingBuildingIds) _frictionLessMetaFeature->AddPendingBuilding(id);
        hasNews = true;
    }
    if (hasNews) WriteBuildingStash();
}

// The season that has come further is taken whole; any season is further than the bars that lead to the first. What was
// paid for on any device counts on all, and what was claimed on one of them is claimed.
void PlayerStateSyncService::MergeSeasonPass(const std::string& remote) const {
    SeasonPassData& data = seasonPassSystem->Data();
    auto record = FromServerText<ServerRecords::SeasonPassState>(remote);
    const bool isSameSeason = record && record->SeasonPassName == data.SeasonPassName() &&
                              record->SeasonPassCompletedCount == data.SeasonPassCompletedCount();
    const bool isSamePlayer = !seasonPassHandler->Ancestor().empty();  // else it is an account that joins this one
    if (isSameSeason && isSamePlayer) {
        AddClaims(record->FreeRewardsClaimed, data.FreeMilestoneRewards());
        AddClaims(record->PremiumRewardsClaimed, data.PremiumMilestoneRewards());
        data.SetRewardsClaimed(record->FreeRewardsClaimed, record->PremiumRewardsClaimed);
    }
    const bool hasSeason = data.WaitsForWelcome() || data.ExpiryTimeStampSecs() > 0;
    const bool isKept =
        !record || std::tuple(data.SeasonPassCompletedCount(), hasSeason, data.RewardsMilestoneCount()) >=
                       std::tuple(record->SeasonPassCompletedCount, record->ExpiryTimeStampSecs > 0,
                                  record->RewardsMilestoneCount);
    if (record && (!isKept || record->SeasonPassName == data.SeasonPassName()))
        data.SetPremiumPass(data.PremiumBought() || record->PremiumPassBought,
                            data.PremiumClaimed() || record->PremiumPassClaimed);
    if (isKept) return WriteSeasonPass();
    data.SetSeasonPassIndex(record->SeasonPassIndex, record->SeasonPassName);
    data.SetSeasonPassCompletedCount(record->SeasonPassCompletedCount);
    data.SetRewardMilestone(record->RewardsMilestoneCount);
    data.SetRewardsClaimed(record->FreeRewardsClaimed, record->PremiumRewardsClaimed);
    data.SetExpiracyTime(record->ExpiryTimeStampSecs);
    seasonPassSystem->OnSeasonReplaced();  // the length of the bar limits the stars
    data.SetStars(record->StarsEarned, record->SpecialProgressBar);
    data.OnSeasonPassLoaded();
    Player().PlayerDataUpdatedFromServer();
}
