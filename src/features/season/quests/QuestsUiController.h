#pragma once
#include "ui/main_screen/MainScreenCommandQueue.h"

class EventsScreen;
class MainScreen;
class QuestsEventsButton;
class QuestsFeature;
class QuestsTooltipComponent;
class QuestsTooltipsData;
class Template;

// Lets the player find his quests: among the events, and from the tooltip of one that is nearly done.
class QuestsUiController {
public:
    QuestsUiController(QuestsFeature& feature, const Template& eventsTemplate, QuestsTooltipsData& tooltipData);
    ~QuestsUiController();

    void ShowQuestsScreen();
    QuestsTooltipComponent* Tooltip() const { return _tooltip.Get(); }  // none without a main screen

private:
    void OnEventsScreen(EventsScreen& events);
    void OnMainScreen(MainScreen& mainScreen);

    QuestsFeature& _feature;
    const Template& _eventsTemplate;
    QuestsTooltipsData& _tooltipData;
    Ref<QuestsEventsButton> _eventsButton;
    Ref<QuestsTooltipComponent> _tooltip;
    Subscriptions _disposable;
};

// Tells of a quest's last steps when the player is back on the main screen. It stays queued for the next one.
class QuestsMainScreenCommand : public MainScreenCommand {
public:
    explicit QuestsMainScreenCommand(QuestsUiController& uiController)
        : MainScreenCommand("QuestsMain", 2), _uiController(uiController) {}
    ~QuestsMainScreenCommand() override { _showRoutine.Stop(); }

    void NotifyQuestProgression(int id) { _lastQuestCompletedID = id; }

    bool CanExecute() override { return MainScreen() && _lastQuestCompletedID >= 0; }
    bool ShouldDestroyAfterExecution() override { return false; }
    void OnExecute() override;

private:
    Routine Show(Ref<QuestsTooltipComponent> tooltip);

    QuestsUiController& _uiController;
    int _lastQuestCompletedID = -1;  // whose steps weren't told yet
    Routine _showRoutine;
};
