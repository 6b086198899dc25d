#pragma once
#include "engine/ui/RectTransform.h"

class LevelsBasedGameplay;

// Shows without words how to shoot: it slides from the launcher over a ball with the number that is loaded, and lets
// go. If there are words, they stand between launcher and hand, whatever the shape of the phone.
class AimingHand : public Component {
public:
    Link<RectTransform> words;
    FIELDS(words)

protected:
    void OnEnable() override;
    void Update() override;

private:
    float PlaceOfLauncher(const LevelsBasedGameplay& gameplay) const;
    float PlaceOfTarget(const LevelsBasedGameplay& gameplay) const;
    Vec2 OnCanvas(const LevelsBasedGameplay& gameplay, float x, float belowLauncher) const;

    float _time = 0, _from = 0, _to = 0;
};
