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

// How many there are of what all devices add to and take from: what the player got or spent on any of them since all
// were one counts. Of two accounts the better one does. A damaged copy may hold any number: it must not overflow later.
template <class Record, class AmountIn>
int Together(int own, int remote, const std::optional<Record>& ancestor, AmountIn amountIn) {
    constexpr int kMost = 1'000'000'000;
    if (!ancestor) return std::min(std::max(own, remote), kMost);
    const std::int64_t all = std::int64_t(own) + remote - std::invoke(amountIn, *ancestor);
    return int(std::clamp<std::int64_t>(all, 0, kMost));
}

std::vector<int> Together(std::vector<int> own, std::vector<int> remote,
                          const std::optional<BuildingStashState>& ancestor) {
    if (!ancestor) return remote.size() > own.size() ? remote : own;
    if (own == ancestor->PendingBuildingIds) return remote;
    const auto takeOne = [](std::vector<int>& ids, int id) {
        const auto found = std::ranges::find(ids, id);
        if (found == ids.end()) return false;
        ids.erase(found);
        return true;
    };
    for (const int id : ancestor->PendingBuildingIds)
        if (!takeOne(remote, id)) takeOne(own, id);
    own.insert(own.end(), remote.begin(), remote.end());
    return own;
}

int AmountIn(const BoostersState& state, int type) {
    if (state.BoostersData)
        for (const BoostersState::Data& entry : *state.BoostersData)
            if (entry.type == type) return entry.quantity.Get();
    return 0;
}

PreLevelBoostersState::PreLevelBooster EntryIn(const PreLevelBoostersState& state, int type) {
    if (state.PreLevelBoostersData)
        for (const PreLevelBoostersState::PreLevelBooster& entry : *state.PreLevelBoostersData)
            if (entry._type == type) return entry;
    return {};
}

