#pragma once
#include "ui/screens/UiScreen.h"

class Label;
class Picture;
class UiButton;

// Offers a pack of one booster in the middle of a level.
class BuyBoosterPopup : public UiScreen {
public:
    UiButton& BuyButton() const { return *_buyButton; }
    UiButton& CancelButton() const { return *_cancelButton; }
    Picture& BoosterImage() const { return *_boosterImage; }
    Label& PopupTitle() const { return *_popupTitle; }
    Label& Description() const { return *_description; }
    Label& BoosterCost() const { return *_boosterCost; }
    Label& BoosterQuantity() const { return *_boosterQuantity; }

    // Which of them is shown says what the booster does.
    SceneObject& BlockDestroyIcon() const { return *_blockDestroyIcon; }
    SceneObject& DestroyIcon() const { return *_destroyIcon; }
    SceneObject& UpgradeIcon() const { return *_upgradeIcon; }

    FIELDS_OF(UiScreen, _buyButton, _cancelButton, _boosterImage, _popupTitle, _description, _boosterCost,
              _boosterQuantity, _blockDestroyIcon, _destroyIcon, _upgradeIcon)

private:
    Link<UiButton> _buyButton, _cancelButton;
    Link<Picture> _boosterImage;
    Link<Label> _popupTitle, _description, _boosterCost, _boosterQuantity;
    Link<SceneObject> _blockDestroyIcon, _destroyIcon, _upgradeIcon;
};
