/*
 * Builds one icon for each goal of a level, spaces them to fit, and sends projectiles to them for
 * collected pieces. Init clears what was there and leaves the icons hidden; Show reveals them and
 * freezes their layout a few frames later. Goals are matched to icons by address, so the vector
 * given to Init must not move its elements while the icons are in use. A projectile that lands
 * leaves the list of flights and then tells its caller.
 */
#include "hud/panels/GoalsUi.h"

#include "engine/scene/World.h"
#include "engine/streams/Timers.h"
#include "engine/ui/Interface.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "hud/panels/GoalIcon.h"
#include "layers/balls/FruitSkin.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/goals/GoalUIIconsSettings.h"
#include "level/goals/GoalsSystem.h"
#include "pieces/Piece.h"
#include "pieces/body/PiecePhysics.h"
#include "presentation/camera/RigCameraController.h"

REGISTER_COMPONENT(GoalsUi);

namespace {
constexpr float kPictureWidth = 116;
constexpr int kFramesToArrange = 10;  // before the icons stand still for those who fly to them
}  // namespace

void GoalsUi::Init(std::vector<GoalDefinition>& goals) {
    Deinit();
    _layoutGroup->SetEnabled(true);
    _iconsParent->SetActive(false);
    GoalUIIconsSettings* icons = (FruitSkin::IsOn() ? _iconsSettingsFruits : _iconsSettings).Get();
    for (GoalDefinition& goal : goals) {
        GoalIcon& icon = Instantiate(*_goalIconTemplate, _iconsParent.Get());
        icon.Init(goal, _showGoalText ? _textMp : 0, OnGoalClicked);
        icon.SetIconImage(icons ? icons->GetSpriteByPieceDefinition(goal.PieceDef()) : nullptr);
        icon.Show();
        _goalIcons.push_back(icon);
    }
    SpaceIcons();
}

// Many goals stand closer together, and are smaller before their pictures touch.
void GoalsUi::SpaceIcons() {
    // Without this, no goals would mean a division by zero below.
    if (_goalIcons.empty()) return;
    const float width = RectTransform::Of(_goalIconTemplate->Owner()).Size().x;
    // In an area 500 wide with icons 116 wide, five goals get a step of 100, so a spacing of -16
    // and a scale of 0.86; three would get 166, but are held at 144, with spacing 28 and full
    // size.
    const float step = std::min(_layoutGroup->Area().Size().x / float(_goalIcons.size()), width + _widestSpacing);
    _layoutGroup->spacing.x = step - width;
    for (const Ref<GoalIcon>& icon : _goalIcons) icon->Owner().SetLocalScale(Vec3(std::min(step / kPictureWidth, 1.f)));
}

void GoalsUi::Show() {
    _layoutGroup->SetEnabled(true);
    _iconsParent->SetActive(true);
    // A layout that still runs could move the icons away from a destination already computed.
    _timerDisposable = Timers::AfterFrames(kFramesToArrange, [this] { _layoutGroup->SetEnabled(false); });
}

void GoalsUi::Deinit() {
    for (const Ref<GoalIcon>& icon : _goalIcons)
        if (icon) icon->Owner().Destroy();
    _goalIcons.clear();
    RemoveProjectiles();
}

void GoalsUi::RemoveProjectiles() {
    // The list is emptied first, so nothing that happens during the destruction can change it
    // while it is walked.
    for (const Ref<GoalProjectile>& projectile : std::exchange(_goalProjectiles, {}))
        if (projectile) projectile->Owner().Destroy();
}

// --- what they show
GoalIcon* GoalsUi::IconOf(const GoalDefinition& goal) const {
    for (const Ref<GoalIcon>& icon : _goalIcons)
        if (icon && icon->GoalDefinition() == &goal) return icon.Get();
    return nullptr;
}
void GoalsUi::UpdateAllGoalsUi(std::vector<GoalDefinition>& goals) {
    for (GoalDefinition& goal : goals) UpdateGoalUi(goal, false);
}
void GoalsUi::UpdateGoalUi(GoalDefinition& goal, bool playFeedback) {
    if (GoalIcon* icon = IconOf(goal)) icon->UpdateUi(goal.Amount(), playFeedback);
}

// --- flights
const ITransformAnimationData* GoalsUi::FlightOf(const Piece& piece) const {
    // The first entry for the type of the active layer wins; a piece without an active layer gets
    // the default.
    for (const AnimationByLayer& entry : _animationDatas)
        if (piece.HasActiveLayer() && entry.Type == piece.ActiveLayer()->LayerType()) return entry.AnimationData.Get();
    return _defaultAnimation.Get();
}

void GoalsUi::PieceToGoalAnimation(Piece& piece, GoalDefinition& goal, const RigCameraController& cameraController,
                                   std::function<void()> onAnimationDone) {
    const GoalIcon* icon = IconOf(goal);
    // The flight runs in the local space of the reference object, so without an icon it ends at
    // that object's origin.
    const Vec3 destination = icon ? TransformPoint(_animationReference->WorldToLocal(), icon->IconPosition()) : Vec3(0);

    // It looks as large as it did on the board.
    const Vec3 place = piece.PiecePhysics().Position();
    const auto toUi = [&](const Vec3& world) {
        return Interface::ScreenToWorld(Vec2(cameraController.GetWorldToScreenPoint(world)));
    };
    SceneObject& object =
        Instantiate(_goalProjectileTemplate->Owner(), toUi(place), kNoRotation, _animationReference.Get());
    object.SetLocalPosition({object.LocalPosition().x, object.LocalPosition().y, 0});
    // One board unit measured in UI space is the scale: if it spans 80 there, the object gets 80.
    object.SetWorldScale(Vec3(glm::distance(toUi(place), toUi(place + Vec3(1, 0, 0)))));

    const Ref<GoalProjectile> projectile = object.GetComponent<GoalProjectile>();
    _goalProjectiles.push_back(projectile);
    projectile->Init(destination, piece, FlightOf(piece), [this, projectile, done = std::move(onAnimationDone)] {
        // Erased before the caller is told, so the callback finds only the flights still under
        // way.
        std::erase(_goalProjectiles, projectile);
        if (done) done();
    });
}

void GoalsUi::OnGoalClicked(GoalDefinition& goal) {
    if (const auto* gameplay = World::FindFirst<LevelsBasedGameplay>())
        gameplay->GoalsSystem().DEBUG_CompleteGoal(goal);
}
