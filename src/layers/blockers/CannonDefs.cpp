/*
 * Registers both cannon definitions, so that they can be created by the factory.
 */
#include "layers/blockers/CannonDefs.h"

#include "layers/framework/definitions/PieceLayerDefsFactory.h"

REGISTER_LAYER_DEF(PieceLayerCannonDef);
REGISTER_LAYER_DEF(PieceLayerPhysicsCannonDef);
