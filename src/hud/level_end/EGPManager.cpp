#include "hud/level_end/EGPManager.h"

REGISTER_COMPONENT(EGPManager);

void EGPManager::ShowEGP(const Callback&, const Callback& onClosed) {
    Log::Missing("EGPManager");
    if (onClosed) onClosed();
}
