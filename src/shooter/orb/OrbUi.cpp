/*
 * Shows the orb's filling through a bar and an animator, and flies a ball into the orb in two
 * legs. The first leg goes from the ball's place on the board to the centre; its arrival plays an
 * effect and starts the second leg to the orb, whose arrival runs the caller's callback. Each leg
 * gets a new carrier made from the same template.
 */
#include "shooter/orb/OrbUi.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Gameplay.h"
#include "core/services/ServiceLocator.h"
#include "core/util/Layers.h"
#include "core/util/SceneObjectExtensions.h"
#include "engine/animation/Animator.h"
#include "engine/ui/controls/Button.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "pieces/Piece.h"
#include "pieces/effects/GoalProjectile.h"
#include "presentation/animation/flights/TransformAnimationData.h"
#include "presentation/camera/RigCameraController.h"
#include "presentation/effects/ParticlesManager.h"
#include "shooter/orb/OrbBar.h"
#include "shooter/orb/OrbProjectilesController.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(OrbUi);

using Tamber::Data::Remote::Config::Model::RCM_GameplayTutorials;

void OrbUi::OnEnable() {
    const auto* tutorials = _remoteSettingsSystem->GetConfigModel<RCM_GameplayTutorials>();
    const auto& progression = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData();
    // Worked out only on enabling, so a change of level shows the next time this is enabled.
    // Without the remote settings the button stays off.
    orbTutorialButton->SetEnabled(tutorials && progression.CurrentLevel() == tutorials->OrbUnlockLevel());
}

void OrbUi::UpdateOrbSlider(float progress) {
    // The bar decides whether the animator is to react; when it returns false no trigger is set.
    if (!_orbBar->UpdateOrbSlider(progress)) return;
    // The margin lets a value just short of 1 count as full: 0.995 sets FillFull, 0.98 sets Fill.
    const char* trigger = progress > 0.99f ? "FillFull" : "Fill";
    orbAnimator->ResetTrigger(trigger);
    orbAnimator->SetTrigger(trigger);
}

void OrbUi::SetMaxTimeToFill(float seconds) { _orbBar->SetMaxTimeToFill(seconds); }

void OrbUi::Reset() { _orbProjectilesController->ClearParticles(); }

void OrbUi::PieceToOrbAnimation(Piece& piece, const Vec3& boardCenter, const RigCameraController& camera,
                                std::function<void()> onDone) {
    const Vec3 place = piece.Owner().Position();
    const Vec3 from = OrbProjectilesController::GetUiPositionFromWorldPos(place, camera);
    // A point one world unit to the side goes through the same projection, so the distance between
    // the two is the length of that unit in the interface. If they land at x 2.0 and 2.4 on one
    // height, the size is 0.4.
    const Vec3 aside = OrbProjectilesController::GetUiPositionFromWorldPos(place + Vec3(1, 0, 0), camera);
    const float size = glm::distance(from, aside);  // so that it looks as large as it did on the board
    // All arguments are captured by value because this runs after the function has returned. If
    // the piece is gone by then, the effect still plays but the second leg doesn't start, and
    // onDone isn't called.
    const auto flyIntoOrb = [this, flying = Ref<Piece>(piece), size, boardCenter, onDone = std::move(onDone)] {
        Play2048CreatedVFX(boardCenter);
        if (flying) Fly(*flying, size, _centerTransform->Position(), Owner(), _pieceToOrbAnimation.Get(), onDone);
    };
    Fly(piece, size, from, *_centerTransform, _pieceToCenterAnimation.Get(), flyIntoOrb);
}

// Both ends lie in the orb's parent, so that the orb's own animations don't sway the flight.
void OrbUi::Fly(Piece& piece, float size, const Vec3& from, SceneObject& to, const ITransformAnimationData* way,
                std::function<void()> onArrival) {
    SceneObject& space = *Owner().Parent();
    GoalProjectile& carrier = Instantiate(*_goalProjectileTemplate, &space);
    carrier.Owner().SetPosition(from);
    // Set as a world scale, so that the scale of the parent doesn't alter the size worked out from
    // the board.
    carrier.Owner().SetWorldScale(Vec3(size));
    // The 1 makes the matrix apply its translation too, as a position needs. The destination is
    // worked out once, so a target that moves later isn't followed.
    const Vec3 destination(space.WorldToLocal() * Vec4(to.Position(), 1));
    carrier.Init(destination, piece, way, std::move(onArrival));
}

void OrbUi::Play2048CreatedVFX(const Vec3& position) {
    auto* particles = ServiceLocator::GetService<ParticlesManager>();
    if (!particles) return;
    // The effect arrives later, so its layer can only be set after the wait. The lambda captures
    // nothing and takes the task by value, so the coroutine holds all it needs once this function
    // has returned.
    const auto toBoard = [](Task<Ref<SceneObject>> spawning) -> Task<> {
        if (const Ref<SceneObject> effect = co_await std::move(spawning))
            SceneObjectExtensions::SetLayerRecursive(*effect, Layers::PIECE_INT);
    };
    toBoard(particles->SpawnParticle(ParticlesManager::EParticleType::BALL_2048_CREATED, position + Vec3(0, 0, -1),
                                     kFxDestroyTime));
}
