#include "boosters/prelevel/PreLevelBoostersInventory.h"

#include "core/time/GameTime.h"
#include "economy/currencies/TransactionInfo.h"
#include "services/tracking/GameTrackingSystem.h"
#include "services/tracking/names/TrackingConverters.h"

using PreLevelBooster = PreLevelBoostersInventory::PreLevelBooster;

namespace {
const TransactionInfo kSetup{.location = TransactionLocation::Setup,
                             .placement = Tracking::TransactionPlacement::initial_seeding,
                             .subPlacement = Tracking::TransactionSubPlacement::from_meta};

bool IsOutsideTheGame(const TransactionInfo& info) {
    return info.location == TransactionLocation::Cheat || info.location == TransactionLocation::SyncFb;
}
}  // namespace

void PreLevelBooster::AddAmount(int amount, bool isInfinite) {
    if (isInfinite)
        EnableInfinitePreBooster(amount, GameTime::CurrentGameTimeTimestamp());
    else
        SetAmount(std::max(0, _amount + amount));
}

void PreLevelBooster::GiveBackStake() {
    SetAmount(AmountForNextAttempt());
    PutAtStake(0);
}

void PreLevelBooster::EnableInfinitePreBooster(int duration, std::int64_t now) {
    _infiniteTime.Extend(duration, now);
    SetDirty();
    Change(_isInfinite, true);
}

void PreLevelBooster::FollowClock() {
    if (_infiniteTime.FollowClock()) SetDirty();
}

void PreLevelBooster::DisableInfinite() {
    Change(_isInfinite, false);
    Change(_infiniteTime, {});
}

void PreLevelBooster::InternalReset() {
    SetType(PreLevelBoosterDef::None);
    SetAmount(0);
    PutAtStake(0);
    DisableInfinite();
}

Subject<bool>& PreLevelBoostersInventory::OnBoostersChanged() {
    static Subject<bool> subject;
    return subject;
}

PreLevelBooster* PreLevelBoostersInventory::GetPreLevelBoosterByType(PreLevelBoosterType type) const {
    for (const auto& booster : _boosterInventory)
        if (booster->Type() == type) return booster.get();
    return nullptr;
}

PreLevelBooster& PreLevelBoostersInventory::GetBoosterData(PreLevelBoosterType type) {
    if (PreLevelBooster* booster = GetPreLevelBoosterByType(type)) return *booster;
    PreLevelBooster& made = *_boosterInventory.emplace_back(std::make_unique<PreLevelBooster>());
    Attach(made);
    made.SetType(type);
    return made;
}

int PreLevelBoostersInventory::GetBoosterAmountOfType(PreLevelBoosterType type) const {
    const PreLevelBooster* booster = GetPreLevelBoosterByType(type);
    return booster ? booster->Amount() : 0;
}

std::int64_t PreLevelBoostersInventory::GetInfinitePreBoosterDurationSeconds(PreLevelBoosterType type) const {
    const PreLevelBooster* booster = GetPreLevelBoosterByType(type);
    if (!booster || !booster->IsInfinite()) return 0;
    return std::max<std::int64_t>(
        0, booster->EndOfInfinitePreboosterTimeStampSeconds() - GameTime::CurrentGameTimeTimestamp());
}

void PreLevelBoostersInventory::UpdateInfiniteBoosters() {
    for (const auto& booster : _boosterInventory) {
        booster->FollowClock();
        if (booster->IsInfinite() && GameTime::HasPassed(booster->EndOfInfinitePreboosterTimeStampSeconds()))
            booster->DisableInfinite();
    }
}

void PreLevelBoostersInventory::LoseStakes() {
    for (const auto& booster : _boosterInventory) booster->PutAtStake(0);
}

