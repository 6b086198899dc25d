#pragma once
#include "ui/screens/UiScreen.h"

// Shows what a phone's frame and notch would cover.
class IphoneTestScreen : public UiScreen {};
