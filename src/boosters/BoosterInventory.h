#pragma once
#include <map>
#include <memory>
#include <vector>

#include "boosters/BoosterTypes.h"
#include "core/persistence/PersistentBaseData.h"

struct TransactionInfo;

// How many of each booster the player owns.
class BoosterInventory : public PersistentBaseData {
public:
    using BoosterTypes = Boosters::BoosterTypes;

    struct Data {
        BoosterTypes type{};
        Reactive<int> quantity;
        bool unlocked = false;  // the player has owned one at some time

        void UpdateUnlocked() { unlocked |= quantity.Get() > 0; }
        FIELDS(type, quantity, unlocked)
    };

    static Subject<bool>& OnBoostersChanged();

    int GetBoosterQuantity(BoosterTypes type) const;
    bool HasEnoughBoosters(BoosterTypes type) const { return GetBoosterQuantity(type) > 0; }
    bool NeverHadBoosters(BoosterTypes type) const { return !GetBoosterDataOfType(type); }
    bool HasUnlockedBoosters(BoosterTypes type) const;
    std::vector<BoosterTypes> GetUnlockedBoosters() const;
    const std::vector<std::unique_ptr<Data>>& Entries() const { return _boosterInventory; }
    Data* GetBoosterDataOfType(BoosterTypes type) const;  // none as long as there was never any

    // The quantity at once, then every change of it.
    template <class F>
    Subscription Subscribe(BoosterTypes type, F listener) {
        return EntryOf(type).quantity.Subscribe(std::move(listener));
    }

    // --- changes that analytics is told of
    void AddBooster(BoosterTypes type, int quantity, const TransactionInfo& info);
    void SetBooster(BoosterTypes type, int quantity, int amountAdded, const TransactionInfo& info);
    void ConsumeBooster(BoosterTypes type, int amount);

    // --- and those that it isn't
    void SetQuantity(Data& entry, int quantity);
    void AddBoosterToInventory(BoosterTypes type, int amount);
    void GetInventory(std::map<BoosterTypes, int>& inventory) const;
    void SetInventory(const std::map<BoosterTypes, int>& inventory);

    void InternalReset() override { _boosterInventory.clear(); }
    void Loaded() override;

    FIELDS(_boosterInventory)

private:
    Data& EntryOf(BoosterTypes type);
    void SetInternalDirty();

    std::vector<std::unique_ptr<Data>> _boosterInventory;  // in the order in which they were first owned
};
