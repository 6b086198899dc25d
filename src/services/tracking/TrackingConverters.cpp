/*
 * Translates the game's two kinds of booster into the item names that analytics uses for what is
 * gained or spent. Both overloads are plain switches without state, and a type that has no case of
 * its own becomes unknown.
 */
#include "services/tracking/TrackingConverters.h"

namespace Tracking {

TransactionItem TrackingConverters::Convert(Boosters::BoosterTypes type) {
    switch (type) {
        case Boosters::BoosterTypes::HAMMER: return TransactionItem::hammer;
        // The two line blasts go out as glove and drums: analytics names don't follow the enum, so
        // match them by case and not by likeness.
        case Boosters::BoosterTypes::HORIZONTAL_LINE_BLAST: return TransactionItem::glove;
        case Boosters::BoosterTypes::VERTICAL_LINE_BLAST: return TransactionItem::drums;
        case Boosters::BoosterTypes::MAGIC_WAND: return TransactionItem::magic_wand;
        default: return TransactionItem::unknown;
    }
}

TransactionItem TrackingConverters::Convert(PreLevelBoosterDef::PreLevelBoosterType type) {
    switch (type) {
        case PreLevelBoosterDef::Firework: return TransactionItem::rocket;
        case PreLevelBoosterDef::Dynamite: return TransactionItem::dynamite;
        case PreLevelBoosterDef::Star: return TransactionItem::star;
        case PreLevelBoosterDef::SuperStar: return TransactionItem::bottle;
        default: return TransactionItem::unknown;
    }
}

}  // namespace Tracking
