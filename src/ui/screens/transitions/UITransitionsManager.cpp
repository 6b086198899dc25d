/*
 * Queues the requests of screens to come or go and plays one entry at a time. An entry has a part
 * for the screen and sometimes one for the shared background, and each part runs one UITransition
 * for each of its defs. Ends are counted upwards, from transition to part to entry, and EndEntry
 * then calls the callback and starts the next entry. Update moves the running transitions on, so
 * it has to be called each frame.
 */
#include "ui/screens/transitions/UITransitionsManager.h"

#include "engine/base/Guard.h"
#include "ui/screens/UiScreenEntry.h"
#include "ui/screens/backgrounds/UiScreenBackground.h"

namespace {
// An error in a screen's own code must not keep all others from coming.
void CallGuarded(const UITransitionsManager::Callback& callback) {
    if (callback) Guard("a screen's transition", callback);
}
}  // namespace

// --- requests

bool UITransitionsManager::TransitionIn(const UiScreenEntry& entry, const UIBackgroundEntry& background,
                                        Callback startCallback, Callback endCallback) {
    if (ForgetOpposite(entry, Emode::In)) return false;
    // A repeated request is dropped with its callbacks, and the answer is still true.
    if (!FindWaiting(entry))
        Queue(
            {entry.uiScreen, Emode::In, PartsOf(entry, background), std::move(startCallback), std::move(endCallback)});
    return true;
}

void UITransitionsManager::TransitionOut(const UiScreenEntry& entry, const UIBackgroundEntry& background,
                                         Callback endCallback) {
    if (ForgetOpposite(entry, Emode::Out) || FindWaiting(entry)) return;
    Queue({entry.uiScreen, Emode::Out, PartsOf(entry, background), {}, std::move(endCallback)});
}

void UITransitionsManager::TransitionAway(const UiScreenEntry& entry, const UIBackgroundEntry& background,
                                          Callback endCallback) {
    TransitionEntry away{entry.uiScreen, Emode::Out, PartsOf(entry, background), {}, std::move(endCallback)};
    // A waiting request is overwritten where it stands: it keeps its place in the queue, and its
    // old callbacks are not called.
    TransitionEntry* waiting = FindWaiting(entry);
    if (!waiting) return Queue(std::move(away));
    if (waiting->mode == Emode::In) away.parts.clear();  // nobody sees it go
    *waiting = std::move(away);
}

std::vector<UITransitionsManager::Part> UITransitionsManager::PartsOf(const UiScreenEntry& entry,
                                                                      const UIBackgroundEntry& background) {
    // An entry without parts calls both its callbacks as soon as its turn comes.
    if (entry.ignoreTransitions) return {};
    std::vector<Part> parts{{entry.uiScreen, entry.uiScreen->GetTransitions()}};
    // The usage is read when the request is made, not when it is played, so the order of counting
    // and asking matters.
    if (entry.uiScreen->UsesBlackAlphaBackground() && !background.UiBackground().IsUsedByAnyScreen())
        parts.push_back({background.UiBackground(), background.Transitions()});
    // Launch dereferences each def, so null ones have to go. A part left with none ends at once.
    for (Part& part : parts) std::erase(part.transitions, nullptr);
    return parts;
}

UITransitionsManager::TransitionEntry* UITransitionsManager::FindWaiting(const UiScreenEntry& entry) {
    // The entry being played has left this list, so a new request for its screen can wait behind
    // it.
    const auto found = std::ranges::find(_transitionsToProcess, entry.uiScreen, &TransitionEntry::screen);
    return found == _transitionsToProcess.end() ? nullptr : &*found;
}

bool UITransitionsManager::ForgetOpposite(const UiScreenEntry& entry, Emode mode) {
    const TransitionEntry* waiting = FindWaiting(entry);
    if (!waiting || waiting->mode == mode) return false;
    // The distance from data() is the index: for the third entry it is 2, and begin() + 2 is
    // erased.
    _transitionsToProcess.erase(_transitionsToProcess.begin() + (waiting - _transitionsToProcess.data()));
    return true;
}

void UITransitionsManager::Queue(TransitionEntry entry) {
    _transitionsToProcess.push_back(std::move(entry));
    ProcessNext();
}

// --- one after the other

void UITransitionsManager::ProcessNext() {
    if (_processing || _holds > 0 || _transitionsToProcess.empty()) return;
    _current = std::move(_transitionsToProcess.front());
    _transitionsToProcess.erase(_transitionsToProcess.begin());
    // Set before the start callback, so that a request made in there only waits.
    _processing = true;
    ++_entryNumber;

    CallGuarded(_current.startCallback);
    // A copy, because the last Launch may put another entry into _current while the loop still
    // compares with the count.
    const std::size_t count = _current.parts.size();
    if (count == 0) return EndEntry();

    if (_current.screen && _current.screen->autoManageInteraction) _touchBlocker.emplace();
    // Set in full before the first Launch: if the first of two parts ends at once, 1 is left and
    // the entry goes on.
    _partsLeft = int(count);
    for (std::size_t i = 0; i < count; ++i) Launch(_current.parts[i]);  // the last one may end the entry
}

void UITransitionsManager::Launch(Part& part) {
    if (!part.screen || part.transitions.empty()) return EndPart(part);
    part.screen->SetInTransition(true);
    // The callbacks below refer to this part, which stays in place in _current until the last of
    // them has ended the entry.
    part.running = int(part.transitions.size());
    for (const auto& def : part.transitions)
        _newTransitions.emplace_back(*part.screen, *def, _current.mode).Transtion([this, &part] {
            EndTransition(part);
        });
}

void UITransitionsManager::EndTransition(Part& part) {
    if (--part.running == 0) EndPart(part);
}

// A screen that has gone takes no touches until it comes again.
void UITransitionsManager::EndPart(const Part& part) {
    if (part.screen) part.screen->SetInTransition(_current.mode == Emode::Out);
    if (--_partsLeft == 0) EndEntry();
}

void UITransitionsManager::EndEntry() {
    _touchBlocker.reset();
    // Cleared before the callback, so that a request made in there can start at once.
    _processing = false;
    // Taken out first, since the call may fill _current anew.
    CallGuarded(std::exchange(_current.endCallback, {}));
    ProcessNext();  // unless the callback has begun another one
}

void UITransitionsManager::Update(float deltaTime) {
    std::erase_if(_activeTransitions, [](const UITransition& transition) { return transition.HasFinished(); });
    // What the callbacks start goes into _newTransitions, so this vector doesn't grow during the
    // loop.
    for (UITransition& transition : _activeTransitions) transition.Update(deltaTime);
    std::ranges::move(_newTransitions, std::back_inserter(_activeTransitions));
    _newTransitions.clear();
}

// --- cut short

void UITransitionsManager::ForceEndTransitions(const UiScreen& screen) {
    std::erase_if(_transitionsToProcess, [&](const TransitionEntry& entry) { return entry.screen == &screen; });
    if (!_processing || _current.screen != &screen) return;
    // Ending the last transition can start the next entry from within ForceEnd. The number tells
    // the two apart, so the next one isn't cut short as well.
    for (const int entry = _entryNumber; _processing && _entryNumber == entry;) {
        UITransition* running = FindRunning();
        if (!running) return;  // its start is still being called
        running->ForceEnd();
    }
}

UITransition* UITransitionsManager::FindRunning() {
    // An entry begun since the last Update still has its transitions among the new ones.
    for (auto* transitions : {&_newTransitions, &_activeTransitions})
        for (UITransition& transition : *transitions)
            if (!transition.HasFinished()) return &transition;
    return nullptr;
}
