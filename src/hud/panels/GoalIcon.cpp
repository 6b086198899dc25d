/*
 * Shows one goal by a picture or a ball, with a number that gives way to a tick at zero. Init must
 * come first, since the picture and the click both read the goal it stores. Later amounts come
 * through UpdateUi, which can add sound, animation and an effect.
 */
#include "hud/panels/GoalIcon.h"

#include "debug/Cheats.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Label.h"
#include "engine/ui/graphics/Picture.h"
#include "level/goals/GoalDefinition.h"
#include "presentation/audio/SoundsSystem.h"
#include "presentation/graphics/BallPicture.h"

REGISTER_COMPONENT(GoalIcon);

namespace {
constexpr AnimatorName kOnGoalArrive = "onGoalArrive";
constexpr double kEffectTime = 1.5;
}  // namespace

void GoalIcon::Init(::GoalDefinition& goal, float textSize, GoalCall collectAction) {
    // Kept by address: the panel finds an icon by comparing it, so the goal must stay in place as
    // long as the icon.
    _goalDefinition = &goal;
    _collectAction = std::move(collectAction);
    _collectButton->interactable = Cheats::AreAllowed();
    // Earlier listeners go first, or a repeated Init would make one click collect twice.
    _collectButton->RemoveAllListeners();
    if (Cheats::AreAllowed()) _collectButton->AddListener([this] { OnGoalClicked(); });
    UpdateUi(goal.Amount(), false);
    SetTextSize(textSize);
}

void GoalIcon::UpdateUi(int newAmount, bool playFeedback) {
    _amount->SetText(fmt::to_string(newAmount));
    _amount->Owner().SetActive(newAmount > 0);
    _tick->SetActive(newAmount <= 0);
    if (!playFeedback) return;
    SoundsSystem::Play("item_add");
    _animator->SetTrigger(kOnGoalArrive);
    if (!_collectFXTemplate) return;
    SceneObject& effect = Instantiate(*_collectFXTemplate, &_icon->Owner());
    effect.DestroyAfter(kEffectTime);
}

// A size of 0 hides the number.
void GoalIcon::SetTextSize(float size) { _amount->Owner().SetLocalScale(Vec3(size)); }

void GoalIcon::SetIconImage(Sprite* sprite) {
    _icon->SetEnabled(sprite);
    _icon->sprite = sprite;
    _ball->ShowBall(sprite ? nullptr : &_goalDefinition->PieceDef());
}

Vec3 GoalIcon::IconPosition() const { return _icon->Area().Center(); }

void GoalIcon::OnGoalClicked() {
    if (_collectAction) _collectAction(*_goalDefinition);
}
