#pragma once
#include "core/persistence/JsonComposedPersistentData.h"

namespace RestingBonus {

// Since when a player has been away, and the moves that it brings him.
class RestingBonusData : public JsonComposedPersistentData {
public:
    RestingBonusData() : JsonComposedPersistentData("resting_bonus_data") { AddData(_restingBonusData); }

    std::int64_t LastActiveTime() const { return _restingBonusData._lastActiveTimeStamp; }
    void SetLastActiveTime(std::int64_t time) { _restingBonusData.Set(_restingBonusData._lastActiveTimeStamp, time); }
    int ExtraMoves() const { return _restingBonusData._extraMoves; }  // the bank: each level begins with so many more
    void SetExtraMoves(int moves) { _restingBonusData.Set(_restingBonusData._extraMoves, moves); }
    int MovesToGive() const { return _restingBonusData._movesToGive; }  // earned, and not yet handed over
    void SetMovesToGive(int moves) { _restingBonusData.Set(_restingBonusData._movesToGive, moves); }

    FIELDS_OF(JsonComposedPersistentData, _restingBonusData)

protected:
    const FieldTable& SavedFields() override { return FieldsOf(*this); }

private:
    struct RestingBonusPartialData : PersistentBaseData {
        template <class T>
        void Set(T& field, std::type_identity_t<T> value) {
            Change(field, value);
        }
        void InternalReset() override;

        std::int64_t _lastActiveTimeStamp = 0;
        int _extraMoves = 0, _movesToGive = 0;
        FIELDS(_lastActiveTimeStamp, _extraMoves, _movesToGive)
    };
    RestingBonusPartialData _restingBonusData;
};

}  // namespace RestingBonus
