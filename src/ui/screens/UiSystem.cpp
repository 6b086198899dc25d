/*
 * Keeps the shown screens in a stack, the last one on top, and idle ones in a second list for
 * reuse. Show takes or makes a screen, tells the one on top that it is covered, then stacks and
 * activates the new one. Close takes an entry off the stack, lets it go by a transition, then
 * destroys or keeps it. Instant closing only sets a mark, which the next UpdateSystem carries out.
 * Screens and listeners may show or close others while they are being told, so entries are held by
 * shared pointer and the stack is checked again.
 */
#include "ui/screens/UiSystem.h"

#include "core/services/BreadcrumbsLogger.h"
#include "engine/assets/Template.h"
#include "engine/base/Guard.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Interface.h"
#include "presentation/tweens/MBTweenAnimation.h"

REGISTER_COMPONENT(UiSystem);

namespace {
void Breadcrumb(std::string_view step, std::string_view screen) {
    BreadcrumbsLogger::Log(fmt::format("{}{}", step, screen));
}

// Reads the screen itself, so callers must know that it is still there.
const std::string& ClassName(const UiScreenEntry& entry) { return ShortTypeNameOf(*entry.uiScreen); }

// What a screen or a listener does wrong must not keep the others from coming and going.
template <class F>
void Tell(const UiScreenEntry& entry, F call) {
    // A screen that is already gone is passed over, so callers needn't check first.
    if (entry.uiScreen) Guard(entry.uiScreenName, [&] { call(*entry.uiScreen); });
}

void Publish(Subject<UiScreen*>& stream, const UiScreenEntry& entry) {
    Tell(entry, [&](UiScreen& screen) { stream.Emit(&screen); });
}

void Call(const std::function<void()>& callback) {
    if (callback) Guard("a callback of UiSystem", callback);
}
}  // namespace

// --- start and frame

void UiSystem::Init(OnSystemInit onSystemInit) {
    // Taken before anything here sets a depth, since ResetCameraDepth goes back to this value.
    _originalDepth = GetCamera().depth;

    SceneObject& cachedScreens = SceneObject::Create("---CachedScreens", &_mainCanvas->Owner());
    RectTransform::Of(cachedScreens).Stretch();
    _cachedScreensParent = cachedScreens;

    // Hiding the background needs the canvas that InitCanvas finds, so this comes before
    // BackgroundAtBottom.
    _blackAlphaBackground.UiBackground().InitCanvas();
    BackgroundAtBottom();
    OnInit(onSystemInit);
}

void UiSystem::OnDestroy() {
    for (Subject<UiScreen*>* stream : {&_onScreenActivated, &_onScreenClosed, &_onScreenDeleted}) stream->Clear();
}

void UiSystem::UpdateSystem() {
    RemoveMarkedScreens();
    _transitionsManager.Update(Clock::Delta());
    // Goes from the top down by index, because an update may change the stack. If the update of
    // entry 2 out of three closes two of them, the size is 1, so index 1 is skipped and 0 still
    // gets its turn.
    for (std::size_t i = _uiActiveScreensEntriesStack.size(); i-- > 0;) {
        if (i >= _uiActiveScreensEntriesStack.size()) continue;  // a screen has closed others
        const Entry entry = _uiActiveScreensEntriesStack[i];
        Tell(*entry, [](UiScreen& screen) { screen.UpdateScreen(); });
    }
}

void UiSystem::RemoveMarkedScreens() {
    for (std::size_t i = _uiActiveScreensEntriesStack.size(); i-- > 0;) {
        if (i >= _uiActiveScreensEntriesStack.size()) continue;
        const Entry entry = _uiActiveScreensEntriesStack[i];
        // An entry whose screen no longer exists goes too, marked or not.
        if (entry->uiScreen && !entry->markedForRemove) continue;
        entry->markedForRemove = false;
        RemoveStacked(entry);
        ShowTopScreenIfNeeded();
    }
}

// --- show

