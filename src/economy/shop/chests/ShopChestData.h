#pragma once
#include "core/persistence/JsonComposedPersistentData.h"
#include "economy/chests/ChestType.h"
#include "economy/rewards/RewardDefinition.h"

// The shop's chests as one player knows them.
class ShopChestData : public JsonComposedPersistentData {
public:
    // A chest that the player has paid for and that isn't his yet.
    struct PaidChest {
        ChestType type = ChestType::None;
        std::vector<RewardDefinition> rewards;
        int coinsMultiplier = 1;  // after a video
        FIELDS(type, rewards, coinsMultiplier)
    };

    ShopChestData() : JsonComposedPersistentData("shop_chest_data") { AddData(_partialData); }

    // --- the free chest. Its flag is raised when a new day's chests begin, and lowered when there is one to wait for.
    const Reactive<bool>& IsFreeChestReady() const { return _partialData._freeChestReady; }
    std::int64_t GetNextTimeAvailabilityTimeStamp() const { return _partialData._nextTimeAvailableTimeStamp; }
    void SetNextTimeAvailabilityTimeStamp(std::int64_t time) { _partialData.SetNextTime(time); }
    int GetAmountOpenedFreeChestPerDay() const { return _partialData._freeAmountOpenedPerDay; }
    void ResetAmountOpenedChestPerDay() { _partialData.ResetDay(); }
    void ReadyToBeOpened(std::int64_t now);

    // --- all chests, Small for the free ones
    int GetAmountOpenedChest(ChestType type) const;
    void IncreaseAmountOpenedChest(ChestType type);

    // --- what is still to be given
    void AddPaidChest(PaidChest chest);
    void MultiplyCoins(int multiplier);  // of the latest one
    std::vector<PaidChest> TakePaidChests();

    FIELDS_OF(JsonComposedPersistentData, _partialData)

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    struct ShopChestPartialData : PersistentBaseData {
        void SetNextTime(std::int64_t time);
        void ResetDay();
        void InternalReset() override;

        std::int64_t _nextTimeAvailableTimeStamp = 0;  // of the clock by which the free chest is counted
        int _freeAmountOpenedPerDay = 0, _freeAmountTotalOpened = 0, _premiumAmountTotalOpened = 0;
        Reactive<bool> _freeChestReady{true};
        std::vector<PaidChest> _paidChests;
        FIELDS(_nextTimeAvailableTimeStamp, _freeAmountOpenedPerDay, _freeAmountTotalOpened, _premiumAmountTotalOpened,
               _freeChestReady, _paidChests)
    };
    ShopChestPartialData _partialData;
};
