/*
 * Dresses a firework ball when its layer is enabled and makes the rockets that leave it. Whether
 * fruits are shown is decided at enabling and remembered, so ball and rockets follow the same
 * choice.
 */
#include "layers/balls/powerups/firework/PieceLayerFirework.h"

#include "engine/render/Texture.h"
#include "layers/balls/FruitSkin.h"
#include "layers/balls/powerups/firework/FlyingFirework.h"

REGISTER_COMPONENT(PieceLayerFirework);
REGISTER_COMPONENT(PieceLayerFireworkRenderer);

PieceLayerFireworkRenderer& PieceLayerFirework::PieceLayerFireworkRenderer() const {
    // The cast is unchecked, so the authored renderer has to be of this type. The leading ::
    // reaches the class, as the bare name means this method here.
    return static_cast<::PieceLayerFireworkRenderer&>(*_pieceLayerRenderer);
}

void PieceLayerFirework::OnEnableLayer() {
    PieceLayerPowerup::OnEnableLayer();
    TakeLookAndCollider(*_pieceLayerRenderer, *_fireworkCollider);
    PieceLayerFireworkRenderer().Init();
    _isFruitsReskinEnabled = FruitSkin::IsOn();
    if (_isFruitsReskinEnabled)
        PieceLayerFireworkRenderer().ShowFruit(_pieceLogic->PieceTier(), _fruitsMaterial.Get(), _fruitsMainTextures);
}

void PieceLayerFirework::OnDisableLayer() {
    PieceLayerPowerup::OnDisableLayer();
    PieceLayerFireworkRenderer().DeInit();
}

void PieceLayerFirework::OnAffectedByStar() { PieceLayerFireworkRenderer().OnAffectedByStar(); }
void PieceLayerFirework::OnUnAffectedByStar() { PieceLayerFireworkRenderer().OnUnAffectedByStar(); }

FlyingFirework& PieceLayerFirework::GenerateFlyingFirework() {
    const SceneObject& look = _pieceLayerRenderer->Owner();
    FlyingFirework& rocket = Instantiate(*_flyingFireworkTemplate);
    rocket.Owner().SetPlace(look.Position(), look.Rotation());
    rocket.Owner().SetWorldScale(look.WorldScale());
    // Number 1 takes texture 0. Number 0 would wrap round to the largest index, fail the size
    // check below and leave the template's own texture, as a number beyond the list does.
    const std::size_t index = std::size_t(_pieceLogic->PieceTier()) - 1;
    if (_isFruitsReskinEnabled && index < _fruitsMainTextures.size())
        rocket.SetMainTexture(_fruitsMainTextures[index].Get());
    return rocket;
}