UiScreen* UiSystem::Show(const ScreenClass& screenClass, const std::function<void(UiScreen&)>& initFunction,
                         std::function<void()> transitionsEndCallback, bool ignoreTransitions) {
    Breadcrumb("UiSystem::ShowScreen<T> - Showing screen ", screenClass.name);
    Entry entry = TakePreloaded(screenClass.includes);
    const bool isNew = !entry;
    if (isNew) {
        entry = _screenEntryManager.CreateScreenEntry(screenClass.name);
        if (!CreateScreen(*entry)) return nullptr;
    }
    // Marked only once the new screen exists, so a missing template leaves the old one standing.
    // It also has to come before StackScreen, or the search could find the new screen and mark
    // that. RemoveMarkedScreens takes the old one out later.
    if (const Entry shown = FindStacked(screenClass.includes)) {
        Breadcrumb("UiSystem::InstantDeactivateScreen - Closing screen ", ClassName(*shown));
        shown->markedForRemove = true;
    }
    if (isNew && initFunction) {
        try {
            initFunction(*entry->uiScreen);
        } catch (...) {
            // The new screen is in neither list yet, so nobody else would destroy it when its
            // setup fails.
            entry->uiScreen->Owner().Destroy();
            throw;
        }
    }

    entry->ignoreTransitions = ignoreTransitions;
    entry->transitionsEndCallback = std::move(transitionsEndCallback);
    StackScreen(entry);
    Tell(*entry, [&](UiScreen&) { entry->NotifyActive(); });
    // Null when the screen was removed while it was being stacked or told.
    return entry->uiScreen.Get();
}

UiSystem::Entry UiSystem::TakePreloaded(Test test) {
    const auto found = std::ranges::find_if(
        _uiScreensPreloaded, [test](const Entry& entry) { return entry->uiScreen && test(*entry->uiScreen); });
    if (found == _uiScreensPreloaded.end()) return nullptr;
    const Entry entry = std::make_shared<UiScreenEntry>(**found);  // one for each time that it is shown
    // The iterator points into this list, so the copy above must be made before the erase.
    _uiScreensPreloaded.erase(found);
    entry->uiScreen->Owner().SetParent(_screensParent.Get(), Keep::Local);
    return entry;
}

bool UiSystem::CreateScreen(UiScreenEntry& entry) {
    // The name in the entry decides, so an override loads its own template: Bar in place of Foo
    // gives screens/Bar.
    const auto* screenTemplate = Assets::Get<Template>("screens/" + entry.uiScreenName);
    if (!screenTemplate) return false;
    SceneObject& object = screenTemplate->Instantiate(_screensParent.Get());
    entry.uiScreen = object.GetComponent<UiScreen>();
    if (!entry.uiScreen) {
        Log::Error(fmt::format("screens/{} has no screen on its root", entry.uiScreenName));
        object.Destroy();
        return false;
    }
    // Finds the canvas links that Show, Hide and the touch handling use, so it comes before any of
    // them.
    entry.uiScreen->InitCanvas();
    return true;
}

void UiSystem::StackScreen(const Entry& entry) {
    // Who is covered may show something in turn, which is covered as well, or close.
    for (const UiScreen* covered = nullptr; GetTopScreen() && covered != GetTopScreen();) {
        // When A shows B on being covered, the top is then B and no longer A, so B is told as
        // well. The loop ends once a screen leaves the top as it was, or no screen is left there.
        covered = GetTopScreen();
        Tell(*_uiActiveScreensEntriesStack.back(), [&](UiScreen& screen) { screen.Unfocused(*entry->uiScreen); });
    }
    // Hiding looks at the last entry, so it must come before the push, or it would take the new
    // screen for the covered one.
    _transitionsManager.Together([&] {
        HideTopScreenIfNeeded();
        _uiActiveScreensEntriesStack.push_back(entry);
        ActivateScreen(entry);
    });
}

void UiSystem::HideTopScreenIfNeeded() {
    const Entry top = _uiActiveScreensEntriesStack.empty() ? nullptr : _uiActiveScreensEntriesStack.back();
    // The exchange sets the flag and tells whether it was set before, so a peek screen that is
    // already hidden doesn't go out twice.
    if (!top || !top->uiScreen || !top->uiScreen->HiddenByOthers() || std::exchange(top->isHiddenByOther, true)) return;
    Breadcrumb("UiSystem::HideTopScreenIfNeeded - Hiding peek screen ", top->uiScreenName);
    DeactivateScreen(top);
}

void UiSystem::ActivateScreen(const Entry& entry, std::function<void()> endCallback) {
    const auto start = [this, entry] { AppearOnTop(*entry); };
    const auto end = [entry, endCallback = std::move(endCallback)] {
        // Taken out before it is called, so a peek screen that comes in again doesn't call it a
        // second time.
        Call(std::exchange(entry->transitionsEndCallback, {}));
        Call(endCallback);
    };
    const bool hadLeft = _transitionsManager.TransitionIn(*entry, _blackAlphaBackground, start, end);
    if (!hadLeft) StayOnTop(*entry);
}

