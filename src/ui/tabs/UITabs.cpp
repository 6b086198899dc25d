/*
 * Switches between pages with a strip of buttons. A tap goes from the button to its group, which
 * marks the old button unselected and the new one selected, and then tells the controller. The
 * controller turns on the pages, slides their row until the chosen one is in view, and finally
 * turns off the rest. Group and controller each remember the selected button, and Reset clears
 * only the group's memory. The derived controller adds a highlight that follows the selected
 * button, and swipes that act as taps on a neighbouring one.
 */
#include "ui/tabs/UITabs.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Interface.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "presentation/tweens/MBTweenAnimation.h"

REGISTER_COMPONENT(UITabButton);
REGISTER_COMPONENT(UITabGroup);
REGISTER_COMPONENT(UITabController);

// --- a button

void UITabButton::Awake() {
    if (selectedAnimation) selectedAnimation->SetBeginStateImmediately();
    _tabGroup = Owner().GetComponentInParents<UITabGroup>();
}

void UITabButton::OnEnable() {
    selectButton->AddListener([this] {
        if (_tabGroup) _tabGroup->OnTabButtonSelected(*this);
    });
}

// The counterpart of OnEnable: without it, enabling again would add a second listener. While
// disabled, a simulated press doesn't reach the group through this button.
void UITabButton::OnDisable() { selectButton->RemoveAllListeners(); }

void UITabButton::SimulatePressed() { selectButton->Click(); }

void UITabButton::Show(bool isSelected, bool animated) const {
    if (auto* animator = Owner().GetComponent<Animator>())
        animator->SetTrigger(isSelected ? "TabSelected" : "TabUnselected");
    if (!selectedAnimation) return;
    // An inactive button jumps straight to its state, even when an animation was asked for.
    if (animated && Owner().IsActive())
        isSelected ? selectedAnimation->SetEndState(0) : selectedAnimation->SetBeginState(0);
    else
        isSelected ? selectedAnimation->SetEndStateImmediately() : selectedAnimation->SetBeginStateImmediately();
}

// --- the strip

void UITabGroup::Start() {
    if (_tabContent.empty()) return;
    Interface::Layout(Owner());
    // The width has to be known before the default button is pressed, because the controller works
    // out the row's place from it.
    _uiWidth = RectTransform::Of(*_tabContent[0]).Size().x;
    if (_defaultSelectedButton) _defaultSelectedButton->SimulatePressed();
    // Page i stands i widths to the right: with a width of 1000, the third one is at 2000.
    for (std::size_t i = 0; i < _tabContent.size(); ++i)
        _tabContent[i]->SetLocalPosition(Vec3(_uiWidth * float(i), 0, 0));
}

void UITabGroup::OnTabButtonSelected(UITabButton& button) {
    // Another tap on the selected tab does nothing, until Reset makes the group forget it.
    if (_selectedButton == &button) return;
    if (const Ref<UITabButton> previous = _selectedButton) {
        previous->Unselect(true);
        if (_uiTabController) _uiTabController->OnTabButtonUnselected(*previous);
    }
    // The exchange gives true only the first time, so the first selection isn't animated and later
    // ones are.
    button.Select(!std::exchange(_isFirstStart, false));
    if (_uiTabController) _uiTabController->OnTabButtonSelected(button);
    _selectedButton = &button;
}

void UITabGroup::OnForceSelectTabButton(int index) {
    if (UITabButton* button = GetTabButtonFomIndex(index)) button->SimulatePressed();
}

void UITabGroup::SelectFirstActiveButton() {
    const auto found = std::ranges::find_if(_tabButtons, [](const auto& button) { return button->Owner().IsActive(); });
    if (found != _tabButtons.end()) OnTabButtonSelected(**found);
}

int UITabGroup::GetIndexOfTabButton(const UITabButton* button) const {
    // A null button ends the loop before it starts and gives -1.
    for (std::size_t i = 0; button && i < _tabButtons.size(); ++i)
        if (_tabButtons[i].Get() == button) return int(i);
    return -1;
}

UITabButton* UITabGroup::GetTabButtonFomIndex(int index) const {
    return index >= 0 && index < int(_tabButtons.size()) ? _tabButtons[std::size_t(index)].Get() : nullptr;
}

SceneObject* UITabGroup::GetTabContentAt(int index) const {
    return index >= 0 && index < int(_tabContent.size()) ? _tabContent[std::size_t(index)].Get() : nullptr;
}

void UITabGroup::SetAllTabContentActive(bool active) {
    for (const auto& page : _tabContent) page->SetActive(active);
}

void UITabGroup::SetTabContentActive(int index, bool active) {
    if (SceneObject* page = GetTabContentAt(index)) page->SetActive(active);
}

