#include "level/pieces/looks/PieceShop.h"

REGISTER_COMPONENT(PieceShop);
