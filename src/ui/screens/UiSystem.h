/*
 * Keeps the game's screens in a stack, from the lowest to the top, and offers the calls by which
 * other code shows, closes and finds them. The templates turn a screen class into a name and a
 * test, so the private methods behind them need not be templates. The static templates that act on
 * screens go through the one instance, which Awake sets; while there is none they give null or
 * false, or do nothing. Other code follows the screens through the three subjects, or through
 * WhenActivated for a single class.
 */
#pragma once
#include <functional>

#include "core/services/System.h"
#include "ui/parts/IconManager.h"
#include "ui/screens/ScreenEntryManager.h"
#include "ui/screens/backgrounds/UiScreenBackground.h"
#include "ui/screens/transitions/UITransitionsManager.h"

class Camera;
class Canvas;
namespace MBTweens {
class MBTweenAnimation;
}

// Shows the game's screens, one above the other. A screen is asked for by its class; its template is "screens/Class",
// unless a live feature put a variant in its place.
class UiSystem : public Corvex::System {
public:
    // Null before Awake has set it, so code that may run early has to test it.
    static UiSystem* Instance() { return _instance.Get(); }

    // The init function runs only on a screen that is newly made. None, with an error in the log, when it can't be.
    template <std::derived_from<UiScreen> T>
    static T* ShowScreen(std::function<void(T&)> initFunction = {}, std::function<void()> transitionsEndCallback = {},
                         bool ignoreTransitions = false);
    template <std::derived_from<UiScreen> T>
    static void CloseScreen(std::function<void()> onRemoved = {}) {
        // The entry is looked for on the stack alone and is the same one that GetStackedUiScreen
        // would give. Without a system onRemoved is dropped and not called.
        if (_instance) _instance->Close(_instance->FindStacked(Is<T>), std::move(onRemoved));
    }
    static void CloseScreen(std::string_view screenName, std::function<void()> onRemoved = {});
    template <std::derived_from<UiScreen> T>
    static void InstantCloseScreen() {  // within the next frame
        if (_instance) _instance->InstantClose(ClassOf<T>());
    }
    static void InstantCloseScreen(UiScreenEntry& entry);
    template <std::derived_from<UiScreen> T>
    static T* PreloadScreen() {
        // A null from Preload passes through the cast unharmed, so the caller has one thing to
        // test.
        return _instance ? dynamic_cast<T*>(_instance->Preload(ClassOf<T>())) : nullptr;
    }
    template <std::derived_from<UiScreen> T>
    static T* GetStackedUiScreen() {  // the lowest one of that class
        // The copy of the shared pointer keeps the entry alive while its screen is read.
        const Entry entry = _instance ? _instance->FindStacked(Is<T>) : nullptr;
        return entry ? dynamic_cast<T*>(entry->uiScreen.Get()) : nullptr;
    }
    template <std::derived_from<UiScreen> T>
    static bool IsTopScreen() {  // whether one is shown at all
        // The pointer turns into the bool, so a screen of the class that others cover counts too.
        return GetStackedUiScreen<T>();
    }
    static UiScreen* GetTopScreen();
    static void RemoveAllScreens(const std::function<bool(const UiScreenEntry&)>& which = {});  // at once
    static void HideAllScreensOtherThanRoot();
    static void SetTouchesAvailability(bool available);

    static Subject<UiScreen*>& OnScreenActivated() { return _onScreenActivated; }
    // Each time one of that class comes to the top: the moment for features to add to it what is theirs.
    template <std::derived_from<UiScreen> T>
    static Subscription WhenActivated(std::function<void(T&)> listener) {
        return _onScreenActivated.Subscribe([listener = std::move(listener)](UiScreen* screen) {
            // The cast lets through T and what derives from it; for other screens the listener
            // stays silent.
            if (T* activated = dynamic_cast<T*>(screen)) listener(*activated);
        });
    }
    static Subject<UiScreen*>& OnScreenClosed() { return _onScreenClosed; }
    static Subject<UiScreen*>& OnScreenDeleted() { return _onScreenDeleted; }

    static Vec3 ScreenToUi(const Vec3& screenPoint);
    static Vec3 UiToScreen(const Vec3& uiPosition);
    static bool IsOverUI();  // the first touch, or the mouse

    Camera& GetCamera() const;
    void SetCameraDepth(float depth);
    void ResetCameraDepth();
    Canvas* GetCanvas() const { return _mainCanvas.Get(); }
    Canvas* GetTooltipsCanvas() const { return _tooltipCanvas.Get(); }
    SceneObject* TouchBlocker() const { return _touchBlocker.Get(); }
    SceneObject* TutorialUIRoot() const { return _tutorialUIRoot.Get(); }
    void SetTutorialFadeVisibility(bool visible);
    ::ScreenEntryManager& ScreenEntryManager() { return _screenEntryManager; }
    ::IconManager& IconManager() { return _iconManager; }