void UITabGroup::SetTabContentActive(const UITabButton& button, bool active) {
    SetTabContentActive(GetIndexOfTabButton(&button), active);
}

// --- its pages

void UITabControllerBase::Reset() {
    _uiTabGroup->Reset();
    _contentTabAnimation.Complete();  // no page stays half way
}

void UITabControllerBase::Show() {
    // This has an effect after the group's Reset; before it, the group ignores a press on the tab
    // it still holds as selected.
    if (_selectedButton) _selectedButton->SimulatePressed();
}

void UITabControllerBase::OnTabButtonSelected(UITabButton& button) {
    // After a Reset the same button gets this far again, but the row already stands at its page.
    if (_selectedButton == &button) return;
    // No earlier tab, or one that isn't in the group, gives -1; the row then jumps into place
    // instead of sliding.
    const bool isFirst = _uiTabGroup->GetIndexOfTabButton(_selectedButton.Get()) < 0;
    _selectedButton = &button;

    // The pages have to be active during the slide, as the row passes over those in between.
    _uiTabGroup->EnableAllTabContent();
    if (_horizontalLayoutGroup) Interface::Layout(_horizontalLayoutGroup->Owner());

    SceneObject* const page = _uiTabGroup->GetTabContentAt(0);
    if (!page) return;
    SceneObject& row = *page->Parent();
    Vec3 destination = row.LocalPosition();
    // The row moves left by as much as the page lies to the right: at a width of 1000, the tab
    // with index 2 puts it at -2000.
    destination.x = -_uiTabGroup->GetTabContentWidth() * float(_uiTabGroup->GetIndexOfTabButton(&button));
    // A tap during a slide starts a new one from where the row is now; with the old one still
    // running, two would move it at once.
    _contentTabAnimation.Kill();
    if (isFirst) {
        row.SetLocalPosition(destination);
        return OnScrollComplete();
    }
    _contentTabAnimation = Tween::LocalMoveTo(row, destination, _contentScrollDuration)
                               .With(Ease::OutCircular)
                               .Then([controller = Ref<UITabControllerBase>(this)] {
                                   // The slide may end after the controller is gone, hence the
                                   // Ref.
                                   if (controller) controller->OnScrollComplete();
                               });
}

void UITabControllerBase::OnScrollComplete() {
    _contentTabAnimation = {};
    // All go off before the selected one comes on. A button outside the group has no page, so none
    // would be left on.
    _uiTabGroup->DisableAllTabContent();
    if (_selectedButton) _uiTabGroup->SetTabContentActive(*_selectedButton, true);
}

// --- with a highlight

void UITabController::OnTabButtonSelected(UITabButton& button) {
    // This has to come before the base call: the first selection gets to OnScrollComplete within
    // it, and the highlight's width is taken from this transform there.
    _selectedTransform = &RectTransform::Of(button.Owner());
    UITabControllerBase::OnTabButtonSelected(button);
}

void UITabController::OnScrollComplete() {
    UITabControllerBase::OnScrollComplete();
    // The transform is checked first, so the flag is used up only when there is a tab to measure.
    // The width is set this once and stays for later tabs.
    if (!_selectedTransform || !std::exchange(_needSetupSelectedBackground, false)) return;
    _selectedBackground->SetSize({_selectedTransform->Size().x, _selectedBackground->Size().y});
}

void UITabController::Update() {
    if (_needSetupSelectedBackground || !_selectedTransform) return;
    SceneObject& highlight = _selectedBackground->Owner();
    Vec3 target = _selectedTransform->Owner().Position();
    // The highlight keeps its own height and follows the tab only along the other axes.
    target.y = highlight.Position().y;
    // At a factor of 7 and a frame of 0.02 seconds it covers 0.14 of the way left. The limit of 1
    // keeps a long frame from carrying it past the tab.
    highlight.SetPosition(
        Lerp(highlight.Position(), target, std::min(_selectionFollowSpeedFactor * Clock::Delta(), 1.f)));
}

void UITabController::OnSwipeDelta(const Vec2& delta) {
    constexpr float kSideways = 0.7f;
    // A zero vector has no direction, and normalizing it would divide by zero.
    if (delta == Vec2(0)) return;
    // The sideways part of the direction, from -1 to 1: a delta of (3, 1) gives about 0.95 and
    // counts, (1, 2) gives about 0.45 and doesn't.
    const float way = glm::normalize(delta).x;
    if (std::abs(way) <= kSideways) return;
    // A swipe to the right goes to the previous tab, one to the left to the next. Past either end
    // no button is found and nothing happens.
    _uiTabGroup->OnForceSelectTabButton(_uiTabGroup->GetIndexOfTabButton(_selectedButton.Get()) + (way > 0 ? -1 : 1));
}
