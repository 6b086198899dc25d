/*
 * Declares a popup with a confirm and a cancel button, each tied to a function given to Init.
 */
#pragma once
#include "ui/screens/UiScreen.h"

class Button;
class Label;

// Asks the player whether to go on.
class GenericWarningPopup : public UiScreen {
public:
    void Init(std::string_view description, std::function<void()> onConfirm, std::function<void()> onCancel);

    FIELDS_OF(UiScreen, _confirmButton, _cancelButton, _description)

protected:
    void OnEnable() override;
    void OnDisable() override { _clicks.Clear(); }

private:
    static void Answer(const std::function<void()>& answer);

    Link<Button> _confirmButton, _cancelButton;
    Link<Label> _description;
    // Either may be empty; its button then just closes the popup.
    std::function<void()> _onConfirm, _onCancel;
    Subscriptions _clicks;
};
