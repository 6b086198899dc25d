#pragma once
#include "engine/scene/SceneObject.h"

class Animator;
class Button;
class Graphic;
class PlayerDataSystem;
class RemoteSettingsSystem;
class TutorialActionDefinition;
class TutorialSequence;
class TutorialSystem;

// Covers the orb until the player's level brings it, and says so when it is touched.
class OrbBlocker : public Component {
public:
    FIELDS(blockerButton, tipAnimation, animator, _tutorialSequence, activationAction, blockerButtonImage,
           tutorialActivationButtonImage, _tutorialSystem, _remoteSettingsSystem, _playerDataSystem)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    bool IsOver(int level) const;
    void ResetBlocker();

    Link<Button> blockerButton;
    Link<Animator> tipAnimation, animator;
    Link<TutorialSequence> _tutorialSequence;  // without one the level alone opens the orb
    Link<TutorialActionDefinition> activationAction;
    Link<Graphic> blockerButtonImage, tutorialActivationButtonImage;
    Link<TutorialSystem> _tutorialSystem;
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<PlayerDataSystem> _playerDataSystem;
    int _orbUnlockLevel = 0;
    Subscriptions _disposables;
};
