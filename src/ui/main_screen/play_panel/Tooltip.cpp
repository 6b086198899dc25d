#include "ui/main_screen/play_panel/Tooltip.h"

#include "engine/animation/Animator.h"
#include "ui/screens/UiButton.h"

REGISTER_ASSET(TooltipData);
REGISTER_COMPONENT(Tooltip);

void Tooltip::Init(std::function<void()> tooltipClicked) {
    if (_button) _button->Init(std::move(tooltipClicked));
}

void Tooltip::Hide() {
    if (_button) _button->Deinit();
    _animator->SetTrigger("hide");
}
