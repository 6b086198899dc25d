#pragma once
#include "ui/screens/backgrounds/BlurBackgroundCommon.h"

// Inside a screen: shows the game softened, as much as the screen's animation says.
class AnimableBlurBackground : public Component {
public:
    FIELDS(_image, _blurEffect, _blurValue)

protected:
    void Awake() override { _blurBackgroundCommon.Init(*_image); }
    void OnEnable() override { _blurBackgroundCommon.OnShow(*_image, *_blurEffect, "Main"); }
    void OnDisable() override { _blurBackgroundCommon.DestroyTexture(*_image); }
    void Update() override { _blurBackgroundCommon.SetBlur(*_image, _blurValue); }

private:
    Link<Picture> _image;
    Link<BlurBackgroundCommon::BlurEffect> _blurEffect;
    float _blurValue = 0;
    BlurBackgroundCommon _blurBackgroundCommon;
};
