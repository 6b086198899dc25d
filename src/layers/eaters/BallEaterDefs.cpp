#include "layers/eaters/BallEaterDefs.h"

#include "pieces/layers/definitions/PieceLayerDefsFactory.h"

REGISTER_LAYER_DEF(PieceLayerBallEaterDef);
REGISTER_LAYER_DEF(PieceLayerPigDef);
REGISTER_LAYER_DEF(PieceLayerPresentBoxDef);
