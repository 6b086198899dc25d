/*
 * Grants a bought product once per transaction and then closes the purchase at the store. The list
 * of delivered transactions is saved together with the other game data and covers the time between
 * that save and the store's Close: a purchase that is heard of again in between is closed without
 * a second grant.
 */
#include "services/sdk/store/PurchaseDelivery.h"

#include "core/persistence/JsonComposedPersistentData.h"
#include "core/persistence/PersistenceDataSystem.h"
#include "core/services/ServiceLocator.h"
#include "services/sdk/store/LocalStore.h"

namespace {
// Transactions whose goods the player has, while the store doesn't know it yet.
class DeliveredPurchases : public JsonComposedPersistentData {
public:
    static constexpr std::string_view kFileName = "delivered_purchases";

    DeliveredPurchases() : JsonComposedPersistentData(std::string(kFileName)) {}

    bool Has(const std::string& transactionId) const { return std::ranges::count(_transactions, transactionId); }
    void Add(const std::string& transactionId) {
        _transactions.push_back(transactionId);
        SetDirty();
    }
    void Remove(const std::string& transactionId) {
        std::erase(_transactions, transactionId);
        SetDirty();
    }

    FIELDS_OF(JsonComposedPersistentData, _transactions)

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    std::vector<std::string> _transactions;
};

DeliveredPurchases& Delivered(PersistenceDataSystem& saves) {
    // Registered on first use, which also loads what an earlier run noted, so Has is right from
    // the first delivery on.
    if (!saves.Find(DeliveredPurchases::kFileName)) saves.AddAndLoadData(std::make_shared<DeliveredPurchases>());
    return dynamic_cast<DeliveredPurchases&>(*saves.Find(DeliveredPurchases::kFileName));
}
}  // namespace

void PurchaseDelivery::Deliver(const StoreProduct& bought, const std::function<void()>& grant) {
    PersistenceDataSystem& saves = *ServiceLocator::GetService<PersistenceDataSystem>();
    DeliveredPurchases& delivered = Delivered(saves);
    if (!delivered.Has(bought.transactionID)) {
        grant();
        // Noted only after the grant has returned; if it throws, nothing is noted and the purchase
        // stays open.
        delivered.Add(bought.transactionID);
    }
    // Close waits for a successful save, because a closed purchase isn't reported again and
    // unsaved goods would be lost. If either step fails, the note stays and the next report tries
    // both again. The removal itself reaches the disk with a later save.
    if (saves.SaveToFiles() && LocalStore::Find()->Close(bought.transactionID)) delivered.Remove(bought.transactionID);
}
