#include "ui/main_screen/events/EventsScreen.h"

#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(EventsScreen);

void EventsScreen::Init(std::function<void()> onClose) {
    _activeEvents = -1;
    _closeButton->Owner().SetActive(onClose != nullptr);
    _closeButton->Init(std::move(onClose));
    _comingSoonScreen->SetActive(true);
}

SceneObject& EventsScreen::AddButton(const SceneObject& buttonTemplate) {
    HideComingSoon();
    ++_activeEvents;
    SceneObject& button = Instantiate(buttonTemplate, _scrollGroup.Get());
    ArrangePlaceholders();
    return button;
}

void EventsScreen::OnEventRemoved() {
    --_activeEvents;
    ArrangePlaceholders();
}

void EventsScreen::HideComingSoon() { _comingSoonScreen->SetActive(false); }

// Behind the buttons, one less for each of them.
void EventsScreen::ArrangePlaceholders() {
    for (int i = 0; i < int(_placeholderEventList.size()); ++i) {
        SceneObject& placeholder = *_placeholderEventList[std::size_t(i)];
        placeholder.SetActive(_activeEvents < i);
        placeholder.SetAsLastSibling();
    }
}
