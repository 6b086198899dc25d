#pragma once
#include <functional>
#include <map>
#include <span>

#include "engine/data/FieldTable.h"

// What can happen to a piece. Its active layer answers, or doesn't care.
class PieceLayerTrigger {
public:
    enum class TriggerTypes : int {
        Merge,
        MergeNearby,
        Active,
        Explosion,
        AffectedByStar,
        UnaffectedByStar,
        TurnBased,
        BoosterHammer,
        BoosterLineBlast,
        BoosterMagicWand
    };
    using Arguments = std::span<const int>;  // the damage, or nothing
};
using TriggerTypes = PieceLayerTrigger::TriggerTypes;
ENUM_NAMES(PieceLayerTrigger::TriggerTypes, Merge, MergeNearby, Active, Explosion, AffectedByStar, UnaffectedByStar,
           TurnBased, BoosterHammer, BoosterLineBlast, BoosterMagicWand)

// The answers of one layer, at most one for each trigger.
class PieceLayerTriggers {
public:
    using Handler = std::function<void(PieceLayerTrigger::Arguments)>;

    void RegisterTrigger(TriggerTypes type, Handler handler) { _triggers[type] = std::move(handler); }
    bool HasTrigger(TriggerTypes type) const { return _triggers.contains(type); }
    bool SendTrigger(TriggerTypes type, PieceLayerTrigger::Arguments arguments) const;
    void Clear() { _triggers.clear(); }

private:
    std::map<TriggerTypes, Handler> _triggers;
};
