/*
 * Registers the ball layer definitions declared in the header, one line for each; a new one needs
 * its line too.
 */
#include "layers/balls/BallDefs.h"

#include "pieces/layers/definitions/PieceLayerDefsFactory.h"

REGISTER_LAYER_DEF(PieceLayerMergeDef);
REGISTER_LAYER_DEF(PieceLayerGoalDef);
REGISTER_LAYER_DEF(PieceLayerGoldenDef);
REGISTER_LAYER_DEF(PieceLayerDynamiteDef);
REGISTER_LAYER_DEF(PieceLayerFireworkDef);
REGISTER_LAYER_DEF(PieceLayerStarDef);
REGISTER_LAYER_DEF(PieceLayerSuperStarDef);
