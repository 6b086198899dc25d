#pragma once
#include "tutorials/TutorialSequence.h"
#include "tutorials/observers/TutorialActionObserver.h"

class Button;
class LevelsBasedGameplay;
class OrbSystem;

// --- buttons and fingers

// A press of a button.
class TutorialActionObserverButtonClick : public TutorialActionObserver {
public:
    FIELDS_OF(TutorialActionObserver, targetButton)

protected:
    void OnActionStarted() override;
    virtual void ButtonClicked() { OnActionCompleted(); }

    Link<Button> targetButton;
};

// The same, with hands or texts of its own that lie above what is lifted.
class TutorialActionObserverCreateUiTemplateUntilButtonClicked : public TutorialActionObserverButtonClick {
public:
    FIELDS_OF(TutorialActionObserverButtonClick, _uiTemplates)

protected:
    void OnActionStarted() override;
    void OnActionCancelled() override;
    void ButtonClicked() override;

private:
    void HideTemplates();

    std::vector<AssetReference<Template>> _uiTemplates;
    std::vector<Ref<SceneObject>> _activeUITemplates;
};

// The press that opens the orb. The launcher waits for it.
class ButtonClickObserverWithBlockedOrb : public TutorialActionObserverButtonClick {
public:
    FIELDS_OF(TutorialActionObserverButtonClick)

protected:
    void OnActionStarted() override;
    void OnActionCancelled() override;
    void ButtonClicked() override;

private:
    void BlockShooter(bool isBlocked);

    Ref<LevelsBasedGameplay> gameplay;
};

// A tap anywhere; one that was down before doesn't count.
class TutorialActionObserverScreenClick : public TutorialActionObserver {
protected:
    void OnActionStarted() override;
};

// --- time

class TutorialActionObserverTimer : public TutorialActionObserver {
public:
    FIELDS_OF(TutorialActionObserver, delay)

protected:
    void OnActionStarted() override;

    float delay = 0;
};

// The board takes no touches meanwhile.
class TutorialActionObserverTimerBlockInput : public TutorialActionObserver {
public:
    FIELDS_OF(TutorialActionObserver, delay)

protected:
    void OnActionStarted() override;
    void OnActionCancelled() override;
    void OnDisable() override;

private:
    void Unblock();

    float delay = 0;
    Ref<LevelsBasedGameplay> _gameplay;
};

// The end of an animation, which tells by an event.
class TutorialActionObserverWaitForAnimationEnd : public TutorialActionObserver {
public:
    void TutorialActionObserverOnAnimationEnd() { OnActionCompleted(); }
    FIELDS_OF(TutorialActionObserver)
    METHODS(TutorialActionObserverOnAnimationEnd)
};

// --- the level

class LevelStartedActionObserver : public TutorialActionObserver {
protected:
    void OnActionStarted() override;
};

class LevelFinishedActionObserver : public TutorialActionObserver {  // won
protected:
    void OnActionStarted() override;
};

class OrbFilledActionObserver : public TutorialActionObserver {
public:
    FIELDS_OF(TutorialActionObserver, _orbSystem)

protected:
    void OnActionStarted() override;

private:
    Link<OrbSystem> _orbSystem;  // without one, that of the level
};
