#pragma once
#include <functional>

#include "engine/assets/LoadHandle.h"
#include "engine/assets/Template.h"
#include "engine/scene/DataAsset.h"

class TutorialSystem;

// One step of a tutorial. Those who wait for what the player does, and what he is to touch, go by it.
class TutorialActionDefinition : public DataAsset {
public:
    using Templates = std::vector<AssetReference<Template>>;

    const std::string& ActionID() const { return actionID; }
    bool IsImmediate() const { return immediate; }                            // over as soon as it has begun
    const Templates& UiTemplates() const { return uiTemplates; }              // shown over the interface meanwhile
    const Templates& GameplayTemplates() const { return gameplayTemplates; }  // and in the scene
    void SetUiTemplates(Templates templates) { uiTemplates = std::move(templates); }

    FIELDS(actionID, description, immediate, uiTemplates, gameplayTemplates)

private:
    std::string actionID, description;
    bool immediate = false;
    Templates uiTemplates, gameplayTemplates;
};

// Darkens everything but what is lifted, or takes that back.
class TutorialActionFade : public TutorialActionDefinition {
public:
    bool IsFadeVisible() const { return FadeVisible; }
    FIELDS_OF(TutorialActionDefinition, FadeVisible)

private:
    bool FadeVisible = false;
};

// Takes all touches, or gives them back.
class TutorialActionTouchesBlock : public TutorialActionDefinition {
public:
    bool IsTouchesAvailable() const { return isTouchesAvailable; }
    FIELDS_OF(TutorialActionDefinition, isTouchesAvailable)

private:
    bool isTouchesAvailable = false;
};

// A step at which a booster meets a piece of the board. Whoever starts the tutorial says which.
class TutorialBoosterActionDefinition : public TutorialActionDefinition {
public:
    std::string LevelPieceName;
    FIELDS_OF(TutorialActionDefinition, LevelPieceName)
};

// What teaches the player one thing, step by step.
class TutorialSequence : public DataAsset {
public:
    const std::string& TutorialID() const { return _tutorialID; }
    void SetTutorialID(std::string id) { _tutorialID = std::move(id); }  // by those who teach several things with it
    int TotalActions() const { return int(_actions.size()); }
    int CurrentActionIndex() const { return _currentActionIndex; }

    std::function<void()> TutorialFinishedCb;  // when it is recorded as learned

    // --- for the system
    void StartTutorial(TutorialSystem& system);
    void ActionCompleted(const TutorialActionDefinition& action);  // only the current one counts
    void ResetSequence() { _currentActionIndex = 0; }

    FIELDS(_actions, _tutorialID, _playOnlyOnce)

private:
    void ActivateNext();

    std::vector<Link<TutorialActionDefinition>> _actions;
    std::string _tutorialID;
    bool _playOnlyOnce = false;
    TutorialSystem* _tutorialSystem = nullptr;
    int _currentActionIndex = 0;
};
