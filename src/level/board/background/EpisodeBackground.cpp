#include "level/board/background/EpisodeBackground.h"

#include "engine/render/drawables/SpriteRenderer.h"
#include "level/board/background/BackgroundTextureLoader.h"
#include "presentation/camera/RigCameraController.h"

REGISTER_COMPONENT(EpisodeBackground);

Task<> EpisodeBackground::ShowBackground() {
    Sprite* background = co_await _loader->GetCurrentBackgroundAsync();
    _renderer->SetSprite(background);
}

// It fills the screen and is cut rather than stretched: at the sides of a long phone, at the top of a wide one, so that
// its ground always lies under the board. A part at its bottom is kept for the lower rooms.
void EpisodeBackground::LateUpdate() {
    constexpr float kRoomToShake = 1.04f, kKept = 0.147f, kHalfOfIt = 9;
    Camera* camera = RigCameraController::GetCamera();
    const Sprite* sprite = _renderer->GetSprite();
    if (!camera || !sprite || sprite->Size().y <= 0) return;
    camera->backgroundTop.a = 0;  // no sky is seen behind it
    const SceneObject& eye = camera->Owner();
    const float height = 2 * _distance * std::tan(glm::radians(camera->fieldOfView / 2)) * kRoomToShake;
    const float share = sprite->Size().x / sprite->Size().y;
    const float tall = std::max(height / (1 - kKept), height * camera->Aspect() / share);
    _renderer->size = {tall * share, tall};
    _clouds->SetLocalScale(Vec3(tall));

    _firstRoom = std::max(_firstRoom, eye.Position().y);
    const float kept = tall * kKept * std::exp2((eye.Position().y - _firstRoom) / kHalfOfIt);
    const Vec3 middle = eye.Position() + eye.Forward() * _distance + eye.Up() * ((tall - height) / 2 - kept);
    Owner().SetPlace(middle, eye.Rotation());
}

void EpisodeBackground::OnDestroy() {
    if (_renderer) _renderer->SetSprite(nullptr);
}