void UiSystem::AppearOnTop(UiScreenEntry& entry) {
    // The background becomes the last sibling first and the screen follows it, which puts the
    // background under the screen.
    BackgroundOnTop(entry);
    Tell(entry, [](UiScreen& screen) { screen.Show(); });
    // OnShow may have ended the screen, and so may a listener further down, hence the repeated
    // checks.
    if (!entry.uiScreen) return;
    entry.uiScreen->Owner().SetAsLastSibling();
    Publish(_onScreenActivated, entry);
    if (entry.uiScreen) Breadcrumb("UiSystem::ActivateScreen - Opening screen ", ClassName(entry));
}

// --- close

void UiSystem::CloseScreen(std::string_view screenName, std::function<void()> onRemoved) {
    if (!_instance) return;
    const auto& stack = _instance->_uiActiveScreensEntriesStack;
    const auto found =
        std::ranges::find_if(stack, [&](const Entry& entry) { return entry->uiScreenName == screenName; });
    // Copied, because Close erases from this very stack and a reference into it would no longer
    // stand for this entry. When no entry has that name, onRemoved is not called.
    if (found != stack.end()) _instance->Close(Entry(*found), std::move(onRemoved));
}

void UiSystem::Close(const Entry& entry, std::function<void()> onRemoved) {
    if (!entry || !entry->uiScreen || entry->isClosing) return;
    Breadcrumb("[UiSystem.CloseScreen] Closing screen ", entry->uiScreenName);
    // Set before the screen and the listeners are told, so one of them that closes it again
    // returns at the check above, and its onRemoved is dropped.
    entry->isClosing = true;
    Tell(*entry, [](UiScreen& screen) { screen.CloseScreen(); });
    Publish(_onScreenClosed, *entry);
    // The entry leaves the stack before its transition begins, so the screen below already counts
    // as the top while this one goes.
    if (std::erase(_uiActiveScreensEntriesStack, entry) == 0) return Call(onRemoved);  // a listener has removed it

    LeaveBackground(*entry);
    _transitionsManager.TransitionAway(*entry, _blackAlphaBackground, [this, entry, onRemoved = std::move(onRemoved)] {
        // The order matters: the old screen is hidden and removed, then the next one gets its
        // focus, and onRemoved runs last, so it finds the stack up to date.
        HideAtBottom(*entry);
        if (entry->uiScreen) Breadcrumb("UiSystem::DeactivateScreen - Closing screen ", ClassName(*entry));
        RemoveScreen(entry);
        ShowTopScreenIfNeeded();
        Call(onRemoved);
    });
}

// Unlike Close, this leaves the entry on the stack, and ShowTopScreenIfNeeded brings it in again
// once it is back on top.
void UiSystem::DeactivateScreen(const Entry& entry) {
    LeaveBackground(*entry);
    _transitionsManager.TransitionOut(*entry, _blackAlphaBackground, [this, entry] { HideAtBottom(*entry); });
}

void UiSystem::HideAtBottom(const UiScreenEntry& entry) {
    if (!entry.uiScreen) return;
    if (entry.uiScreen->UsesBlackAlphaBackground()) BackgroundAtBottom();
    Tell(entry, [](UiScreen& screen) { screen.Hide(); });
    // Checked again, as OnHide may have destroyed the screen.
    if (entry.uiScreen) entry.uiScreen->Owner().SetAsFirstSibling();
}

void UiSystem::InstantClose(const ScreenClass& screenClass) {
    Breadcrumb("UiSystem::InstantCloseScreen<T> - Closing screen ", screenClass.name);
    // Goes without a transition away, when UpdateSystem next removes the marked ones.
    if (const Entry entry = FindStacked(screenClass.includes)) entry->markedForRemove = true;
}

void UiSystem::InstantCloseScreen(UiScreenEntry& entry) {
    if (entry.uiScreen) Breadcrumb("UiSystem::InstantCloseScreen - Closing screen ", ClassName(entry));
    entry.markedForRemove = true;
}

void UiSystem::HideAllScreensOtherThanRoot() {
    if (!_instance) return;
    const auto& stack = _instance->_uiActiveScreensEntriesStack;
    // Stops above index 0, the root: with four entries it marks 3, 2 and 1, and with one or none
    // it marks nothing.
    for (std::size_t i = stack.size(); i-- > 1;) InstantCloseScreen(*stack[i]);
}

