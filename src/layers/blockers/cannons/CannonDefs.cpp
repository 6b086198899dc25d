#include "layers/blockers/cannons/CannonDefs.h"

#include "pieces/layers/definitions/PieceLayerDefsFactory.h"

REGISTER_LAYER_DEF(PieceLayerCannonDef);
REGISTER_LAYER_DEF(PieceLayerPhysicsCannonDef);
