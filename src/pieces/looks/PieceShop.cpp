/*
 * Registers PieceShop as a component; its methods stand inline.
 */
#include "pieces/looks/PieceShop.h"

REGISTER_COMPONENT(PieceShop);
