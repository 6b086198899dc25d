#pragma once
#include "engine/scene/SceneObject.h"

class CanvasGroup;
class UiScreen;

// The darkness under the highest pop-up. It comes and goes softly, whatever the screens do, and passes softly from one
// pop-up to the next.
class BackgroundShade : public Component {
public:
    FIELDS(_shade, _fadingShade, _opacity, _fadeTime)

protected:
    void LateUpdate() override;

private:
    static UiScreen* FindHighestPopup();
    static UiScreen* FindScreenBehind(const UiScreen& popup);
    static void StandUnder(const UiScreen& popup, SceneObject& shade);
    static void StandOver(const UiScreen& screen, SceneObject& shade);

    Link<CanvasGroup> _shade, _fadingShade;  // under the highest pop-up, and under the one before
    float _opacity = 0.7f;
    float _fadeTime = 0.2f;

    Ref<UiScreen> _popup, _behind;
    float _darkness = 0;  // of both together
};
