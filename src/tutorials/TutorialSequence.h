#pragma once
#include "engine/scene/DataAsset.h"

// One step of a tutorial.
class TutorialActionDefinition : public DataAsset {
public:
    const std::string& ActionID() const { return actionID; }
    FIELDS(actionID)

private:
    std::string actionID;
};

// What teaches the player one thing, step by step.
class TutorialSequence : public DataAsset {
public:
    const std::string& TutorialID() const { return _tutorialID; }
    FIELDS(_actions, _tutorialID, _playOnlyOnce)

private:
    std::vector<Link<TutorialActionDefinition>> _actions;
    std::string _tutorialID;
    bool _playOnlyOnce = false;
};
