#pragma once
#include "boosters/prelevel/PreLevelBoosterDef.h"
#include "ui/screens/UiScreen.h"

class Label;
class Picture;
class UiButton;

// Sells some more of one power-up.
class BuyPreLevelBoosterPopup : public UiScreen {
public:
    void Init(const PreLevelBoosterDef& booster, std::function<void()> buyCallback,
              std::function<void()> closeCallback);

    FIELDS_OF(UiScreen, _title, _description, _icon, _amount, _price, _buyButton, _closeButton)

private:
    Link<Label> _title, _description, _amount, _price;
    Link<Picture> _icon;
    Link<UiButton> _buyButton, _closeButton;
};

// Shows it. The callback comes once it has gone, whether something was bought or not.
class BuyPreLevelBoosterController : public Object {
public:
    void Show(const PreLevelBoosterDef& booster, std::function<void()> closeCallback);
    void ClosePopup();

private:
    void BuyProduct();

    const PreLevelBoosterDef* _preLevelDef = nullptr;
    std::function<void()> _closeCallback;
    Ref<BuyPreLevelBoosterPopup> _popup;  // until it is being closed
};