void UiSystem::RemoveAllScreens(const std::function<bool(const UiScreenEntry&)>& which) {
    BreadcrumbsLogger::Log("UiSystem:RemoveAllScreens");
    if (_instance) _instance->RemoveAll(which);
}

void UiSystem::RemoveAll(const std::function<bool(const UiScreenEntry&)>& which) {
    // Works on a copy, since those who are told may change the stack meanwhile; RemoveStacked
    // passes over entries that are gone by then. An empty condition takes them all.
    const auto stack = _uiActiveScreensEntriesStack;
    for (std::size_t i = stack.size(); i-- > 0;) {
        if (which && !which(*stack[i])) continue;
        Breadcrumb("UiSystem:RemoveAllScreens - removing ", stack[i]->uiScreenName);
        RemoveStacked(stack[i]);
    }
    _blackAlphaBackground.UiBackground().Owner().SetActive(false);

    // Who was told of an end may have shown the next screen.
    if (_uiActiveScreensEntriesStack.empty()) return;
    UiScreenEntry& top = *_uiActiveScreensEntriesStack.back();
    // Compares with the copy from before the removals, so only a screen stacked meanwhile counts
    // as new. If it uses the background, StayOnTop brings back what was just switched off.
    const bool isNew = std::ranges::find(stack, &top, &Entry::get) == stack.end();
    if (isNew && top.uiScreen && top.uiScreen->IsShown()) StayOnTop(top);
}

// Ending its transitions calls others, who may have removed it by then.
void UiSystem::RemoveStacked(const Entry& entry) {
    if (std::ranges::find(_uiActiveScreensEntriesStack, entry) == _uiActiveScreensEntriesStack.end()) return;
    if (entry->uiScreen) _transitionsManager.ForceEndTransitions(*entry->uiScreen);
    // The count of erased entries lets RemoveScreen run just once, even when ending the
    // transitions has already removed this one.
    if (std::erase(_uiActiveScreensEntriesStack, entry) > 0) RemoveScreen(entry);
}

void UiSystem::RemoveScreen(const Entry& entry) {
    if (!entry->uiScreen) return;
    if (entry->uiScreen->UsesBlackAlphaBackground()) BackgroundAtBottom();
    // Listeners hear of it while the screen still exists, since Remove and Destroy follow.
    Publish(_onScreenDeleted, *entry);
    Tell(*entry, [](UiScreen& screen) { screen.Remove(); });
    if (!entry->uiScreen) return;
    if (!entry->uiScreen->IsCached()) {
        entry->uiScreen->Owner().Destroy();
        // The entry is shared with callbacks of transitions, which see by this that the screen is
        // gone.
        entry->uiScreen = nullptr;
        return;
    }
    entry->uiScreen->Owner().SetParent(_cachedScreensParent.Get(), Keep::Local);
    // TakePreloaded copies the entry with its flags, so one left set would make the next showing
    // count as closing, marked or hidden from the start.
    entry->isClosing = entry->markedForRemove = entry->isHiddenByOther = entry->countsForBackground = false;
    _uiScreensPreloaded.push_back(entry);
}

// --- the top screen and the background under it

void UiSystem::ShowTopScreenIfNeeded() {
    if (_uiActiveScreensEntriesStack.empty()) return;
    const Entry top = _uiActiveScreensEntriesStack.back();
    Tell(*top, [](UiScreen& screen) { screen.Focused(); });
    // Gaining focus may have made the screen show or close something; then this top is out of date
    // and the work ends here.
    const bool isStillTop = !_uiActiveScreensEntriesStack.empty() && _uiActiveScreensEntriesStack.back() == top;
    if (!isStillTop || !top->uiScreen) return;

    // Clearing the flag lets the next cover hide the peek screen again.
    if (std::exchange(top->isHiddenByOther, false)) {
        Breadcrumb("UiSystem::ShowTopScreen - Showing peek screen ", top->uiScreenName);
        return ActivateScreen(top, [top] { Publish(_onScreenActivated, *top); });
    }
    if (top->uiScreen->IsShown()) StayOnTop(*top);  // else it is about to come
}

// For a screen that is already shown: it restores the order and announces the screen without
// calling Show.
void UiSystem::StayOnTop(UiScreenEntry& entry) {
    BackgroundOnTop(entry);
    entry.uiScreen->Owner().SetAsLastSibling();
    Publish(_onScreenActivated, entry);
}

