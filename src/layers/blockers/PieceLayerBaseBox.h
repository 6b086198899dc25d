/*
 * Sets up a box as whole or half from its definition. One template serves all box kinds, and the
 * classes below it only choose the definition type. Enabling shows one variant, hides the other,
 * and then passes the visible one on as the look and collider of the piece.
 */
#pragma once
#include "layers/blockers/BlockerDefs.h"
#include "pieces/layers/PieceLayerBreakable.h"
#include "presentation/audio/SoundIds.h"

// A box that stands where the level put it until it breaks: a whole one, or half of one.
template <std::derived_from<PieceLayerBaseBoxDef> T>
class PieceLayerBaseBox : public PieceLayerBreakable<T> {
public:
    FIELDS_OF(PieceLayer, _boxCollider, _fullBoxRenderer, _halfBoxRenderer, _halfBoxCollider)

protected:
    std::string_view SoundOfDamage(int healthLeft) const override { return SoundIds::BoxTakeDamage(healthLeft); }

    void OnEnableLayer() override {
        const bool half = this->PieceLayerDef()->Half();
        _fullBoxRenderer->Owner().SetActive(!half);
        _boxCollider->Owner().SetActive(!half);
        // The half parts are optional, so a box without them can still be used whole. A definition
        // that asks for half needs both, as they are dereferenced below.
        if (_halfBoxRenderer) _halfBoxRenderer->Owner().SetActive(half);
        if (_halfBoxCollider) _halfBoxCollider->Owner().SetActive(half);

        this->TakeLookAndCollider(half ? *_halfBoxRenderer : *_fullBoxRenderer,
                                  half ? *_halfBoxCollider : *_boxCollider);
        // Kinematic, so that balls pushing against the box do not move it.
        this->template StackProperty<PiecePropertyKinematic>(*this->_piecePhysics);
        // Comes after the look is chosen, so that the parts are those of the visible variant.
        this->InitParts();
    }

private:
    Link<Collider> _boxCollider;
    Link<PieceLayerPartsRenderer> _fullBoxRenderer, _halfBoxRenderer;
    Link<Collider> _halfBoxCollider;
};

class PieceLayerBox : public PieceLayerBaseBox<PieceLayerBoxDef> {};
class PieceLayerPaperBox : public PieceLayerBaseBox<PieceLayerPaperBoxDef> {};
class PieceLayerFan : public PieceLayerBaseBox<PieceLayerFanDef> {};

// Adds nothing to its base, but gives boxes a component type of their own to register.
class PieceLayerBoxRenderer : public PieceLayerPartsRenderer {};
