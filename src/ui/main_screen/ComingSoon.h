#pragma once
#include "ui/screens/UiScreen.h"

class UiButton;

// The player has finished every level there is. While more are made he plays the old ones in any order.
class ComingSoon : public UiScreen {
public:
    using Callback = std::function<void()>;

    void Init(Callback playCallback, Callback closeCallback);

    FIELDS_OF(UiScreen, _closeBtn, _playBtn)

private:
    Link<UiButton> _closeBtn, _playBtn;
};
