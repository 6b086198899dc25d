#include "ui/screens/backgrounds/BackgroundShade.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(BackgroundShade);

void BackgroundShade::LateUpdate() {
    UiScreen* popup = FindHighestPopup();
    if (popup && popup != _popup.Get()) {
        _popup = popup;
        std::swap(_shade, _fadingShade);
    }
    if (popup) StandUnder(*popup, _shade->Owner());

    // What the one loses the other gains: the game behind both stays as dark as it is.
    const float change = _opacity * Clock::Delta() / _fadeTime;
    _darkness = MoveTowards(_darkness, popup ? _opacity : 0, change);
    _fadingShade->alpha = MoveTowards(_fadingShade->alpha, 0, change);
    _shade->alpha = std::max(0.f, 1 - (1 - _darkness) / (1 - _fadingShade->alpha));
}

// One that is being closed counts no more: the light comes back while it goes.
UiScreen* BackgroundShade::FindHighestPopup() {
    if (!UiSystem::Instance()) return nullptr;
    const auto& stack = UiSystem::Instance()->Stack();
    for (std::size_t i = stack.size(); i-- > 0;) {
        UiScreen* screen = stack[i]->uiScreen.Get();
        if (screen && screen->UsesBlackAlphaBackground() && screen->IsShown()) return screen;
    }
    return nullptr;
}

void BackgroundShade::StandUnder(const UiScreen& popup, SceneObject& shade) {
    const int place = popup.Owner().SiblingIndex(), own = shade.SiblingIndex();
    if (own != place - 1) shade.SetSiblingIndex(own < place ? place - 1 : place);
    auto& canvas = *shade.GetComponent<Canvas>();
    canvas.overridesSorting = popup.SortingOrder() > 0;
    canvas.sortingOrder = std::max(popup.SortingOrder(), 0);
}
