#pragma once
#include "engine/scene/SceneObject.h"

class HudController;
class LevelsManager;
class PiecesManager;
class RigCameraController;

// Turns the moves left after a win into power-ups that rain on the board. It isn't built yet, and no level asks for it.
class EndLevelSequenceSystem : public Component {
public:
    void Init(PiecesManager& piecesManager, RigCameraController& cameraController, HudController& hudController,
              LevelsManager& levelsManager);
};
