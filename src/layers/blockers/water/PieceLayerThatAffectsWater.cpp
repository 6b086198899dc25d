/*
 * Decides when an obstacle's end moves the water, and which way. The bottle raises it, just before
 * the hit that breaks it; the sponge lowers it, from an event of its last animation. Both do so by
 * turning ready to act.
 */
#include "layers/blockers/water/PieceLayerThatAffectsWater.h"

#include "engine/animation/AwaitedEvents.h"
#include "layers/fixtures/water/Water.h"
#include "presentation/audio/SoundIds.h"

REGISTER_COMPONENT(PieceLayerWaterBottle);
REGISTER_COMPONENT(PieceLayerWaterSponge);
REGISTER_COMPONENT(PieceLayerWaterSpongeRenderer);
AWAITS_EVENTS(PieceLayerWaterSpongeRenderer, "AffectWater", "OnDeathAnimationFinished");

// --- the bottle

// The hit that breaks it takes the layer away at once, so the water must hear of it before.
bool PieceLayerWaterBottle::TakeDamage(int damage) {
    const int health = PieceLayerDef()->Health();
    // With health 2 a hit of 1 only damages; the next one finds 1 <= 1 and moves the water.
    if (health > 0 && health <= damage) AffectWater();
    return PieceLayerBreakable::TakeDamage(damage);
}

WaterRaiseType PieceLayerWaterBottle::HowAffectsWater() const { return WaterRaiseType::UP; }
std::string_view PieceLayerWaterBottle::SoundOfDamage(int) const { return SoundIds::WaterBottlePop; }

// --- the sponge

void PieceLayerWaterSponge::OnEnableLayer() {
    PieceLayerThatAffectsWater::OnEnableLayer();
    static_cast<PieceLayerWaterSpongeRenderer&>(PartsRenderer()).SetAffectWater([this] { AffectWater(); });
}

WaterRaiseType PieceLayerWaterSponge::HowAffectsWater() const { return WaterRaiseType::DOWN; }
std::string_view PieceLayerWaterSponge::SoundOfDamage(int) const { return SoundIds::WaterSponge; }

void PieceLayerWaterSpongeRenderer::Hit(int currentHealth, float size) {
    if (currentHealth > 0) return PieceLayerPartsRenderer::Hit(currentHealth, size);
    // The last hit only starts the animation, whose events move the water and end the sponge.
    _animator->SetEnabled(true);
    _animator->SetTrigger(HIT_ANIM_TRIGGERS[0]);
}

void PieceLayerWaterSpongeRenderer::OnDeathAnimationFinished() {
    // The callback is emptied before it is called, so a second event can't report the end again.
    if (const auto done = std::exchange(_onDeathAnimationDone, nullptr)) done();
    DeInit();
}
