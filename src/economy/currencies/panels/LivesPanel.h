#pragma once
#include "engine/scene/SceneObject.h"

class Label;
class LivesSystem;
class UiButton;

// The counter of the player's lives at the top of a screen, with the time until the next one comes, or until the
// infinite ones end.
class LivesPanel : public Component {
public:
    void ShowButton(bool isShown);        // only while a life is missing
    void CanUpdateTimer(bool canUpdate);  // it waits while lives fly into it
    void PlayIconBounceAnimation();

    FIELDS(_livesCounterText, _timeForNewLiveText, _fullLivesLabel, _timeInfiniteLiveText, _addLiveButton,
           _infiniteLives, _liveIconTransform, _infiniteLiveIconTransform, _updateAddLivesButton)
    METHODS(PlayIconBounceAnimation)

protected:
    void Awake() override;
    void Start() override;
    void OnDestroy() override { _disposable.Clear(); }

private:
    void UpdatePanel();
    void OpenNoMoreLivesScreen();

    Link<Label> _livesCounterText, _timeForNewLiveText, _timeInfiniteLiveText;
    Link<SceneObject> _fullLivesLabel, _infiniteLives, _liveIconTransform, _infiniteLiveIconTransform;
    Link<UiButton> _addLiveButton;
    bool _updateAddLivesButton = true;

    LivesSystem* _livesSystem = nullptr;
    bool _updateTimer = true;
    Subscriptions _disposable;
};
