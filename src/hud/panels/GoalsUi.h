/*
 * Keeps two lists for a level: the icons built by Init and the projectiles started since. Goals
 * stay with the caller and are handed in again for each update. Init comes first, then Show, and
 * Deinit empties both lists.
 */
#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"
#include "engine/streams/Subscription.h"
#include "pieces/effects/GoalProjectile.h"

class GoalIcon;
class GoalProjectile;
class GoalUIIconsSettings;
class LayoutGroup;
class Piece;
class RigCameraController;
struct GoalDefinition;

// The goals of a level, side by side, and what flies to them from the board.
class GoalsUi : public Component {
public:
    void Init(std::vector<GoalDefinition>& goals);  // hidden until Show
    void Show();
    void Deinit();
    // Icons and their numbers stay; only the flights go.
    void Reset() { RemoveProjectiles(); }
    void RemoveProjectiles();  // calls nobody

    void UpdateAllGoalsUi(std::vector<GoalDefinition>& goals);
    // A goal that has no icon here is passed over.
    void UpdateGoalUi(GoalDefinition& goal, bool playFeedback);
    void PieceToGoalAnimation(Piece& piece, GoalDefinition& goal, const RigCameraController& cameraController,
                              std::function<void()> onAnimationDone);

    FIELDS(_iconsParent, _goalIconTemplate, _goalProjectileTemplate, _defaultAnimation, _animationDatas, _iconsSettings,
           _iconsSettingsFruits, _textMp, _widestSpacing, _layoutGroup, _showGoalText, _animationReference)

protected:
    // The timer's callback holds a bare pointer to the panel, so it must not fire later.
    void OnDestroy() override { _timerDisposable.End(); }

private:
    void SpaceIcons();
    GoalIcon* IconOf(const GoalDefinition& goal) const;
    const ITransformAnimationData* FlightOf(const Piece& piece) const;
    // Needs nothing of the panel, so icons can keep it without a reference to one.
    static void OnGoalClicked(GoalDefinition& goal);

    Link<SceneObject> _iconsParent;
    Link<GoalIcon> _goalIconTemplate;
    Link<GoalProjectile> _goalProjectileTemplate;
    Link<ITransformAnimationData> _defaultAnimation;
    std::vector<AnimationByLayer> _animationDatas;
    Link<GoalUIIconsSettings> _iconsSettings, _iconsSettingsFruits;
    float _textMp = 1, _widestSpacing = 28;
    Link<LayoutGroup> _layoutGroup;
    bool _showGoalText = true;
    Link<SceneObject> _animationReference;

    std::vector<Ref<GoalIcon>> _goalIcons;
    std::vector<Ref<GoalProjectile>> _goalProjectiles;
    Subscription _timerDisposable;
};
