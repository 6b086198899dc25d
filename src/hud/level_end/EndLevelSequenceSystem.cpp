#include "hud/level_end/EndLevelSequenceSystem.h"

REGISTER_COMPONENT(EndLevelSequenceSystem);

void EndLevelSequenceSystem::Init(PiecesManager&, RigCameraController&, HudController&, LevelsManager&) {
    Log::Missing("EndLevelSequenceSystem");
}
