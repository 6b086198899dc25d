/*
 * Connects the dynamite layer of a ball to its renderer and to the tuning of its blast. Enabling
 * takes over look and collider, prepares the renderer, reads radii and force from the game
 * settings and puts on the fruit look if that is on. Explode just marks the layer as acting and
 * plays the animation; the caller does the harm in its callback, with the values this layer
 * offers.
 */
#include "layers/balls/powerups/PieceLayerDynamite.h"

#include "core/services/ServiceLocator.h"
#include "engine/render/Texture.h"
#include "engine/render/surfaces/Mesh.h"
#include "layers/balls/FruitSkin.h"
#include "layers/balls/powerups/PieceLayerDynamiteRenderer.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/PieceParametersData.h"
#include "pieces/properties/PiecePropertyKinds.h"

REGISTER_COMPONENT(PieceLayerDynamite);

PieceLayerDynamiteRenderer& PieceLayerDynamite::PieceLayerDynamiteRenderer() const {
    // The cast is not checked at run time: the renderer linked to this layer has to be a
    // PieceLayerDynamiteRenderer.
    return static_cast<::PieceLayerDynamiteRenderer&>(*_pieceLayerRenderer);
}

void PieceLayerDynamite::Explode(std::function<void()> callback) {
    SetActing("Explode");
    // Hands over the damage radius, not the physics one, so the range shown is the one that harms.
    PieceLayerDynamiteRenderer().Explode(std::move(callback), _damageActionRadius);
}

void PieceLayerDynamite::OnEnableLayer() {
    PieceLayerPowerup::OnEnableLayer();
    TakeLookAndCollider(*_pieceLayerRenderer, *_dynamiteCollider);
    PieceLayerDynamiteRenderer().Init();

    const PieceParametersData& tuning = ServiceLocator::GetService<GameSettings>()->GameData().PieceParametersData();
    // Read at each enabling; before the first one the radii and the force are 0.
    _physicActionRadius = tuning._dynamitePhysicRadius;
    _damageActionRadius = tuning._dynamiteDamageRadius;
    _shockWaveForce = tuning._dynamitePhysicPushForce;
    ApplyFruitsReSkin();
}

void PieceLayerDynamite::OnDisableLayer() {
    PieceLayerPowerup::OnDisableLayer();
    PieceLayerDynamiteRenderer().DeInit();
}

void PieceLayerDynamite::OnAffectedByStar() { PieceLayerDynamiteRenderer().OnAffectedByStar(); }
void PieceLayerDynamite::OnUnAffectedByStar() { PieceLayerDynamiteRenderer().OnUnAffectedByStar(); }

// The fruit takes the place of the number; the stick behind it stays.
void PieceLayerDynamite::ApplyFruitsReSkin() {
    if (!FruitSkin::IsOn()) return;
    PieceLayerDynamiteRenderer().MeshFilter()->SetMesh(_fruitsMesh.Get());
    PieceLayerDynamiteRenderer().ShowFruit(_pieceLogic->PieceTier(), _fruitsMaterial.Get(), _fruitsMainTextures);
}
