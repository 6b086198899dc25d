#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

class Animator;
class Button;
class GoalProjectile;
class ITransformAnimationData;
class OrbBar;
class OrbProjectilesController;
class Piece;
class RemoteSettingsSystem;
class RigCameraController;

// The orb at the edge of the board: how full it is, and what flies into it.
class OrbUi : public Component {
public:
    void UpdateOrbSlider(float progress);  // from 0 to 1
    void SetMaxTimeToFill(float seconds);
    // A ball of 2048 flies to the middle of the screen and from there into the orb. Whoever cancels that returns the
    // piece and destroys its carrier.
    void PieceToOrbAnimation(Piece& piece, const Vec3& boardCenter, const RigCameraController& camera,
                             std::function<void()> onDone);
    void Reset();
    void DeInit() { Reset(); }

    FIELDS(_orbProjectilesController, _orbBar, orbTutorialButton, orbAnimator, _remoteSettingsSystem,
           _pieceToOrbAnimation, _pieceToCenterAnimation, _goalProjectileTemplate, _centerTransform)

protected:
    void OnEnable() override;

private:
    void Fly(Piece& piece, float size, const Vec3& from, SceneObject& to, const ITransformAnimationData* way,
             std::function<void()> onArrival);
    static void Play2048CreatedVFX(const Vec3& position);

    static constexpr float kFxDestroyTime = 2.5f;

    Link<OrbProjectilesController> _orbProjectilesController;
    Link<OrbBar> _orbBar;
    Link<Button> orbTutorialButton;
    Link<Animator> orbAnimator;
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<ITransformAnimationData> _pieceToOrbAnimation, _pieceToCenterAnimation;
    Link<GoalProjectile> _goalProjectileTemplate;
    Link<SceneObject> _centerTransform;
};
