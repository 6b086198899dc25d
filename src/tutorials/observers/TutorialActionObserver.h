#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/streams/Subscription.h"

class TutorialActionDefinition;
class TutorialSystem;

// Waits for what one step of a tutorial asks of the player, and then ends the step. Each kind of step has its own.
class TutorialActionObserver : public Component {
public:
    FIELDS(_definition)

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override { Dispose(); }

    virtual void OnActionCancelled();
    virtual void OnActionStarted() { Dispose(); }  // first of all: then add to _disposable what is waited for

    void OnActionCompleted();
    void Dispose() { _disposable.Clear(); }

    Link<TutorialActionDefinition> _definition;
    TutorialSystem* _tutorialSystem = nullptr;
    bool isActive = false;
    Subscriptions _disposable;

private:
    void WatchAction();
    void OnActiveAction(const TutorialActionDefinition* action);

    Subscription _disposableAction;
};
