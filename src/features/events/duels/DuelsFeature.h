#pragma once
#include "engine/assets/LoadHandle.h"
#include "engine/assets/Template.h"
#include "game/features/Feature.h"
#include "ui/main_screen/MainScreenCommandQueue.h"

class ChallengesSystem;
class DuelsData;
class DuelsEventsController;
class DuelsFeatureUiController;
class DuelsLocalNotificationController;
class DuelsTrackingController;
class IDuelsOpponent;
class IdleMainScreenCommandQueue;
class RemoteSettingsSystem;
class RewardsSystem;
class TutorialSequence;
class TutorialSystem;
struct RewardDefinition;

// A race over hours and days: whoever has the turn must reach a goal in time, and then the other one a larger one. Who
// misses his loses, and with every turn there is more to win.
class DuelsFeature : public Feature {
public:
    static constexpr const char* DuelsCheckTurnsId = "DuelsCheckTurns";
    using Callback = std::function<void()>;

    DuelsFeature();
    ~DuelsFeature() override;

    void Enable() override;
    void Disable() override;
    void Update() override;
    std::shared_ptr<JsonComposedPersistentData> CreateData() const override;
    std::unique_ptr<DebugPanels::FeatureDebug> CreateDebug() override;
    void ResetDataPrebuild() override;

    DuelsData& Data() const;
    DuelsEventsController& EventsController() const { return *_eventsController; }
    const std::string& CurrentChallengeType() const;
    const std::string& CurrentRewardType() const;
    bool IsChallengeComplete() const;

    // --- the turn
    void GetEventState(bool& wonTurn, bool& lostTurn) const;              // by whoever has it; neither while it is open
    void FinishTurn(bool turnWon, bool turnLost, Callback onFinishTurn);  // shows it, and with that it counts
    void StartNewEvent();
    void OnDuelsClicked();
    void OnEmojiSent(const std::string& emoji) const;

    // --- the first duel
    void CreateFirstDuel();
    bool FirsFlowCompleted() const;  // the player knows duels

    // --- back from a level
    bool CanGiveRewardWhenLevelUp() const override;
    Routine GiveRewardWhenLevelUp() override;

    // --- for testers
    void ResetTutorial() const;
    void ResetOpponentData();
    void DEBUG_CompleteChallenge() const;
    void DEBUG_LoseTurn() const;

    FIELDS_OF(Feature, _remoteSettingsSystem, _rewardsSystem, _challengesSystem, _tutorialSequence, _tutorialSystem,
              _idleMainScreenCommandQueue, _duelsButtonReference)

private:
    void ListenToLevels();
    void WinTurn();
    void LoseTurn();
    void AddRewardsToPlayerState(const RewardDefinition& reward) const;

    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<RewardsSystem> _rewardsSystem;
    Link<ChallengesSystem> _challengesSystem;
    Link<TutorialSequence> _tutorialSequence;
    Link<TutorialSystem> _tutorialSystem;
    Link<IdleMainScreenCommandQueue> _idleMainScreenCommandQueue;
    AssetReference<Template> _duelsButtonReference;

    std::unique_ptr<IDuelsOpponent> _duelsOpponent;
    std::unique_ptr<DuelsEventsController> _eventsController;
    std::unique_ptr<DuelsFeatureUiController> _uiController;
    std::unique_ptr<DuelsLocalNotificationController> _duelsLNController;
    std::unique_ptr<DuelsTrackingController> _trackingController;
    mutable bool _islevelPlayed = false;  // since it was last asked for what a level gave
    std::shared_ptr<MainScreenCommand> _checkTurnsCommand;
};

// Starts a duel that is due, or shows what has become of a turn, each time that the player is idle on the main screen.
class DuelsCheckTurnsCommand : public MainScreenCommand {
public:
    explicit DuelsCheckTurnsCommand(DuelsFeature& feature)
        : MainScreenCommand(DuelsFeature::DuelsCheckTurnsId, 200), _feature(feature) {}

    bool CanExecute() override;
    void OnExecute() override;
    bool ShouldDestroyAfterExecution() override { return false; }

private:
    DuelsFeature& _feature;
    bool _turnWon = false, _turnLost = false, _startNewEvent = false;
};