// Analytics was told that they are spent.
void PreLevelBoostersInventory::GiveBackStakes() {
    const TransactionInfo info{.location = TransactionLocation::PreLevelBoosters,
                               .placement = Tracking::TransactionPlacement::pre_game_booster_popup,
                               .subPlacement = Tracking::TransactionSubPlacement::from_level};
    for (const auto& booster : _boosterInventory) {
        const int stake = booster->AmountForNextAttempt() - booster->Amount();
        booster->GiveBackStake();
        if (stake > 0) TrackTransaction(booster->Type(), TransactionType::In, stake, info);
    }
}

void PreLevelBoostersInventory::AddPreLevelBooster(PreLevelBoosterType type, int amount, bool isInfinite,
                                                   const TransactionInfo& info) {
    GetBoosterData(type).AddAmount(amount, isInfinite);
    const bool isBought = info.location == TransactionLocation::Store;
    const bool isGift = amount > 0 && !isBought && info.location != TransactionLocation::Setup;
    if (auto* tracking = GameTrackingSystem::Find(); tracking && isGift && !IsOutsideTheGame(info))
        tracking->TrackPreLevelBoosterGiven(amount, type, std::string(EnumText(info.location)));
    TrackTransaction(type, TransactionType::In, amount, info);
}

void PreLevelBoostersInventory::ConsumePreLevelBooster(PreLevelBoosterType type, int amount, bool isInfinite,
                                                       const TransactionInfo& info) {
    GetBoosterData(type).AddAmount(-amount, isInfinite);
    TrackTransaction(type, TransactionType::Out, amount, info);
}

void PreLevelBoostersInventory::SetBooster(PreLevelBoosterType type, int amount, std::int64_t endOfInfinite) {
    const PreLevelBooster* owned = GetPreLevelBoosterByType(type);
    const std::int64_t end = GameTime::CurrentGameTimeTimestamp() + GetInfinitePreBoosterDurationSeconds(type);
    const bool hasMore = amount > (owned ? owned->AmountForNextAttempt() : 0), isLonger = endOfInfinite > end;
    if (!hasMore && !isLonger) return;
    PreLevelBooster& booster = GetBoosterData(type);
    if (hasMore) booster.SetAmount(amount - (booster.AmountForNextAttempt() - booster.Amount()));
    if (isLonger) booster.AddAmount(int(endOfInfinite - end), true);
}

void PreLevelBoostersInventory::TrackTransaction(PreLevelBoosterType type, TransactionType direction, int amount,
                                                 const TransactionInfo& info) {
    GameTrackingSystem* tracking = GameTrackingSystem::Find();
    if (!tracking || IsOutsideTheGame(info)) return;
    tracking->OnItemTransaction(info.GetItemTransactionParameters(Tracking::TrackingConverters::Convert(type),
                                                                  ItemType::consumable, direction, amount,
                                                                  GetBoosterAmountOfType(type)));
}

void PreLevelBoostersInventory::SetInitialInventory() {
    ForgetAllData();
    _boosterInventory.clear();
    if (!_settings) return;
    for (const PreLevelBoosterDef& definition : _settings->PreLevelBoosters())
        AddPreLevelBooster(definition.Type(), definition.InitialAmount(), false, kSetup);
    _isSetupUntold = !GameTrackingSystem::Find();
}

void PreLevelBoostersInventory::TellSetup() {
    if (!std::exchange(_isSetupUntold, false)) return;
    for (const auto& booster : _boosterInventory)
        TrackTransaction(booster->Type(), TransactionType::In, booster->Amount(), kSetup);
}

// The game may have ended before the first shot.
void PreLevelBoostersInventory::Loaded() {
    ForgetAllData();
    for (const auto& booster : _boosterInventory) Attach(*booster);
    ComposedPersistenceDataBase::Loaded();
    GiveBackStakes();
}

void PreLevelBoostersInventory::Attach(PreLevelBooster& booster) {
    AddData(booster);
    booster.SetOnDirtyDelegate([this](PersistentBaseData&) {
        OnBoostersChanged().Emit(true);
        SetDirty();
    });
}
