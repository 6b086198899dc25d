#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"
#include "ui/screens/transitions/UiTransitionDef.h"

class Canvas;
class CanvasGroup;

// A screen: shown, covered, uncovered and closed by UiSystem alone.
class UiScreen : public Component {
public:
    using DestroyListener = std::function<void(UiScreen&)>;
    using Transitions = std::vector<Link<UiTransitionDef>>;

    bool playSounds = true;
    bool autoManageInteraction = true;  // takes no touches while another screen covers it

    bool IsReady() const { return _isScreenReady; }
    bool IsShown() const;
    const Transitions& GetTransitions() const { return _transitions; }
    bool UsesBlackAlphaBackground() const { return _usesBlackAlphaBackground; }
    bool HiddenByOthers() const { return _hiddenByOthers; }
    bool IsCached() const { return _isCached; }
    int SortingOrder() const { return _overrideSortingLayer == -1 ? 0 : _overrideSortingLayer; }

    // --- for the screen and its callers
    void EnableInput();
    void DisableInput();
    float GetAlpha() const;
    void SetAlpha(float alpha);
    bool IsVisible() const { return IsShown(); }
    void ActiveCanvas(bool enabled);
    void SetSortingLayer(int sortingLayer) { _overrideSortingLayer = sortingLayer; }  // from the next Show on

    // Called when the screen is removed. Whoever goes before it ends the subscription; else forgets it.
    [[nodiscard]] Subscription RegisterOnDestroyListener(DestroyListener listener);

    // --- the steps of its life, for UiSystem
    void InitCanvas();
    void Show();
    void Hide();
    void CloseScreen();
    void Remove();
    void Focused();
    void Unfocused(UiScreen& topScreen);
    void UpdateScreen();
    void SetInTransition(bool isInTransition);  // takes no touches meanwhile, whoever enables them

    FIELDS(playSounds, autoManageInteraction, _transitions, _usesBlackAlphaBackground, _hiddenByOthers,
           _overrideSortingLayer, _isCached)

protected:
    void Start() override { _isScreenReady = true; }
    void OnEnable() override { _isScreenReady = true; }

    virtual void OnInitCanvas() {}
    virtual void OnUpdate() {}
    virtual void OnShow() {}
    virtual void OnHide() {}
    virtual void OnClose() {}
    virtual void OnFocused() {}
    virtual void OnUnfocused(UiScreen& topScreen) {}
    virtual void OnRemove() {}

private:
    void RefreshInput();
    void Sort();

    Transitions _transitions;
    bool _usesBlackAlphaBackground = false, _hiddenByOthers = false, _isCached = false, _isScreenReady = false;
    int _overrideSortingLayer = -1;

    Link<Canvas> _screenCanvas;
    Link<CanvasGroup> _screenCanvasGroup;
    bool _takesTouches = true, _isInTransition = false;
    Subject<UiScreen*> _onDestroyListeners;
};
