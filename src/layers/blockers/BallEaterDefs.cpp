/*
 * Registers three layer definitions, so that they can be created by the factory.
 */
#include "layers/blockers/BallEaterDefs.h"

#include "layers/framework/PieceLayerDefsFactory.h"

REGISTER_LAYER_DEF(PieceLayerBallEaterDef);
REGISTER_LAYER_DEF(PieceLayerPigDef);
REGISTER_LAYER_DEF(PieceLayerPresentBoxDef);
