#pragma once
#include "engine/ui/EventSystem.h"
#include "ui/screens/transitions/UITransition.h"

class UIBackgroundEntry;
struct UiScreenEntry;

// Lets screens come and go one after the other, in the order in which they were asked to. A screen has at most one
// request waiting. Nothing is touched while one is on its way.
class UITransitionsManager {
public:
    using Callback = std::function<void()>;

    // False when the screen was about to be hidden and hasn't gone yet: it stays as it is, and nothing is called.
    bool TransitionIn(const UiScreenEntry& entry, const UIBackgroundEntry& background, Callback startCallback,
                      Callback endCallback);
    // Hides a screen that may come back. One that hasn't come yet doesn't come, and nothing is called.
    void TransitionOut(const UiScreenEntry& entry, const UIBackgroundEntry& background, Callback endCallback);
    // For a screen that is closed: its end is always called, also if the screen was never seen.
    void TransitionAway(const UiScreenEntry& entry, const UIBackgroundEntry& background, Callback endCallback);

    // What is asked for inside begins when all of it has been asked for.
    template <class F>
    void Together(F requests) {
        ++_holds;
        requests();
        --_holds;
        ProcessNext();
    }

    void Update(float deltaTime);
    void ForceEndTransitions(const UiScreen& screen);  // what still waits is dropped
    bool IsIdle() const { return !_processing && _transitionsToProcess.empty(); }

private:
    using Emode = UITransition::Emode;

    struct Part {
        Ref<UiScreen> screen;
        UiScreen::Transitions transitions;
        int running = 0;
    };
    struct TransitionEntry {
        Ref<UiScreen> screen;
        Emode mode;
        std::vector<Part> parts;
        Callback startCallback, endCallback;
    };

    static std::vector<Part> PartsOf(const UiScreenEntry& entry, const UIBackgroundEntry& background);
    TransitionEntry* FindWaiting(const UiScreenEntry& entry);
    bool ForgetOpposite(const UiScreenEntry& entry, Emode mode);
    void Queue(TransitionEntry entry);

    void ProcessNext();
    void Launch(Part& part);
    void EndTransition(Part& part);
    void EndPart(const Part& part);
    void EndEntry();
    UITransition* FindRunning();

    std::vector<UITransition> _activeTransitions, _newTransitions;  // new ones wait for the next frame
    std::vector<TransitionEntry> _transitionsToProcess;
    TransitionEntry _current;
    bool _processing = false;
    int _partsLeft = 0, _entryNumber = 0, _holds = 0;
    std::optional<EventSystem::Blocker> _touchBlocker;
};
