/*
 * Makes the blur helper on first use, so that Init runs before any other call on it.
 */
#include "ui/screens/backgrounds/UIScreenBlurBackground.h"

REGISTER_COMPONENT(UIScreenBlurBackground);

BlurBackgroundCommon& UIScreenBlurBackground::Common() {
    if (!_blurBackgroundCommon) _blurBackgroundCommon.emplace().Init(*_image);
    return *_blurBackgroundCommon;
}
