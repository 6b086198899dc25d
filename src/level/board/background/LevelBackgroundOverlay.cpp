#include "level/board/background/LevelBackgroundOverlay.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Canvas.h"
#include "presentation/camera/RigCameraController.h"

REGISTER_COMPONENT(LevelBackgroundOverlay);

namespace {
constexpr int kBehindPieces = -20;  // and behind the light around them
}

void LevelBackgroundOverlay::Awake() { _animator = Owner().GetComponent<Animator>(); }

void LevelBackgroundOverlay::Show(bool isTutorial) {
    // Over the room that the player sees by now.
    if (const Camera* camera = RigCameraController::GetCamera())
        Owner().SetPosition({Vec2(camera->Owner().Position()), Owner().Position().z});
    const Vec3 place = Owner().LocalPosition();
    Owner().SetLocalPosition({place.x, place.y, isTutorial ? _zOffsetTutorial : _zOffset});
    Owner().GetComponent<Canvas>()->sortingOrder = isTutorial ? 0 : kBehindPieces;
    ResetTriggers();
    _animator->SetTrigger("show");
}

void LevelBackgroundOverlay::Hide() {
    ResetTriggers();
    _animator->SetTrigger("hide");
}

void LevelBackgroundOverlay::ResetTriggers() {
    _animator->ResetTrigger("hide");
    _animator->ResetTrigger("show");
}
