/*
 * A screen background that takes its pictures of the game in OnShow and frees them in OnRemove,
 * with all the work done by a helper that Common makes when first needed.
 */
#pragma once
#include "ui/screens/backgrounds/BlurBackgroundCommon.h"
#include "ui/screens/backgrounds/UiScreenBackground.h"

// A background that shows the game softened, as it was when the background came.
class UIScreenBlurBackground : public UiScreenBackground {
public:
    // OnShow resets the blur, so set it afterwards.
    void SetBlur(float blurValue) { Common().SetBlur(*_image, blurValue); }
    void DestroyTexture() { Common().DestroyTexture(*_image); }

    FIELDS_OF(UiScreenBackground, _image, _blurEffect)

protected:
    void OnShow() override { Common().OnShow(*_image, *_blurEffect, "Main"); }
    void OnRemove() override { DestroyTexture(); }

private:
    BlurBackgroundCommon& Common();

    Link<Picture> _image;
    Link<BlurBackgroundCommon::BlurEffect> _blurEffect;
    std::optional<BlurBackgroundCommon> _blurBackgroundCommon;
};
