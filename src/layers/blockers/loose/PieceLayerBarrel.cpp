/*
 * Registers the barrel and the trunk, whose code is all in their header.
 */
#include "layers/blockers/loose/PieceLayerBarrel.h"

REGISTER_COMPONENT(PieceLayerBarrel);
REGISTER_COMPONENT(PieceLayerTrunk);
