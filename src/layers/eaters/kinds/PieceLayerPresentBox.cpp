#include "layers/eaters/kinds/PieceLayerPresentBox.h"

REGISTER_COMPONENT(PieceLayerPresentBox);