    // BackgroundShade reads this in each LateUpdate: with no pop-up shown it holds its darkness
    // until this is true, so no light flashes up between two pop-ups that follow each other.
    bool IsAtRest() const { return _transitionsManager.IsIdle(); }  // no screen is coming or going
    // This is the live vector and not a copy: a change of the stack during a walk over it can
    // leave the iterators invalid. An entry's screen may be null, so test it.
    const std::vector<std::shared_ptr<UiScreenEntry>>& Stack() const { return _uiActiveScreensEntriesStack; }

    void Init(OnSystemInit onSystemInit) override;
    void UpdateSystem() override;

    FIELDS(_mainCanvas, _tooltipCanvas, _screensParent, _blackAlphaBackground, _touchBlocker, _tutorialUIRoot,
           _tutorialFadeAniamtion)

protected:
    // A system that wakes later takes the place of an earlier one for the static calls.
    void Awake() override { _instance = this; }
    void OnDestroy() override;

private:
    using Entry = std::shared_ptr<UiScreenEntry>;
    using Test = bool (*)(const UiScreen&);
    // Carries a screen class into code that is no template. The name is a reference and not a
    // copy, so the string has to outlive this struct.
    struct ScreenClass {
        const std::string& name;
        Test includes;
    };
    template <class T>
    static bool Is(const UiScreen& screen) {
        // The pointer form of the cast gives null where the reference form would throw. A class
        // derived from T passes too, so asking for a base class also finds its descendants.
        return dynamic_cast<const T*>(&screen);
    }
    template <class T>
    static ScreenClass ClassOf() {
        return {ShortTypeName<T>(), Is<T>};
    }

    // --- what is asked for
    UiScreen* Show(const ScreenClass& screenClass, const std::function<void(UiScreen&)>& initFunction,
                   std::function<void()> transitionsEndCallback, bool ignoreTransitions);
    UiScreen* Preload(const ScreenClass& screenClass);
    // CloseScreen hands on what FindStacked gave without testing it, so the entry can be null.
    void Close(const Entry& entry, std::function<void()> onRemoved);
    void InstantClose(const ScreenClass& screenClass);
    void RemoveAll(const std::function<bool(const UiScreenEntry&)>& which);
    Entry FindStacked(Test test) const;

    // --- coming
    Entry TakePreloaded(Test test);
    bool CreateScreen(UiScreenEntry& entry);
    void StackScreen(const Entry& entry);
    void HideTopScreenIfNeeded();
    void ActivateScreen(const Entry& entry, std::function<void()> endCallback = {});
    void AppearOnTop(UiScreenEntry& entry);
    void StayOnTop(UiScreenEntry& entry);

    // --- going
    void DeactivateScreen(const Entry& entry);
    void HideAtBottom(const UiScreenEntry& entry);
    void RemoveMarkedScreens();
    void RemoveStacked(const Entry& entry);
    void RemoveScreen(const Entry& entry);
    void ShowTopScreenIfNeeded();

    // --- the black background
    void BackgroundOnTop(UiScreenEntry& entry);
    void BackgroundAtBottom();
    void LeaveBackground(UiScreenEntry& entry);

    static inline Ref<UiSystem> _instance;
    // They belong to the class and not to the instance, so listeners can subscribe before a system
    // exists.
    static inline Subject<UiScreen*> _onScreenActivated, _onScreenClosed, _onScreenDeleted;

    Link<Canvas> _mainCanvas, _tooltipCanvas;
    Link<SceneObject> _screensParent, _touchBlocker, _tutorialUIRoot;
    UIBackgroundEntry _blackAlphaBackground;
    Link<MBTweens::MBTweenAnimation> _tutorialFadeAniamtion;

    Ref<SceneObject> _cachedScreensParent;
    // Entries are shared: one that is taken out of a list lives on for as long as somebody holds a
    // copy.
    std::vector<Entry> _uiScreensPreloaded;
    std::vector<Entry> _uiActiveScreensEntriesStack;  // the last one is the top
    UITransitionsManager _transitionsManager;
    ::ScreenEntryManager _screenEntryManager;
    ::IconManager _iconManager;
    float _originalDepth = 0;
};

template <std::derived_from<UiScreen> T>
T* UiSystem::ShowScreen(std::function<void(T&)> initFunction, std::function<void()> transitionsEndCallback,
                        bool ignoreTransitions) {
    // Neither callback is called in this case.
    if (!_instance) return nullptr;
    std::function<void(UiScreen&)> init;
    // The wrapper gives Show a function for any UiScreen, while the caller's takes a T. It holds
    // initFunction by reference, so it is valid only until ShowScreen returns and must not be
    // stored. An empty initFunction leaves init empty, because a wrapper around it would throw
    // when called.
    if (initFunction) init = [&initFunction](UiScreen& screen) { initFunction(dynamic_cast<T&>(screen)); };
    // The end callback is moved in, as it may have to outlast this call, whereas init is only
    // lent.
    return dynamic_cast<T*>(_instance->Show(ClassOf<T>(), init, std::move(transitionsEndCallback), ignoreTransitions));
}
