/*
 * Dresses a ball as a fruit and, in DeInit, gives it back its own material.
 */
#include "layers/balls/PieceLayerGlowRenderer.h"

#include "engine/render/Material.h"
#include "engine/render/Texture.h"

void PieceLayerGlowRenderer::DeInit() {
    _pieceAffectedByStarRendererHelper.DeInit();
    if (_ballMaterial) SetMaterial(std::exchange(_ballMaterial, nullptr).Get());
}

void PieceLayerGlowRenderer::ShowFruit(int tier, Material* material, const std::vector<Link<Texture>>& pictures) {
    static const ShaderProperty kMainTexture = "_MainTex";
    // Noted only the first time, so a second call doesn't take the fruit's material for the ball's
    // own.
    if (!_ballMaterial) _ballMaterial = PieceSharedMaterial();
    SetMaterial(material);
    ClearNumber();
    const std::size_t index = std::size_t(tier) - 1;
    if (index < pictures.size()) Renderer()->Properties().SetTexture(kMainTexture, pictures[index].Get());
}