// Those that are older count only where they are in the claims: else they were made in an account that was given up.
void AddClaims(std::vector<bool>& claims, const std::vector<bool>& own, std::vector<bool> older) {
    claims.resize(std::max(claims.size(), own.size()));
    older.resize(claims.size());
    for (std::size_t tier = 0; tier < own.size(); ++tier) claims[tier] = claims[tier] || (own[tier] && !older[tier]);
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

void PlayerStateSyncService::WriteBoosters() const {
    BoostersState state{.BoostersData{std::in_place}};
    for (const auto& entry : Player().BoosterInventory().Entries())
        state.BoostersData->push_back({int(entry->type), Reactive(entry->quantity.Get()), entry->unlocked});
    boostersHandler->Save(ToServerText(state));
}

void PlayerStateSyncService::WritePreLevelBoosters() const {
    PreLevelBoostersState state{.PreLevelBoostersData{std::in_place}};
    for (const auto& booster : Player().PreLevelBoostersInventory().PreLevelBoosters())
        state.PreLevelBoostersData->push_back({int(booster->Type()), booster->AmountForNextAttempt(),
                                               booster->IsInfinite(),
                                               booster->EndOfInfinitePreboosterTimeStampSeconds()});
    preLevelBoostersHandler->Save(ToServerText(state));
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

// --- from the server

void PlayerStateSyncService::MergeCoins(const std::string& remote) const {
    CoinsData& coins = Player().CoinsData();
    const auto record = FromServerText<CoinsState>(remote);
    const auto ancestor = FromServerText<CoinsState>(coinsHandler->Ancestor());
    if (record) coins.SetCoins(Together(coins.Coins(), record->Count, ancestor, &CoinsState::Count));
    WriteCoins(coins.Coins());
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
    const auto ancestor = FromServerText<PiggyBankState>(piggyBankHandler->Ancestor());
    const int own = piggyBank.Coins();
    const int coins = record ? Together(own, record->Coins, ancestor, &PiggyBankState::Coins) : own;
    if (coins != own) {
        piggyBank.SetCoins(coins);
        if (coins > own) piggyBank.SetCanBeShown(true);
        Player().PlayerDataUpdatedFromServer();
    }
    WritePiggyBank(coins);
}

void PlayerStateSyncService::MergeBoosters(const std::string& remote) const {
    BoosterInventory& inventory = Player().BoosterInventory();
    const auto record = FromServerText<BoostersState>(remote);
    const auto ancestor = FromServerText<BoostersState>(boostersHandler->Ancestor());
    if (record && record->BoostersData) {
        for (const BoostersState::Data& entry : *record->BoostersData) {
            const auto type = Boosters::BoosterTypes(entry.type);
            const int own = inventory.GetBoosterQuantity(type);
            const int quantity = Together(own, entry.quantity.Get(), ancestor,
                                          [&](const BoostersState& state) { return AmountIn(state, entry.type); });
            if (!IsKnown(type) || quantity == own) continue;
            if (quantity > own)
                inventory.SetBooster(type, quantity, quantity, kFromServer);
            else
                inventory.AddBoosterToInventory(type, quantity);
        }
    }
    WriteBoosters();
}

void PlayerStateSyncService::MergePreLevelBoosters(const std::string& remote) const {
    PreLevelBoostersInventory& inventory = Player().PreLevelBoostersInventory();
    const auto record = FromServerText<PreLevelBoostersState>(remote);
    const auto ancestor = FromServerText<PreLevelBoostersState>(preLevelBoostersHandler->Ancestor());
    if (record && record->PreLevelBoostersData) {
        for (const PreLevelBoostersState::PreLevelBooster& entry : *record->PreLevelBoostersData) {
            const auto type = PreLevelBoosterDef::PreLevelBoosterType(entry._type);
            if (!IsKnown(type)) continue;
            const auto* owned = inventory.GetPreLevelBoosterByType(type);
            const int own = owned ? owned->AmountForNextAttempt() : 0;
            const int amount = Together(own, entry._amount, ancestor, [&](const PreLevelBoostersState& state) {
                return EntryIn(state, entry._type)._amount;
            });
            // One that is known already may have been shortened by the clock.
            const std::int64_t end = entry._endOfInfinitePreboosterTimeStampSeconds;
            const bool isNew =
                !ancestor || EntryIn(*ancestor, entry._type)._endOfInfinitePreboosterTimeStampSeconds != end;
            inventory.SetBooster(type, amount, entry._isInfinite && isNew ? end : 0);
            if (amount < own) inventory.AddPreLevelBooster(type, amount - own, false, kFromServer);
        }
    }
    WritePreLevelBoosters();
}

void PlayerStateSyncService::MergeTutorials(const std::string& remote) const {
    const auto record = FromServerText<TutorialsState>(remote);
    if (record && record->TutorialsFinished) Player().TutorialsData().AddFinishedTutorial(*record->TutorialsFinished);
    WriteTutorials();
}

// What was won on any device since all were one waits on all; what was placed on one of them waits no more.
void PlayerStateSyncService::MergeBuildingStash(const std::string& remote) const {
    if (!HasBuildingStash()) return;
    const auto record = FromServerText<BuildingStashState>(remote);
    const auto ancestor = FromServerText<BuildingStashState>(buildingStashHandler->Ancestor());
    const std::vector<int> own = _frictionLessMetaFeature->BuildingsPending();
    const std::vector<int> all = record ? Together(own, record->PendingBuildingIds, ancestor) : own;
    if (all != own) {
        _frictionLessMetaFeature->ClearPendingBuildings();
        for (const int id : all) _frictionLessMetaFeature->AddPendingBuilding(id);
    }
    WriteBuildingStash();
}

// The season that has come further is taken whole; any season is further than the bars that lead to the first. The
// stars that another device has won in its last bar since all were one add to it. What was paid for on any device
// counts on all, and what was claimed on one of them is claimed.
void PlayerStateSyncService::MergeSeasonPass(const std::string& remote) const {
    SeasonPassData& data = seasonPassSystem->Data();
    auto record = FromServerText<ServerRecords::SeasonPassState>(remote);
    const auto ancestor = FromServerText<ServerRecords::SeasonPassState>(seasonPassHandler->Ancestor());
    const auto isOfThisSeason = [&data](const ServerRecords::SeasonPassState& state) {
        return state.SeasonPassName == data.SeasonPassName() &&
               state.SeasonPassCompletedCount == data.SeasonPassCompletedCount();
    };
    if (record && isOfThisSeason(*record) && ancestor) {  // else it is an account that joins this one
        const auto older = isOfThisSeason(*ancestor) ? *ancestor : ServerRecords::SeasonPassState();
        AddClaims(record->FreeRewardsClaimed, data.FreeMilestoneRewards(), older.FreeRewardsClaimed);
        AddClaims(record->PremiumRewardsClaimed, data.PremiumMilestoneRewards(), older.PremiumRewardsClaimed);
        data.SetRewardsClaimed(record->FreeRewardsClaimed, record->PremiumRewardsClaimed);
    }
    enum Phase { NoSeason, Welcome, Season };  // one that still waits for its welcome here may run elsewhere
    const auto phaseOf = [](std::int64_t end) { return end > 0 ? Season : NoSeason; };
    const Phase phase = data.WaitsForWelcome() ? Welcome : phaseOf(data.ExpiryTimeStampSecs());
    const std::tuple own(data.SeasonPassCompletedCount(), phase, data.RewardsMilestoneCount());
    const auto reached = [phaseOf](const ServerRecords::SeasonPassState& state) {
        return std::tuple(state.SeasonPassCompletedCount, phaseOf(state.ExpiryTimeStampSecs),
                          state.RewardsMilestoneCount);
    };
    const bool isKept = !record || own >= reached(*record);
    int stars = data.StarsEarned();
    if (record) {
        const std::pair here(own, stars), there(reached(*record), record->StarsEarned);
        const auto& [bar, others] = std::min(here, there);
        stars = std::max(here, there).second;
        const bool isOneSeason = data.SeasonPassCompletedCount() == record->SeasonPassCompletedCount &&
                                 phase == phaseOf(record->ExpiryTimeStampSecs);
        const auto starsIn = [&](const auto& state) { return bar == reached(state) ? state.StarsEarned : 0; };
        if (ancestor && isOneSeason) stars = std::max(stars, Together(stars, others, ancestor, starsIn));
    }
    if (record && (!isKept || record->SeasonPassName == data.SeasonPassName()))
        data.SetPremiumPass(data.PremiumBought() || record->PremiumPassBought,
                            data.PremiumClaimed() || record->PremiumPassClaimed);
    if (!isKept) {
        data.SetSeasonPassIndex(record->SeasonPassIndex, record->SeasonPassName);
        data.SetSeasonPassCompletedCount(record->SeasonPassCompletedCount);
        data.SetRewardMilestone(record->RewardsMilestoneCount);
        data.SetRewardsClaimed(record->FreeRewardsClaimed, record->PremiumRewardsClaimed);
        data.SetExpiracyTime(record->ExpiryTimeStampSecs);
        seasonPassSystem->OnSeasonReplaced();  // the length of the bar limits the stars
        data.OnSeasonPassLoaded();
        Player().PlayerDataUpdatedFromServer();
    }
    data.SetStars(stars, isKept ? data.SpecialProgressBar() : record->SpecialProgressBar);
    WriteSeasonPass();
}
