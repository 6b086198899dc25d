#pragma once
#include "engine/tasks/Routine.h"

class AchievementOfferData;
class AchievementOfferNewTicket;
class Animator;
class Canvas;
class Label;
class Slider;
class UiButton;

// The golden tickets in a corner of any screen that takes it in: how many there are, or how long the offer lasts that
// they unlocked. New ones fly into it.
class AchievementOfferTicketCounter : public Component {
public:
    using Callback = std::function<void()>;

    void Init(AchievementOfferData& data, SceneObject& root, Callback buttonAction);  // hidden; tickets start there
    void UpdateLabel();                                                               // and shows it
    void ShowTicketAnimation(Callback finishCallback);
    void Hide() { Owner().SetActive(false); }

    FIELDS(_canvas, _label, _button, _progressBar, _animator, _newTicketTemplate)
    METHODS(OnTicketAnimationDone)

protected:
    void OnDestroy() override;

private:
    Routine ShowTime();
    void SetTicketsLabel();
    void LaunchTicketAnimation();
    void OnTicketAnimationDone();

    Link<Canvas> _canvas;
    Link<Label> _label;
    Link<UiButton> _button;
    Link<Slider> _progressBar;
    Link<Animator> _animator;
    Link<AchievementOfferNewTicket> _newTicketTemplate;

    AchievementOfferData* _data = nullptr;
    Ref<AchievementOfferNewTicket> _newTicket;
    Callback _animationFinishCallback;
    Routine _time;
};