void UiSystem::BackgroundOnTop(UiScreenEntry& entry) {
    if (!entry.uiScreen || !entry.uiScreen->UsesBlackAlphaBackground()) return;
    UiScreenBackground& background = _blackAlphaBackground.UiBackground();
    // The layer goes in before Show, which is when a screen applies it.
    background.SetSortingLayer(entry.uiScreen->SortingOrder());
    background.IncreaseScreenUsage();
    entry.countsForBackground = true;
    background.SetInTransition(false);  // it may have gone by one; the next one begins after this
    background.SetAlpha(1);
    background.Show();
    background.Owner().SetAsLastSibling();
}

// A screen that never came has not been counted.
void UiSystem::LeaveBackground(UiScreenEntry& entry) {
    if (!entry.uiScreen->UsesBlackAlphaBackground()) return;
    _blackAlphaBackground.UiBackground().SetSortingLayer(0);
    // A peek screen that is hidden and then closed passes here twice: the first time clears the
    // flag, so the second doesn't lower the count again.
    if (std::exchange(entry.countsForBackground, false)) _blackAlphaBackground.UiBackground().DecreaseScreenUsage();
}

void UiSystem::BackgroundAtBottom() {
    _blackAlphaBackground.UiBackground().Hide();
    _blackAlphaBackground.UiBackground().Owner().SetAsFirstSibling();
}

// --- who is there

UiSystem::Entry UiSystem::FindStacked(Test test) const {
    // Asks the screen itself, not the template name in the entry, and goes from the bottom up, so
    // the lowest match wins.
    for (const Entry& entry : _uiActiveScreensEntriesStack)
        if (entry->uiScreen && test(*entry->uiScreen)) return entry;
    return nullptr;
}

UiScreen* UiSystem::GetTopScreen() {
    if (!_instance || _instance->_uiActiveScreensEntriesStack.empty()) return nullptr;
    // Also null when the entry on top has lost its screen.
    return _instance->_uiActiveScreensEntriesStack.back()->uiScreen.Get();
}

UiScreen* UiSystem::Preload(const ScreenClass& screenClass) {
    // A screen that is stacked or already kept is handed back as it is, so no second one is made.
    if (const Entry shown = FindStacked(screenClass.includes)) return shown->uiScreen.Get();
    for (const Entry& entry : _uiScreensPreloaded)
        if (entry->uiScreen && screenClass.includes(*entry->uiScreen)) return entry->uiScreen.Get();

    const Entry entry = _screenEntryManager.CreateScreenEntry(screenClass.name);
    if (!CreateScreen(*entry)) return nullptr;
    entry->uiScreen->Owner().SetParent(_cachedScreensParent.Get(), Keep::Local);
    // Switches off canvas and object, so the screen waits unseen until TakePreloaded finds it.
    // OnHide therefore runs here before any OnShow.
    entry->uiScreen->Hide();
    _uiScreensPreloaded.push_back(entry);
    return entry->uiScreen.Get();
}

// --- touches, camera and tutorials

void UiSystem::SetTouchesAvailability(bool available) {
    if (_instance) _instance->_touchBlocker->SetActive(!available);
}

Vec3 UiSystem::ScreenToUi(const Vec3& screenPoint) { return Interface::ScreenToWorld(Vec2(screenPoint)); }
Vec3 UiSystem::UiToScreen(const Vec3& uiPosition) { return Interface::GetCamera().WorldToScreenPoint(uiPosition); }

bool UiSystem::IsOverUI() {
    const auto& touches = Input::Touches();
    // Only the first touch counts, and without touches the answer is false.
    return !touches.empty() && EventSystem::IsOverInterface(touches.front().position);
}

Camera& UiSystem::GetCamera() const { return Interface::GetCamera(); }
void UiSystem::SetCameraDepth(float depth) { GetCamera().depth = depth; }
void UiSystem::ResetCameraDepth() { SetCameraDepth(_originalDepth); }

void UiSystem::SetTutorialFadeVisibility(bool visible) {
    // The state is asked first, so a repeated call doesn't set one that is already reached.
    if (visible && !_tutorialFadeAniamtion->IsInEndState()) _tutorialFadeAniamtion->SetEndState(0);
    if (!visible && !_tutorialFadeAniamtion->IsInBeginState()) _tutorialFadeAniamtion->SetBeginState(0);
}
