#include "ui/main_screen/events/EventsScreen.h"

#include "engine/render/Sprite.h"
#include "game/features/Feature.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(EventsScreen);

void EventsScreen::Init(std::function<void()> onClose) {
    _activeEvents = -1;
    _closeButton->Owner().SetActive(onClose != nullptr);
    _closeButton->Init(std::move(onClose));
    _comingSoonScreen->SetActive(true);
    ArrangePlaceholders();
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

// Behind the buttons, one less for each of them. The next event to open stands in the first.
void EventsScreen::ArrangePlaceholders() {
    _fair->SetActive(_activeEvents < int(_placeholderEventList.size()));
    auto next = _upcomingEvents.begin();
    for (int i = 0; i < int(_placeholderEventList.size()); ++i) {
        FreeEvent& placeholder = *_placeholderEventList[std::size_t(i)];
        placeholder.Owner().SetActive(_activeEvents < i);
        placeholder.Owner().SetAsLastSibling();
        if (_activeEvents >= i) continue;
        next =
            std::find_if(next, _upcomingEvents.end(), [](const auto& event) { return !event.feature->IsRightLevel(); });
        placeholder.Announce(next != _upcomingEvents.end() ? &*next++ : nullptr);
    }
}
