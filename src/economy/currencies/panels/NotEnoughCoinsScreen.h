#pragma once
#include "ui/screens/UiScreen.h"

class UiButton;

// Tells the player that something costs more than he has, and leads to the shop.
class NotEnoughCoinsScreen : public UiScreen {
public:
    void Init(std::function<void()> onGoToShop, std::function<void()> onClose);

    FIELDS_OF(UiScreen, _goToShopButton, _closeButton)

private:
    Link<UiButton> _goToShopButton, _closeButton;
};
