/*
 * Looks up the handler for a trigger and runs it; false means none is registered.
 */
#include "pieces/layers/PieceLayerTrigger.h"

bool PieceLayerTriggers::SendTrigger(TriggerTypes type, PieceLayerTrigger::Arguments arguments) const {
    const auto found = _triggers.find(type);
    if (found == _triggers.end()) return false;
    found->second(arguments);
    return true;
}
