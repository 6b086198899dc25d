#pragma once
#include "tutorials/observers/TutorialActionObserver.h"

class LevelsBasedGameplay;

// A shot.
class ShooterBallDroppedActionObserver : public TutorialActionObserver {
public:
    void OnBallDropped() { OnActionCompleted(); }

protected:
    void OnActionStarted() override;
};

// What the launcher tells of its balls: two became one, a new one came.
class ShooterBallsFusedActionObserver : public TutorialActionObserver {
protected:
    void OnActionStarted() override;
};

class ShooterBallsSpawnedActionObserver : public TutorialActionObserver {
protected:
    void OnActionStarted() override;
};

// The loaded ball and the next one change places, a while after the step began.
class ShooterBallsSwappedActionObserver : public TutorialActionObserver {
public:
    FIELDS_OF(TutorialActionObserver, blockShoot, delay)

protected:
    void OnActionStarted() override;
    void OnActionCancelled() override;
    void OnDisable() override;

private:
    void Unblock();

    bool blockShoot = false;  // meanwhile
    float delay = 0;
    Ref<LevelsBasedGameplay> _gameplay;
};
