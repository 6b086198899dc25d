#include "debug/utilities/IphoneTestScreen.h"

REGISTER_COMPONENT(IphoneTestScreen);
