/*
 * Opens the quests screen from two places: a button on the events screen and a tooltip on the main
 * screen. Each is created when its screen is activated, kept in a Ref and reused while it exists,
 * and calls back into the controller. The queue command at the end borrows the same tooltip and
 * forces it into view once quest progress has been reported.
 */
#include "features/season/quests/QuestsUiController.h"

#include "core/services/BreadcrumbsLogger.h"
#include "engine/assets/Template.h"
#include "features/season/quests/QuestsButtons.h"
#include "features/season/quests/QuestsFeature.h"
#include "features/season/quests/QuestsScreen.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/main_screen/events/EventsScreen.h"
#include "ui/screens/UiSystem.h"

QuestsUiController::QuestsUiController(QuestsFeature& feature, const Template& eventsTemplate,
                                       QuestsTooltipsData& tooltipData)
    : _feature(feature), _eventsTemplate(eventsTemplate), _tooltipData(tooltipData) {
    _disposable += UiSystem::WhenActivated<EventsScreen>([this](EventsScreen& events) { OnEventsScreen(events); });
    _disposable += UiSystem::WhenActivated<MainScreen>([this](MainScreen& mainScreen) { OnMainScreen(mainScreen); });
}

QuestsUiController::~QuestsUiController() {
    // Tooltip and button hold callbacks that capture this controller, so they must not outlive it.
    if (_tooltip) _tooltip->Destroy();
    if (_eventsButton) _eventsButton->Owner().Destroy();
    UiSystem::InstantCloseScreen<QuestsScreen>();
}

void QuestsUiController::OnEventsScreen(EventsScreen& events) {
    if (!_eventsButton) {
        _eventsButton = events.AddButton(_eventsTemplate.Original()).GetComponent<QuestsEventsButton>();
        _eventsButton->Init(_feature, [this] { ShowQuestsScreen(); });
    }
    _eventsButton->SetButton();
    _eventsButton->UpdateBadge(false);
}

void QuestsUiController::OnMainScreen(MainScreen& mainScreen) {
    if (_tooltip) return;
    _tooltip = mainScreen.PlayPanel().AddTooltip<QuestsTooltipComponent>(PlayPanel::PlayStates::Events, _tooltipData,
                                                                         [this] { ShowQuestsScreen(); });
}

void QuestsUiController::ShowQuestsScreen() {
    // Button and tooltip both end here, so a screen that is already stacked isn't opened a second
    // time.
    if (UiSystem::GetStackedUiScreen<QuestsScreen>()) return;
    UiSystem::ShowScreen<QuestsScreen>([this](QuestsScreen& screen) { screen.Init(_feature); });
}

// --- its place in the queue

void QuestsMainScreenCommand::OnExecute() {
    BreadcrumbsLogger::Log("[QuestsMainScreenCommand] OnExecute");
    // Cleared before the tooltip is shown: progress reported meanwhile sets a new id, and
    // CanExecute lets the command run again for it.
    _lastQuestCompletedID = -1;
    _showRoutine = Show(_uiController.Tooltip());
}

Routine QuestsMainScreenCommand::Show(Ref<QuestsTooltipComponent> tooltip) {
    // Without a tooltip the command finishes at once, so the queue isn't held up.
    if (tooltip) co_await tooltip->ForceShowTooltip();
    Finish();
}
