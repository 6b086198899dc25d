#pragma once
#include "core/services/AssetSystem.h"
#include "tutorials/TutorialSequence.h"

class PlayerDataSystem;

// Knows which tutorials the player has finished. None can be played yet.
class TutorialSystem : public AssetSystem {
public:
    bool IsTutorialFinished(std::string_view id) const { return IsFinishedTutorial(id); }
    bool IsFinishedTutorial(std::string_view id) const;
    void StartTutorialSequence(TutorialSequence& sequence, std::function<void()> finishedCallback);

    // None while no tutorial runs.
    const Reactive<TutorialSequence*>& ActiveTutorialSequence() const { return _activeTutorialSequence; }
    const Reactive<TutorialActionDefinition*>& ActiveTutorialAction() const { return _activeTutorialAction; }

    FIELDS(_playerDataSystem)

private:
    Link<PlayerDataSystem> _playerDataSystem;
    Reactive<TutorialSequence*> _activeTutorialSequence;
    Reactive<TutorialActionDefinition*> _activeTutorialAction;
};
