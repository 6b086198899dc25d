#pragma once
#include "ui/main_screen/events/FreeEvent.h"
#include "ui/screens/UiScreen.h"

class UiButton;

// Where the running events are found, each behind a button of its own. Free places say what there is to come.
// Features add theirs when it is activated:
//     Disposables += UiSystem::WhenActivated<EventsScreen>([this](EventsScreen& events) {
//         if (!_button) _button = events.AddButton<QuestsEventsButton>(*_template, [this] { Open(); });
//     });
class EventsScreen : public UiScreen {
public:
    void Init(std::function<void()> onClose);

    SceneObject& AddButton(const SceneObject& buttonTemplate);
    template <class EventsButton>
    EventsButton& AddButton(const SceneObject& buttonTemplate, std::function<void()> onOpen) {
        auto& button = *AddButton(buttonTemplate).template GetComponent<EventsButton>();
        button.CommonInit(std::move(onOpen));
        return button;
    }
    void OnEventRemoved();  // a feature has taken its button away
    void HideComingSoon();

    FIELDS_OF(UiScreen, _closeButton, _scrollGroup, _placeholderEventList, _upcomingEvents, _comingSoonScreen, _fair)

private:
    void ArrangePlaceholders();

    Link<UiButton> _closeButton;
    Link<SceneObject> _scrollGroup;
    std::vector<Link<FreeEvent>> _placeholderEventList;
    std::vector<UpcomingEvent> _upcomingEvents;  // in the order in which they open
    Link<SceneObject> _comingSoonScreen;
    Link<SceneObject> _fair;  // fills the room below, until there are more buttons than places
    int _activeEvents = -1;   // one less than there are buttons
};
