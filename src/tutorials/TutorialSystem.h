#pragma once
#include <map>

#include "core/services/AssetSystem.h"
#include "tutorials/TutorialSequence.h"

class PlayerDataSystem;
class TutorialOverlay;
class TutorialUIElement;

// Teaches the player one thing at a time, and remembers what he has learned: on the device, and in his record, which
// travels with him.
class TutorialSystem : public AssetSystem {
public:
    // --- what he has learned
    bool IsTutorialFinished(std::string_view id) const;  // by either memory; everything, while all is skipped
    bool IsFinishedTutorial(std::string_view id) const;  // by his record alone
    void FinishTutorial(const std::string& id);
    bool RemoveTutorial(std::string_view id);  // whether his record held it
    void ClearFinishedTutorials();             // on this device

    // --- what he is being taught; none while nothing is
    const Reactive<TutorialSequence*>& ActiveTutorialSequence() const { return _activeTutorialSequence; }
    const Reactive<TutorialActionDefinition*>& ActiveTutorialAction() const { return _activeTutorialAction; }

    // Nothing happens when it is learned already or another one runs. The callback comes when it is recorded.
    void StartTutorialSequence(TutorialSequence& sequence, std::function<void()> finishedCallback);
    void FinishTutorialAction(TutorialActionDefinition& action);
    void CancelSequence(TutorialSequence& sequence);

    // --- for sequences
    void StartTutorialAction(TutorialActionDefinition& action);
    void FinishSequence(TutorialSequence& sequence, bool finishTutorial);

    // --- what shows it
    void RegisterOverlay(TutorialOverlay& overlay);
    void UnregisterOverlay(TutorialOverlay& overlay);
    using Actions = std::vector<Link<TutorialActionDefinition>>;
    void RegisterElement(const Actions& actions, TutorialUIElement& element);
    void UnregisterElement(const Actions& actions, TutorialUIElement& element);

    // --- for testers
    bool IsDebugRun() const { return skipAllTutorials; }
    void DEBUG_SetSkipTutorial(bool skip) { skipAllTutorials = skip; }
    void DEBUG_RemoveTutorial(std::string_view id);
    void PrintElements() const;

    void OnAllSystemsReady() override;
    void OnReloadingGame() override { CleanupCurrentSequence(How::Forced); }
    void OnLogInGame() override { SetupTutorials(); }
    void OnGameDestroy() override;

    FIELDS(_playerDataSystem)

private:
    static constexpr const char* FINISHED_TUTORIALS_KEY = "Tutorials";
    enum class How { Finished, Forced };

    void SetupTutorials();
    void CleanupCurrentSequence(How how);
    void DeactivateElements(const TutorialActionDefinition& action);
    bool Remembers(std::string_view id) const;

    Link<PlayerDataSystem> _playerDataSystem;
    Ref<TutorialOverlay> _currentOverlay;
    std::map<std::string, std::vector<Ref<TutorialUIElement>>> tutorialElements;  // by the step that lifts them
    std::vector<std::string> finishedTutorials;
    bool skipAllTutorials = false;
    Reactive<TutorialSequence*> _activeTutorialSequence;
    Reactive<TutorialActionDefinition*> _activeTutorialAction;
    Subscription _playerReset;
};
