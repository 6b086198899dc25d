#include "shooter/launcher/AimingLine.h"

#include "core/util/Layers.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Interface.h"
#include "pieces/Piece.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

REGISTER_COMPONENT(AimingLine);

void AimingLine::Show(bool animated) {
    Owner().SetActive(true);
    if (animated)
        _animator->SetTrigger("Appear");
    else
        _animator->Play("Shown");
}

// One that is off has nothing to hide: it would do so when it is next shown.
void AimingLine::Hide(bool animated) {
    if (!Owner().IsActive()) return;
    if (animated)
        _animator->SetTrigger("Disappear");
    else
        Owner().SetActive(false);
}

// The ghost borrows the looks of the ball itself, so it is right for every number, power-up and skin.
void AimingLine::SetPiece(const Piece* piece) {
    const PieceLayer* layer = piece ? piece->ActiveLayer() : nullptr;
    const PieceLayerRenderer* look = layer ? layer->PieceLayerRenderer() : nullptr;
    if (!look) return;

    _currentPieceLocalScaleX = piece->PieceScale().x;
    _ghost->SetLocalScale(Vec3(_currentPieceLocalScaleX));
    _preLevelBoosterEffect->SetActive(layer->LayerType() != PieceLayerTypes::Merge);

    for (const Link<MeshRenderer>& part : _ghostParts) part->SetEnabled(false);
    auto free = _ghostParts.begin();
    for (const MeshRenderer* part : look->Owner().GetComponentsWithin<MeshRenderer>())
        if (part->IsEnabled() && free != _ghostParts.end() && ShowPart(*part, look->Owner(), **free)) ++free;
}

bool AimingLine::ShowPart(const MeshRenderer& part, const SceneObject& look, MeshRenderer& ghost) const {
    static const ShaderProperty kColor("_Color");
    Vec3 position(0), scale(1);
    Quat rotation = kNoRotation;
    for (const SceneObject* object = &part.Owner(); object != &look; object = object->Parent()) {
        position = object->LocalPosition() + object->LocalRotation() * (object->LocalScale() * position);
        rotation = object->LocalRotation() * rotation;
        scale *= object->LocalScale();
    }
    if (scale.x == 0) return false;
    ghost.Owner().SetLocalPosition(position);
    ghost.Owner().SetLocalRotation(rotation);
    ghost.Owner().SetLocalScale(scale);
    ghost.SetMesh(part.GetMesh());
    ghost.SetSharedMaterial(part.SharedMaterial());
    ghost.SetProperties(part.Properties());
    ghost.Properties().SetColor(kColor, _ghostColor);
    ghost.SetEnabled(true);
    return true;
}

void AimingLine::UpdateAimingLine() {
    static const std::uint32_t kSolid = Physics::Mask({Layers::PIECE, Layers::BORDER, Layers::CHAIN});
    constexpr float kLength = 100, kThin = 0.2f;
    const float radius = _currentPieceLocalScaleX / 2;
    const Ray down{Owner().Position(), {0, -1, 0}};
    const std::optional<RayHit> wide = Physics::SphereCast(down, radius, kLength, kSolid, Triggers::Ignore);
    const std::optional<RayHit> thin = Physics::SphereCast(down, kThin, kLength, kSolid, Triggers::Ignore);

    // What the ball touches already stops only the thin one.
    const bool takesWide = wide && (!thin || wide->distance < thin->distance);
    const float distance = takesWide ? wide->distance : thin ? thin->distance : 0;
    const float contact = distance + (takesWide ? radius : kThin / 2);  // its height below the launcher
    const float ghost = contact - radius;

    _target->SetLocalPosition({0, -ghost, 0});
    const float lineStart = -_line->Owner().Parent()->LocalPosition().y;
    _line->sizeDelta.y = std::max(ghost - radius - lineStart, 0.f) / Interface::kUnit;
}
