#pragma once
#include "layers/blockers/BlockerDefs.h"
#include "pieces/layers/PieceLayerBreakable.h"

enum class WaterRaiseType;

// Lets the water of the board rise or fall.
class IAffectsWater {
public:
    virtual WaterRaiseType HowAffectsWater() const = 0;

protected:
    ~IAffectsWater() = default;
};

// An obstacle among the balls whose end changes the level of all water.
template <std::derived_from<PieceLayerBlockerDef> T>
class PieceLayerThatAffectsWater : public PieceLayerBreakable<T>, public IAffectsWater {
public:
    FIELDS_OF(PieceLayer, _collider)

protected:
    void OnEnableLayer() override {
        this->TakeLookAndCollider(*this->_pieceLayerRenderer, *_collider);
        this->InitParts();
    }
    void AffectWater() { this->SetReadyToAct("Damaged"); }

private:
    Link<Collider> _collider;
};

// Its water runs out with the last hit.
class PieceLayerWaterBottle : public PieceLayerThatAffectsWater<PieceLayerWaterBottleDef> {
public:
    using PieceLayerThatAffectsWater::TakeDamage;
    bool TakeDamage(int damage) override;
    WaterRaiseType HowAffectsWater() const override;

protected:
    std::string_view SoundOfDamage(int healthLeft) const override;
};

// A sponge that soaks itself full before it goes.
class PieceLayerWaterSpongeRenderer : public PieceLayerPartsRenderer {
public:
    void SetAffectWater(std::function<void()> affectWater) { _affectWater = std::move(affectWater); }
    void Hit(int currentHealth, float size) override;
    void OnDeathAnimationFinished() override;

    METHODS(AffectWater, OnDeathAnimationFinished)

private:
    void AffectWater() { _affectWater(); }

    std::function<void()> _affectWater;
};

class PieceLayerWaterSponge : public PieceLayerThatAffectsWater<PieceLayerWaterSpongeDef> {
public:
    WaterRaiseType HowAffectsWater() const override;

protected:
    void OnEnableLayer() override;
    std::string_view SoundOfDamage(int healthLeft) const override;
};
