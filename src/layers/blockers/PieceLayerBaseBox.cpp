/*
 * Registers the three box layers and their renderer as components.
 */
#include "layers/blockers/PieceLayerBaseBox.h"

REGISTER_COMPONENT(PieceLayerBox);
REGISTER_COMPONENT(PieceLayerPaperBox);
REGISTER_COMPONENT(PieceLayerFan);
REGISTER_COMPONENT(PieceLayerBoxRenderer);
