/*
 * Gives loose breakable pieces their look, collider, mass and angular drag when their layer is
 * enabled, and takes the parts of the look down when it is disabled. Damage is left to the
 * breakable base. The two concrete classes differ only in the definition type they are built on.
 */
#pragma once
#include "layers/blockers/BlockerDefs.h"
#include "pieces/layers/PieceLayerBreakable.h"
#include "presentation/audio/SoundIds.h"

// Wood that lies about loose: it falls, rolls and is pushed with the balls until it breaks.
template <std::derived_from<PieceLayerBlockerDef> T>
class PieceLayerBarrelBase : public PieceLayerBreakable<T> {
public:
    FIELDS_OF(PieceLayer, _physicMass, _collider, _angularDrag)

protected:
    // The same sound whatever health is left, so the parameter goes unused.
    std::string_view SoundOfDamage(int) const override { return SoundIds::KegExplode; }

    void OnEnableLayer() override {
        this->TakeLookAndCollider(*this->_pieceLayerRenderer, *_collider);
        this->template StackProperty<PiecePropertyPhysicMass>(*this->_piecePhysics, _physicMass);
        this->template StackProperty<PiecePropertyPhysicAngularDrag>(*this->_piecePhysics, _angularDrag);
        this->InitParts();
    }
    void OnDisableLayer() override { this->PartsRenderer().DeInit(); }

private:
    float _physicMass = 1;
    Link<Collider> _collider;
    float _angularDrag = 0;
};

class PieceLayerBarrel : public PieceLayerBarrelBase<PieceLayerBarrelDef> {};
class PieceLayerTrunk : public PieceLayerBarrelBase<PieceLayerTrunkDef> {};
