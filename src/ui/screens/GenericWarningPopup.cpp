/*
 * Puts a question with two buttons and runs the function that belongs to the one clicked, then
 * closes. The functions are read at the click, so Init may come before or after OnEnable.
 */
#include "ui/screens/GenericWarningPopup.h"

#include "engine/base/Guard.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(GenericWarningPopup);

void GenericWarningPopup::Init(std::string_view description, std::function<void()> onConfirm,
                               std::function<void()> onCancel) {
    _description->SetText(description);
    _onConfirm = std::move(onConfirm);
    _onCancel = std::move(onCancel);
}

void GenericWarningPopup::OnEnable() {
    _clicks += _confirmButton->Clicked().Subscribe([this] { Answer(_onConfirm); });
    _clicks += _cancelButton->Clicked().Subscribe([this] { Answer(_onCancel); });
    UiScreen::OnEnable();
}

void GenericWarningPopup::Answer(const std::function<void()>& answer) {
    // Runs before the close, as it refers to a member of the popup.
    if (answer) Guard("an answered warning", answer);
    UiSystem::CloseScreen<GenericWarningPopup>();
}
