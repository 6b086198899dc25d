#pragma once
#include <functional>
#include <memory>

#include "boosters/prelevel/PrelevelBoostersSystem.h"

class BuyPreLevelBoosterController;
class PreLevelBoosterSlot;
class PreLevelBoostersPopup;

// Shows the player what the coming level asks for, and lets him pick power-ups for it. Whoever can start a level has
// one. Beginners play at once.
class PreLevelBoosterPopupController : public Object {
public:
    using Callback = std::function<void()>;

    PreLevelBoosterPopupController();
    ~PreLevelBoosterPopupController() override;

    // One of the two is called, once the pop-up has gone. Without a close action it can't be left.
    void Show(bool isRetry, Callback playAction, Callback closeAction = {});
    void ClosePopup();  // as the player would
    bool IsShown() const { return bool(_popup); }

private:
    // --- the slots
    void AddSlot(const PreLevelBoosterDef& booster, int level);
    void SlotSelectedCallback(PreLevelBoosterSlot& slot);
    void SlotUnselectedCallback(PreLevelBoosterSlot& slot);
    void SlotEmptyCallback(PreLevelBoosterSlot& slot);
    void UpdateSlot(PreLevelBoosterSlot& slot);

    void SubscribeToEvents();
    void TutorialStarted(const std::string& tutorialId);
    void CloseAndPlayAction();
    void Close(Callback onRemoved);

    PrelevelBoostersSystem* _preLevelBoostersSystem = nullptr;
    std::unique_ptr<BuyPreLevelBoosterController> _buyPreLevelBoosterController;
    Ref<PreLevelBoostersPopup> _popup;  // until it is being closed
    Callback _playAction, _closeAction;
    PrelevelBoostersSystem::Selection _selectionOfRunningLevel;
    Subscriptions _disposables;
};
