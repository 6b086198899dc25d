#pragma once
#include "ui/screens/UiScreen.h"

class HighlightPiecesManager;
class Label;
class Picture;
class RectTransform;
class UiButton;

// Lies around the board while the player aims a booster: says what it does, and lets him use it or not.
class BoosterSelectedUI : public UiScreen {
public:
    UiButton& UseButton() const { return *_useButton; }
    void SetUsable(bool isUsable);  // whether there is anything to hit
    UiButton& CancelButton() const { return *_cancelButton; }
    Picture& BoosterImage() const { return *_boosterImage; }
    Label& BoosterName() const { return *_boosterName; }
    Label& BoosterDescription() const { return *_boosterDescription; }
    RectTransform& SelectorRoot() const { return *_selectorRoot; }  // follows the finger
    ::HighlightPiecesManager& HighlightPiecesManager() const { return *_highlightPiecesManager; }

    FIELDS_OF(UiScreen, _useButton, _cancelButton, _boosterImage, _boosterName, _boosterDescription, _selectorRoot,
              _highlightPiecesManager)

private:
    Link<UiButton> _useButton, _cancelButton;
    Link<Picture> _boosterImage;
    Link<Label> _boosterName, _boosterDescription;
    Link<RectTransform> _selectorRoot;
    Link<::HighlightPiecesManager> _highlightPiecesManager;
};
