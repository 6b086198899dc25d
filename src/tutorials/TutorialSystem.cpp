#include "tutorials/TutorialSystem.h"

#include "core/messages/GameplayMessages.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "engine/assets/Preferences.h"
#include "engine/base/Log.h"
#include "engine/streams/Broker.h"
#include "game/player/PlayerDataSystem.h"
#include "services/tracking/GameTrackingSystem.h"
#include "tutorials/TutorialsData.h"
#include "tutorials/overlay/TutorialOverlay.h"

REGISTER_ASSET(TutorialSystem);

namespace {
void Note(std::string_view what, const TutorialSequence& sequence) {
    BreadcrumbsLogger::Log(
        fmt::format("TutorialSystem::{} - {}, tutorialId: {}", what, TypeNameOf(sequence), sequence.TutorialID()));
}
}  // namespace

// --- a run

// Whoever begins anew is taught anew.
void TutorialSystem::OnAllSystemsReady() {
    SetupTutorials();
    _playerReset = PlayerData::OnResetData().Subscribe([this] { ClearFinishedTutorials(); });
}

void TutorialSystem::OnGameDestroy() {
    _playerReset.End();
    CleanupCurrentSequence(How::Forced);
}

// --- what the player has learned

// Both memories hold what either held. A text that is no list of names counts as none.
void TutorialSystem::SetupTutorials() {
    finishedTutorials.clear();
    const auto remembered = ParseJson(Preferences::GetText(FINISHED_TUTORIALS_KEY));
    if (const json::array* ids = remembered ? remembered->if_array() : nullptr)
        for (const json::value& id : *ids)
            if (id.is_string()) finishedTutorials.emplace_back(std::string_view(id.get_string()));

    TutorialsData& record = _playerDataSystem->PlayerData()->TutorialsData();
    for (const std::string& id : record.FinishedTutorials())
        if (!Remembers(id)) finishedTutorials.push_back(id);
    record.AddFinishedTutorial(finishedTutorials);
    CleanupCurrentSequence(How::Forced);
}

bool TutorialSystem::Remembers(std::string_view id) const {
    return std::ranges::find(finishedTutorials, id) != finishedTutorials.end();
}

bool TutorialSystem::IsTutorialFinished(std::string_view id) const { return skipAllTutorials || Remembers(id); }

bool TutorialSystem::IsFinishedTutorial(std::string_view id) const {
    return _playerDataSystem->PlayerData()->TutorialsData().IsFinishedTutorial(id);
}

// One that runs may be known already by the account that the player has logged in to meanwhile: who waits for it is
// told.
void TutorialSystem::FinishTutorial(const std::string& id) {
    const bool isNew = !Remembers(id) && !IsFinishedTutorial(id);
    if (!Remembers(id)) finishedTutorials.push_back(id);
    if (isNew) BreadcrumbsLogger::Log("TutorialSystem::FinishTutorial - tutorialId: " + id);
    TutorialSequence* sequence = _activeTutorialSequence.Get();
    if (sequence && (isNew || sequence->TutorialID() == id))
        if (const auto onFinished = std::exchange(sequence->TutorialFinishedCb, {})) onFinished();
    if (isNew) Preferences::SetText(FINISHED_TUTORIALS_KEY, ToText(json::value_from(finishedTutorials)));
    _playerDataSystem->PlayerData()->TutorialsData().AddFinishedTutorial(id);
}

bool TutorialSystem::RemoveTutorial(std::string_view id) {
    if (std::erase(finishedTutorials, id) == 0) return false;
    return _playerDataSystem->PlayerData()->TutorialsData().RemoveTutorial(id);
}

void TutorialSystem::ClearFinishedTutorials() {
    finishedTutorials.clear();
    Preferences::Delete(FINISHED_TUTORIALS_KEY);
    skipAllTutorials = false;
}

void TutorialSystem::DEBUG_RemoveTutorial(std::string_view id) {
    std::erase(finishedTutorials, id);
    _playerDataSystem->DEBUG_RemoveTutorial(id);
}

// --- a sequence

void TutorialSystem::StartTutorialSequence(TutorialSequence& sequence, std::function<void()> finishedCallback) {
    if (IsTutorialFinished(sequence.TutorialID()) || _activeTutorialSequence.Get()) return;
    Note("StartTutorialSequence", sequence);
    Broker::Publish(GlobalGameMessages::GameplayMessages::StartTutorial{sequence.TutorialID()});
    if (auto* tracking = GameTrackingSystem::Find()) tracking->TrackTutorial(sequence.TutorialID());
    sequence.TutorialFinishedCb = std::move(finishedCallback);
    sequence.ResetSequence();
    _activeTutorialSequence.Set(&sequence);
    sequence.StartTutorial(*this);
}

