/*
 * Rolls a number of coins when the layer is enabled, and spawns that many coin objects around the
 * ball when asked. Activation only makes smoke and reports the layer ready to act, so the coins
 * come from a later call to CreateCoins.
 */
#include "layers/balls/powerups/golden/PieceLayerGolden.h"

#include "engine/base/Random.h"
#include "layers/balls/powerups/golden/GoldenLayerCoin.h"
#include "presentation/animation/flights/ExplosionTransformAnimation.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(PieceLayerGolden);
REGISTER_COMPONENT(PieceLayerGoldenRenderer);

std::vector<GoldenLayerCoin*> PieceLayerGoldenRenderer::CreateCoins(int count) const {
    constexpr float kApart = 0.25f;
    SoundsSystem::Play(SoundIds::CoinAppear);
    std::vector<GoldenLayerCoin*> coins;
    for (int i = 0; i < count; ++i) {
        // Each coin gets its own angle on a circle of radius 0.25: 90 degrees puts it at (0, 0.25)
        // from the ball. Angles are not kept apart, so coins may overlap.
        const float angle = glm::radians(float(Random::Range(0, 360)));
        GoldenLayerCoin& coin = Instantiate(*_coinTemplate);
        coin.Owner().SetPosition(Owner().Position() + Vec3(std::cos(angle), std::sin(angle), 0) * kApart);
        coins.push_back(&coin);
    }
    return coins;
}

void PieceLayerGolden::OnEnableLayer() {
    PieceLayerPowerup::OnEnableLayer();
    const PieceLayerGoldenDef& definition = *PieceLayerDef();
    // A negative roll becomes 0, for which CreateCoins returns an empty list.
    _coins = std::max(Random::Range(definition.MinCoins(), definition.MaxCoins() + 1), 0);
    TakeLookAndCollider(Renderer(), *_collider);
    Renderer().Init();
}

void PieceLayerGolden::OnDisableLayer() {
    Renderer().DeInit();
    PieceLayerPowerup::OnDisableLayer();
}

// At once: it bursts instead of spinning.
void PieceLayerGolden::StartActivateAnimation(const std::string&) {
    _pieceRenderer->AnimatorHandler().GeneratePowerUpSmokeFx();
    SetReadyToAct("ACT_PUP");
}
