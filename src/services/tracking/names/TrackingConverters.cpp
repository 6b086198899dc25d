/*
 * Maps the game's boosters to the item names of analytics, with no state and no failure: what has
 * no counterpart becomes unknown. The header just declares the two enums, so their full
 * definitions are included here, where the enumerators are used.
 */
#include "services/tracking/names/TrackingConverters.h"

#include "boosters/BoosterTypes.h"
#include "boosters/prelevel/PreLevelBoosterDef.h"

namespace Tracking {

TransactionItem TrackingConverters::Convert(Boosters::BoosterTypes type) {
    switch (type) {
        case Boosters::BoosterTypes::HAMMER: return TransactionItem::hammer;
        case Boosters::BoosterTypes::HORIZONTAL_LINE_BLAST: return TransactionItem::glove;
        case Boosters::BoosterTypes::VERTICAL_LINE_BLAST: return TransactionItem::drums;
        case Boosters::BoosterTypes::MAGIC_WAND: return TransactionItem::magic_wand;
        // Listed instead of a default, so that a compiler which checks switches can point out a
        // new booster without a case. The return below also catches numbers cast to the enum that
        // match no enumerator.
        case Boosters::BoosterTypes::INVALID: break;
    }
    return TransactionItem::unknown;
}

TransactionItem TrackingConverters::Convert(PreLevelBoosterType type) {
    switch (type) {
        case PreLevelBoosterType::Firework: return TransactionItem::rocket;
        case PreLevelBoosterType::Dynamite: return TransactionItem::dynamite;
        case PreLevelBoosterType::Star: return TransactionItem::star;
        case PreLevelBoosterType::SuperStar: return TransactionItem::bottle;
        case PreLevelBoosterType::None: break;
    }
    return TransactionItem::unknown;
}

}  // namespace Tracking
