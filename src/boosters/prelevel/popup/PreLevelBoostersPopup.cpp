#include "boosters/prelevel/popup/PreLevelBoostersPopup.h"

#include "core/services/ServiceLocator.h"
#include "engine/ui/graphics/Label.h"
#include "hud/panels/GoalsUi.h"
#include "level/goals/GoalDefinition.h"
#include "services/game_server/screens/LoginButtons.h"
#include "services/game_server/screens/UiFBUtils.h"
#include "tutorials/TutorialSystem.h"
#include "tutorials/observers/TutorialActionObserver.h"
#include "tutorials/overlay/TutorialOverlay.h"
#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(PreLevelBoostersPopup);

PreLevelBoostersPopup::PreLevelBoostersPopup() = default;
PreLevelBoostersPopup::~PreLevelBoostersPopup() = default;

void PreLevelBoostersPopup::Init(int level, std::string_view buttonText, const std::vector<GoalDefinition>& goals,
                                 Callback playCallback, Callback closeCallback) {
    SetCurrentLevelText(level);
    _showOnBoarding = false;
    _goals = goals;
    _goalsUi->Init(_goals);
    _playButtonText->SetText(buttonText);
    _playButton->Init(std::move(playCallback));
    _fbPanel->LoginFinishes = UiFBUtils::OnLoginFinished;
    _exitButton->Owner().SetActive(closeCallback != nullptr);
    if (closeCallback) _exitButton->Init(std::move(closeCallback));
}

void PreLevelBoostersPopup::OnShow() { _goalsUi->Show(); }

void PreLevelBoostersPopup::SetCurrentLevelText(int level) { _params->SetParameter("LEVEL", fmt::to_string(level)); }

PreLevelBoosterSlot& PreLevelBoostersPopup::AddSlot(PreLevelBoosterType type, bool isNew) {
    _showOnBoarding |= isNew;
    for (const Ref<PreLevelBoosterSlot>& slot : _slots)
        if (slot->BoosterType() == type) return *slot;
    auto& slot = Instantiate(*_slotTemplate, _slotsParent.Get());
    slot.Owner().SetName(std::string(EnumText(type)));  // by which scripts tap it
    slot.Owner().GetComponent<TutorialUIElement>()->SetEnabled(isNew);
    slot.Owner().GetComponent<TutorialActionObserver>()->SetEnabled(isNew);
    return *_slots.emplace_back(slot);
}

const std::string& PreLevelBoostersPopup::TutorialId() const {
    static const std::string kNone;
    return _onBoardingSequence ? _onBoardingSequence->TutorialID() : kNone;
}

// A quick finger may have opened another screen on the way here. Under the veil nobody could close that one.
void PreLevelBoostersPopup::ShowOnBoarding() {
    if (!_showOnBoarding || !_onBoardingSequence || UiSystem::GetTopScreen() != this) return;
    ServiceLocator::GetService<TutorialSystem>()->StartTutorialSequence(*_onBoardingSequence, {});
    _covered = UiSystem::OnScreenActivated().Subscribe([this](const UiScreen* screen) {
        if (screen != this) EndOnBoarding();
    });
}

void PreLevelBoostersPopup::EndOnBoarding() {
    _covered.End();
    auto& tutorials = *ServiceLocator::GetService<TutorialSystem>();
    if (_onBoardingSequence && tutorials.ActiveTutorialSequence().Get() == _onBoardingSequence.Get())
        tutorials.CancelSequence(*_onBoardingSequence);
}

// Closed in the middle of its lesson, by whatever means, it takes the veil along.
void PreLevelBoostersPopup::Deinit() {
    EndOnBoarding();
    _playButton->Deinit();
    _exitButton->Deinit();
    _goalsUi->Deinit();
    for (const Ref<PreLevelBoosterSlot>& slot : _slots)
        if (slot) slot->Deinit();
}
