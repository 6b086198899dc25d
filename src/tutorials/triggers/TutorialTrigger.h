#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"
#include "engine/streams/Subscription.h"

class TutorialSequence;
class TutorialSystem;

// Decides when its tutorial begins, and goes once there is nothing more to teach.
class TutorialTrigger : public Component {
public:
    virtual void Dispose();
    virtual void ActivateSequence(std::function<void()> onFinish);
    bool IsRunning() const;  // its tutorial, by now

    FIELDS(_tutorialSequence, _tutorialSystem)

protected:
    void Start() override;
    virtual void SyncState();  // once all systems are ready
    virtual void OnTutorialFinished() { Owner().Destroy(); }
    void OnDestroy() override;

    void FinishTutorial();
    void OnTutorialCanceled();
    void Cancel() {  // if it runs
        if (IsRunning()) OnTutorialCanceled();
    }
    bool IsTutorialFinished() const;

    Link<TutorialSequence> _tutorialSequence;
    Link<TutorialSystem> _tutorialSystem;
    Subscriptions _sequenceDisposable;
    bool _isTutorialCompleted = false;

private:
    Subscription _waitServiceLocatorDisposable;
};

// How the game is played, in the first level.
class FirstFlowTrigger : public TutorialTrigger {
public:
    FIELDS_OF(TutorialTrigger)

protected:
    void SyncState() override;
};
