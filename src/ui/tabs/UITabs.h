#pragma once
#include "engine/animation/tweens/Tween.h"
#include "engine/scene/SceneObject.h"

class Button;
class LayoutGroup;
class RectTransform;
class UITabControllerBase;
class UITabGroup;
namespace MBTweens {
class MBTweenAnimation;
}

// The button of one page in a strip of tabs.
class UITabButton : public Component {
public:
    void Select(bool animated) { Show(true, animated); }
    void Unselect(bool animated) { Show(false, animated); }
    void SimulatePressed();  // as if it was tapped

    FIELDS(selectButton, selectedAnimation)

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Show(bool isSelected, bool animated) const;

    Link<Button> selectButton;
    Link<MBTweens::MBTweenAnimation> selectedAnimation;  // plays to its end state while the tab is selected
    Ref<UITabGroup> _tabGroup;
};

// A strip of tabs: a button for each page, one of them selected. The pages lie side by side in one row.
class UITabGroup : public Component {
public:
    void OnTabButtonSelected(UITabButton& button);
    void OnForceSelectTabButton(int index);  // as if it was tapped
    void SelectFirstActiveButton();
    void Reset() { _selectedButton = nullptr; }  // forgets which one is selected

    int GetIndexOfTabButton(const UITabButton* button) const;  // -1 for none, and for one that isn't here
    UITabButton* GetTabButtonFomIndex(int index) const;        // none past the ends
    SceneObject* GetTabContentAt(int index) const;
    float GetTabContentWidth() const { return _uiWidth; }

    void EnableAllTabContent() { SetAllTabContentActive(true); }
    void DisableAllTabContent() { SetAllTabContentActive(false); }
    void SetTabContentActive(int index, bool active);
    void SetTabContentActive(const UITabButton& button, bool active);

    FIELDS(_uiTabController, _tabButtons, _tabContent, _defaultSelectedButton)

protected:
    void Start() override;

private:
    void SetAllTabContentActive(bool active);

    Link<UITabControllerBase> _uiTabController;
    std::vector<Link<UITabButton>> _tabButtons;
    std::vector<Link<SceneObject>> _tabContent;
    Link<UITabButton> _defaultSelectedButton;
    Ref<UITabButton> _selectedButton;
    float _uiWidth = 0;  // of a page
    bool _isFirstStart = true;
};

// Slides the row of pages to the selected one. Only while it slides the others are there.
class UITabControllerBase : public Component {
public:
    virtual void Reset();
    virtual void Show();  // selects the selected tab again
    virtual void OnTabButtonUnselected(UITabButton& button) {}
    virtual void OnTabButtonSelected(UITabButton& button);

    FIELDS(_uiTabGroup, _horizontalLayoutGroup, _contentScrollDuration)

protected:
    virtual void OnScrollComplete();

    Link<UITabGroup> _uiTabGroup;
    Link<LayoutGroup> _horizontalLayoutGroup;  // of the strip
    float _contentScrollDuration = 0.5f;
    Ref<UITabButton> _selectedButton;

private:
    Tween _contentTabAnimation;
};

// With a highlight that glides under the selected tab, and pages that a finger can flick through.
class UITabController : public UITabControllerBase {
public:
    void OnTabButtonSelected(UITabButton& button) override;
    void OnSwipeDelta(const Vec2& delta);

    FIELDS_OF(UITabControllerBase, _selectedBackground, _selectionFollowSpeedFactor)

protected:
    void Update() override;
    void OnScrollComplete() override;

private:
    Link<RectTransform> _selectedBackground;
    float _selectionFollowSpeedFactor = 7;
    bool _needSetupSelectedBackground = true;  // until the first tab stands in its place
    Ref<RectTransform> _selectedTransform;
};
