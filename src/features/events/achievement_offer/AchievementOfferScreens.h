#pragma once
#include "ui/main_screen/events/EventsButton.h"
#include "ui/screens/UiScreen.h"

class AchievementOfferData;
class Label;
class Slider;

// What shows the golden tickets besides their tooltip and the offer itself.

// Among the events: how many there are, or how long the offer lasts that they unlocked.
class AchievementOfferEventsButton : public EventsTimerButton {
public:
    void Init(AchievementOfferData& data, std::function<void()> onOpen);

    FIELDS_OF(EventsTimerButton, _ticketslabel, _timeLabel, _barFill, _readyToBuyRoot)

protected:
    void UpdateTimer() override;

private:
    void RefreshTime();
    void SetTickets();

    Link<Label> _ticketslabel, _timeLabel;
    Link<Slider> _barFill;
    Link<SceneObject> _readyToBuyRoot;
    AchievementOfferData* _data = nullptr;
};

// How far the player has come, and how to get more.
class AchievementOfferTicketProgressScreen : public UiScreen {
public:
    void Init(const AchievementOfferData& data);

    FIELDS_OF(UiScreen, _progress, _progressBar, _okButton, _closeButton)

private:
    static void Close();

    Link<Label> _progress;
    Link<Slider> _progressBar;
    Link<UiButton> _okButton, _closeButton;
};

// There are golden tickets: what they are good for.
class AchievementOfferOnBoardingPopup : public UiScreen {
public:
    void Init(std::function<void()> closePopup);

    FIELDS_OF(UiScreen, _okButton, _closeButton)

private:
    Link<UiButton> _okButton, _closeButton;
};
