#pragma once
#include "engine/scene/SceneObject.h"

class LevelsBasedGameplay;

// Shows without words how to shoot: it slides from the launcher over a ball with the number that is loaded, and lets
// go.
class AimingHand : public Component {
public:
    FIELDS()

protected:
    void OnEnable() override;
    void Update() override;

private:
    float PlaceOfLauncher(const LevelsBasedGameplay& gameplay) const;
    float PlaceOfTarget(const LevelsBasedGameplay& gameplay) const;
    Vec2 OnCanvas(const LevelsBasedGameplay& gameplay, float x) const;

    float _time = 0, _from = 0, _to = 0;
};
