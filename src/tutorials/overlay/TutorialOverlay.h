#pragma once
#include <functional>
#include <map>

#include "tutorials/TutorialSequence.h"

class Animator;
class Canvas;
class TutorialTemplate;
namespace MBTweens {
class MBTweenAnimation;
}

// Shows a step of a tutorial over everything else: the veil, hands, texts.
class TutorialOverlay : public Component {
public:
    void SetupTutorialAction(const TutorialActionDefinition& action);
    // What it shows fades away; by force it is gone at once.
    void TutorialActionFinished(const TutorialActionDefinition& action, bool forced);
    void FreeScreen();  // takes back the veil and the block that tutorials have left

    FIELDS(_tutorialSystem)

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void CheckCommonActionTypes(const TutorialActionDefinition& action);
    void SetFadeVisibility(bool visible);
    void SetTouchesAvailability(bool available);

    Link<TutorialSystem> _tutorialSystem;
    std::map<std::string, std::vector<Ref<SceneObject>>> activeTemplates;  // by the step that shows them
    bool _isDark = false, _isBlocked = false;
};

// Something in the interface that the player is to touch: lifted above the veil during its steps.
class TutorialUIElement : public Component {
public:
    void ActivateElement();
    void DeactivateElement();

    FIELDS(actionDefinitions, _tutorialSystem)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::vector<Link<TutorialActionDefinition>> actionDefinitions;
    Link<TutorialSystem> _tutorialSystem;
    Ref<Canvas> _overlayCanvas;
    bool isActivated = false;
};

// A hand, a text or a pop-up of a tutorial: comes and goes with a movement and a sound.
class TutorialTemplate : public Component {
public:
    // Made there and shown; none, with an error in the log, when there is no such template.
    static SceneObject* Show(const AssetReference<Template>& reference, SceneObject* parent);
    static void HideAndRelease(const Ref<SceneObject>& instance);

    void ShowTemplate();
    void HideTemplate(std::function<void()> onCompleted);  // called once, also when it is switched off meanwhile

    FIELDS(useAnimator, showAnimation, animator, playSounds, overrideOpenSound, delayOpenSound, overrideCloseSound,
           delayCloseSound)

protected:
    void OnDisable() override { Complete(); }

private:
    static constexpr const char* Visible = "Visible";

    void PlaySound(const std::string& sound, const char* otherwise, float delay);
    Routine AwaitHidden();
    void Complete();

    bool useAnimator = false;
    Link<MBTweens::MBTweenAnimation> showAnimation;
    Link<Animator> animator;
    bool playSounds = true;
    std::string overrideOpenSound, overrideCloseSound;
    float delayOpenSound = 0, delayCloseSound = 0;
    std::function<void()> _onHidden;
    Subscription _hidden;
};

// Shows the steps of a guide one by one, as it is asked to.
class TutorialPanel : public Component {
public:
    void Show(int step);
    void Hide(int step);
    void HideAll();

    FIELDS(_tutorialStep, _parents)

private:
    std::vector<AssetReference<Template>> _tutorialStep;
    std::vector<Link<SceneObject>> _parents;  // where each of them is shown
    std::vector<Ref<SceneObject>> _templateHandles;
};
