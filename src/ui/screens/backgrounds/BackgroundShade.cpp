#include "ui/screens/backgrounds/BackgroundShade.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(BackgroundShade);

void BackgroundShade::LateUpdate() {
    UiScreen* popup = FindHighestPopup();
    if (popup && _popup && popup != _popup.Get()) std::swap(_shade, _fadingShade);
    _popup = popup;
    if (popup) {
        _behind = FindScreenBehind(*popup);
        StandUnder(*popup, _shade->Owner());
    } else if (_behind) {
        StandOver(*_behind, _shade->Owner());  // it came to the top when the pop-up went
    }

    // What the one loses the other gains: the game behind both stays as dark as it is.
    const float change = _opacity * Clock::Delta() / _fadeTime;
    const bool mayBeFollowed = !popup && UiSystem::Instance() && !UiSystem::Instance()->IsAtRest();
    if (!mayBeFollowed) _darkness = MoveTowards(_darkness, popup ? _opacity : 0, change);
    _fadingShade->alpha = MoveTowards(_fadingShade->alpha, 0, change);
    _shade->alpha = std::max(0.f, 1 - (1 - _darkness) / (1 - _fadingShade->alpha));
}

// One that is being closed counts no more: the light comes back as soon as it has gone and none follows it.
UiScreen* BackgroundShade::FindHighestPopup() {
    if (!UiSystem::Instance()) return nullptr;
    const auto& stack = UiSystem::Instance()->Stack();
    for (std::size_t i = stack.size(); i-- > 0;) {
        UiScreen* screen = stack[i]->uiScreen.Get();
        if (screen && screen->UsesBlackAlphaBackground() && screen->IsShown()) return screen;
    }
    return nullptr;
}

UiScreen* BackgroundShade::FindScreenBehind(const UiScreen& popup) {
    UiScreen* behind = nullptr;
    for (const auto& entry : UiSystem::Instance()->Stack()) {
        if (entry->uiScreen == &popup) break;
        behind = entry->uiScreen.Get();
    }
    return behind;
}

void BackgroundShade::StandUnder(const UiScreen& popup, SceneObject& shade) {
    const int place = popup.Owner().SiblingIndex(), own = shade.SiblingIndex();
    if (own != place - 1) shade.SetSiblingIndex(own < place ? place - 1 : place);
    auto& canvas = *shade.GetComponent<Canvas>();
    canvas.overridesSorting = popup.SortingOrder() > 0;
    canvas.sortingOrder = std::max(popup.SortingOrder(), 0);
}

void BackgroundShade::StandOver(const UiScreen& screen, SceneObject& shade) {
    const int place = screen.Owner().SiblingIndex(), own = shade.SiblingIndex();
    if (own != place + 1) shade.SetSiblingIndex(own < place ? place : place + 1);
}
