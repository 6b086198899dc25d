#pragma once
#include "core/persistence/JsonComposedPersistentData.h"

// How many thieves a player has caught, and when the next one comes.
class CatchTheThiefData : public JsonComposedPersistentData {
public:
    CatchTheThiefData() : JsonComposedPersistentData("cacth_thief_data") { AddData(_partialData); }

    bool NeedsToShowOnBoarding() const { return _partialData._needsToShowOnBoarding; }
    void SetNeedsToShowOnBoarding(bool needs) { _partialData.Set(_partialData._needsToShowOnBoarding, needs); }
    bool NeedsTracking() const { return _partialData._needsTracking; }  // nobody was told of the next one
    void SetNeedsTracking(bool needs) { _partialData.Set(_partialData._needsTracking, needs); }

    bool CanSpawn(int cooldown);
    void SetNextTimeAvailabilityTimeStamp(std::int64_t time);
    void ThiefReadyToBeCaught();  // the next one may come now

    int GetAmountThievesCaught() const { return _partialData._thievesCaughtAmount; }
    void IncreaseThiefCaught() { _partialData.Set(_partialData._thievesCaughtAmount, GetAmountThievesCaught() + 1); }

    FIELDS_OF(JsonComposedPersistentData, _partialData)

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    struct CatchTheThiefPartialData : PersistentBaseData {
        template <class T>
        void Set(T& field, std::type_identity_t<T> value) {
            Change(field, value);
        }
        void InternalReset() override;

        std::int64_t _nextTimeAvailableTimeStamp = 0;
        int _thievesCaughtAmount = 0;
        bool _needsToShowOnBoarding = true, _needsTracking = true;
        Reactive<bool> _thiefReadyToBeCaught;  // of older versions
        FIELDS(_nextTimeAvailableTimeStamp, _thievesCaughtAmount, _needsToShowOnBoarding, _needsTracking,
               _thiefReadyToBeCaught)
    };
    CatchTheThiefPartialData _partialData;
};