void TutorialSystem::FinishSequence(TutorialSequence& sequence, bool finishTutorial) {
    Note("FinishSequence", sequence);
    if (finishTutorial) FinishTutorial(sequence.TutorialID());
    CleanupCurrentSequence(How::Finished);
}

void TutorialSystem::CancelSequence(TutorialSequence& sequence) {
    Note("CancelSequence", sequence);
    CleanupCurrentSequence(How::Forced);
}

// Whoever hears that it has ended may begin another: that one is left alone. One that was broken off leaves nothing
// dark, lifted or blocked behind.
void TutorialSystem::CleanupCurrentSequence(How how) {
    TutorialSequence* sequence = _activeTutorialSequence.Get();
    TutorialActionDefinition* action = _activeTutorialAction.Get();
    if (sequence) sequence->ResetSequence();
    if (action) {
        DeactivateElements(*action);
        if (_currentOverlay) _currentOverlay->TutorialActionFinished(*action, /*forced=*/true);
    }
    if (how == How::Forced && _currentOverlay) _currentOverlay->FreeScreen();
    _activeTutorialAction.Set(nullptr);
    _activeTutorialSequence.Set(nullptr);
}

// --- its steps

void TutorialSystem::StartTutorialAction(TutorialActionDefinition& action) {
    if (!_currentOverlay || skipAllTutorials) return;
    BreadcrumbsLogger::Log("TutorialSystem::StartTutorialAction - actionId: " + action.ActionID());
    const auto elements = tutorialElements[action.ActionID()];
    for (const Ref<TutorialUIElement>& element : elements)
        if (element) element->ActivateElement();
    _activeTutorialAction.Set(&action);
    if (_activeTutorialAction.Get() != &action) return;  // whoever heard of it has ended it already
    _currentOverlay->SetupTutorialAction(action);
    const TutorialSequence* sequence = _activeTutorialSequence.Get();
    if (auto* tracking = sequence ? GameTrackingSystem::Find() : nullptr)
        tracking->TrackTutorialStep(sequence->TutorialID(), action.ActionID(), sequence->CurrentActionIndex(),
                                    sequence->TotalActions());
    if (action.IsImmediate()) FinishTutorialAction(action);
}

void TutorialSystem::FinishTutorialAction(TutorialActionDefinition& action) {
    DeactivateElements(action);
    if (_currentOverlay) _currentOverlay->TutorialActionFinished(action, /*forced=*/false);
    if (TutorialSequence* sequence = _activeTutorialSequence.Get()) sequence->ActionCompleted(action);
    BreadcrumbsLogger::Log("TutorialSystem::FinishTutorialAction - actionId: " + action.ActionID());
}

void TutorialSystem::DeactivateElements(const TutorialActionDefinition& action) {
    const auto elements = tutorialElements[action.ActionID()];
    for (const Ref<TutorialUIElement>& element : elements)
        if (element) element->DeactivateElement();
}

// --- what shows it

void TutorialSystem::RegisterOverlay(TutorialOverlay& overlay) {
    if (_currentOverlay) Log::Error("You've already registered overlay");
    _currentOverlay = overlay;
}

void TutorialSystem::UnregisterOverlay(TutorialOverlay& overlay) {
    if (_currentOverlay == &overlay) _currentOverlay = nullptr;
}

void TutorialSystem::RegisterElement(const Actions& actions, TutorialUIElement& element) {
    for (const auto& action : actions) {
        tutorialElements[action->ActionID()].emplace_back(element);
        if (_activeTutorialAction.Get() == action.Get()) element.ActivateElement();
    }
}

void TutorialSystem::UnregisterElement(const Actions& actions, TutorialUIElement& element) {
    for (const auto& action : actions)
        std::erase_if(tutorialElements[action->ActionID()],
                      [&element](const Ref<TutorialUIElement>& one) { return !one || one == &element; });
}

void TutorialSystem::PrintElements() const {
    for (const auto& [action, elements] : tutorialElements) {
        Log::Error("action: " + action);
        for (const Ref<TutorialUIElement>& element : elements)
            if (element) Log::Error(element->Owner().Name());
    }
}
