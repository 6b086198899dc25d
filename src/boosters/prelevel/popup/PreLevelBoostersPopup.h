#pragma once
#include "boosters/prelevel/popup/PreLevelBoosterSlot.h"
#include "ui/screens/UiScreen.h"

class GoalsUi;
class PreLevelBoosterFBPanel;
class TutorialSequence;
struct GoalDefinition;

// What stands before a level: its number, how hard it is, what it asks for, and the power-ups to take along.
class PreLevelBoostersPopup : public UiScreen {
public:
    using Callback = std::function<void()>;

    PreLevelBoostersPopup();
    ~PreLevelBoostersPopup() override;

    // Without a way to close it there is only the way into the level.
    void Init(int level, std::string_view buttonText, const std::vector<GoalDefinition>& goals, Callback playCallback,
              Callback closeCallback);
    // The one of that kind, or a new one.
    PreLevelBoosterSlot& AddSlot(PreLevelBoosterType type, bool isNew);
    void SetCurrentLevelText(int level);

    const std::string& TutorialId() const;  // of what it teaches itself
    void ShowOnBoarding();                  // when a power-up is new in this level

    FIELDS_OF(UiScreen, _params, _goalsUi, _slotsParent, _slotTemplate, _playButton, _playButtonText, _exitButton,
              _fbPanel, _onBoardingSequence)

protected:
    void OnShow() override;
    void OnRemove() override { Deinit(); }

private:
    void Deinit();
    void EndOnBoarding();

    Link<Label> _params;
    Link<GoalsUi> _goalsUi;
    Link<SceneObject> _slotsParent;
    Link<PreLevelBoosterSlot> _slotTemplate;
    Link<UiButton> _playButton, _exitButton;
    Link<Label> _playButtonText;
    Link<PreLevelBoosterFBPanel> _fbPanel;
    Link<TutorialSequence> _onBoardingSequence;
    bool _showOnBoarding = false;
    Subscription _covered;
    std::vector<GoalDefinition> _goals;  // as they are shown
    std::vector<Ref<PreLevelBoosterSlot>> _slots;
};
