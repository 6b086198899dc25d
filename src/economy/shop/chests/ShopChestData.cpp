#include "economy/shop/chests/ShopChestData.h"

void ShopChestData::ShopChestPartialData::SetNextTime(std::int64_t time) {
    _nextTimeAvailableTimeStamp = time;
    SetDirty();
    _freeChestReady.Set(false);
}

void ShopChestData::ShopChestPartialData::ResetDay() {
    _freeAmountOpenedPerDay = 0;
    SetDirty();
    _freeChestReady.Set(true);
}

void ShopChestData::ShopChestPartialData::InternalReset() {
    _nextTimeAvailableTimeStamp = 0;
    _freeAmountTotalOpened = _premiumAmountTotalOpened = 0;
    _paidChests.clear();
    ResetDay();
}

void ShopChestData::ReadyToBeOpened(std::int64_t now) {
    SetNextTimeAvailabilityTimeStamp(now);
    ResetAmountOpenedChestPerDay();
}

int ShopChestData::GetAmountOpenedChest(ChestType type) const {
    return type == ChestType::Premium ? _partialData._premiumAmountTotalOpened : _partialData._freeAmountTotalOpened;
}

void ShopChestData::IncreaseAmountOpenedChest(ChestType type) {
    if (type == ChestType::Premium) ++_partialData._premiumAmountTotalOpened;
    if (type == ChestType::Small) {
        ++_partialData._freeAmountOpenedPerDay;
        ++_partialData._freeAmountTotalOpened;
    }
    _partialData.SetDirty();
}

void ShopChestData::AddPaidChest(PaidChest chest) {
    _partialData._paidChests.push_back(std::move(chest));
    _partialData.SetDirty();
}

void ShopChestData::MultiplyCoins(int multiplier) {
    if (_partialData._paidChests.empty()) return;
    _partialData._paidChests.back().coinsMultiplier *= multiplier;
    _partialData.SetDirty();
}

std::vector<ShopChestData::PaidChest> ShopChestData::TakePaidChests() {
    if (!_partialData._paidChests.empty()) _partialData.SetDirty();
    return std::exchange(_partialData._paidChests, {});
}
