#pragma once
#include <functional>

#include "engine/animation/Animator.h"

class BallPicture;
class Button;
class Label;
class Picture;
class Sprite;
struct GoalDefinition;

// One goal in a panel: what is asked for, how many are left, and a check mark when it is done.
class GoalIcon : public Component {
public:
    using GoalCall = std::function<void(::GoalDefinition&)>;

    void Init(::GoalDefinition& goal, float textSize, GoalCall collectAction);
    void Show() { Owner().SetActive(true); }
    void UpdateUi(int newAmount, bool playFeedback);
    void SetTextSize(float size);
    void SetIconImage(Sprite* sprite);  // without one a ball shows its number

    ::GoalDefinition* GoalDefinition() const { return _goalDefinition; }
    Vec3 IconPosition() const;  // where pieces arrive

    FIELDS(_icon, _ball, _amount, _tick, _animator, _collectFXTemplate, _collectButton)

private:
    void OnGoalClicked();

    Link<Picture> _icon;
    Link<BallPicture> _ball;
    Link<Label> _amount;
    Link<SceneObject> _tick;
    Link<Animator> _animator;
    Link<SceneObject> _collectFXTemplate;
    Link<Button> _collectButton;

    ::GoalDefinition* _goalDefinition = nullptr;
    GoalCall _collectAction;
};
