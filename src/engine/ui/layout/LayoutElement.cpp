/*
 * Registers the component; the layout group reads its values when it measures a child.
 */
#include "engine/ui/layout/LayoutElement.h"

REGISTER_COMPONENT(LayoutElement);
