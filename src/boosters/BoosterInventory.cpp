#include "boosters/BoosterInventory.h"

#include "economy/currencies/TransactionInfo.h"
#include "services/tracking/GameTrackingSystem.h"
#include "services/tracking/names/TrackingConverters.h"

using Boosters::BoosterTypes;
using Tracking::TrackingConverters;

Subject<bool>& BoosterInventory::OnBoostersChanged() {
    static Subject<bool> subject;
    return subject;
}

int BoosterInventory::GetBoosterQuantity(BoosterTypes type) const {
    const Data* entry = GetBoosterDataOfType(type);
    return entry ? entry->quantity.Get() : 0;
}

bool BoosterInventory::HasUnlockedBoosters(BoosterTypes type) const {
    const Data* entry = GetBoosterDataOfType(type);
    return entry && entry->unlocked;
}

std::vector<BoosterTypes> BoosterInventory::GetUnlockedBoosters() const {
    std::vector<BoosterTypes> unlocked;
    for (const auto& entry : _boosterInventory)
        if (entry->unlocked) unlocked.push_back(entry->type);
    return unlocked;
}

BoosterInventory::Data* BoosterInventory::GetBoosterDataOfType(BoosterTypes type) const {
    for (const auto& entry : _boosterInventory)
        if (entry->type == type) return entry.get();
    return nullptr;
}

void BoosterInventory::AddBooster(BoosterTypes type, int quantity, const TransactionInfo& info) {
    SetBooster(type, GetBoosterQuantity(type) + quantity, quantity, info);
}

void BoosterInventory::SetBooster(BoosterTypes type, int quantity, int amountAdded, const TransactionInfo& info) {
    SetQuantity(EntryOf(type), quantity);
    GameTrackingSystem* tracking = GameTrackingSystem::Find();
    if (!tracking) return;
    if (info.location != TransactionLocation::Setup && info.location != TransactionLocation::Store)
        tracking->TrackBoosterGiven(amountAdded, type, std::string(EnumText(info.location)));
    tracking->OnItemTransaction(info.GetItemTransactionParameters(TrackingConverters::Convert(type),
                                                                  ItemType::consumable, TransactionType::In,
                                                                  amountAdded, GetBoosterQuantity(type)));
}

void BoosterInventory::ConsumeBooster(BoosterTypes type, int amount) {
    Data* entry = GetBoosterDataOfType(type);
    if (amount <= 0 || !entry) return;
    const int left = entry->quantity.Get() - amount;
    SetQuantity(*entry, left);
    const TransactionInfo info{.placement = Tracking::TransactionPlacement::gameplay,
                               .subPlacement = Tracking::TransactionSubPlacement::from_level};
    if (GameTrackingSystem* tracking = GameTrackingSystem::Find())
        tracking->OnItemTransaction(info.GetItemTransactionParameters(
            TrackingConverters::Convert(type), ItemType::consumable, TransactionType::Out, amount, left));
}

void BoosterInventory::SetQuantity(Data& entry, int quantity) {
    entry.quantity.Set(std::max(quantity, 0));
    entry.UpdateUnlocked();
    SetInternalDirty();
}

void BoosterInventory::AddBoosterToInventory(BoosterTypes type, int amount) { SetQuantity(EntryOf(type), amount); }

void BoosterInventory::GetInventory(std::map<BoosterTypes, int>& inventory) const {
    for (const auto& entry : _boosterInventory) inventory[entry->type] = entry->quantity.Get();
}

void BoosterInventory::SetInventory(const std::map<BoosterTypes, int>& inventory) {
    for (const auto& [type, quantity] : inventory) SetQuantity(EntryOf(type), quantity);
}

void BoosterInventory::Loaded() {
    for (const auto& entry : _boosterInventory) entry->UpdateUnlocked();
}

BoosterInventory::Data& BoosterInventory::EntryOf(BoosterTypes type) {
    if (Data* entry = GetBoosterDataOfType(type)) return *entry;
    _boosterInventory.push_back(std::make_unique<Data>());
    _boosterInventory.back()->type = type;
    return *_boosterInventory.back();
}

void BoosterInventory::SetInternalDirty() {
    OnBoostersChanged().Emit(true);
    SetDirty();
}
