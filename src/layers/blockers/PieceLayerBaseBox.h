#pragma once
#include "engine/physics/colliders/Collider.h"
#include "layers/blockers/BlockerDefs.h"
#include "layers/framework/PieceLayerBlocker.h"
#include "layers/framework/looks/PieceLayerPartsRenderer.h"
#include "level/pieces/properties/PiecePropertyCollider.h"
#include "level/pieces/properties/PiecePropertyKinematic.h"
#include "level/pieces/properties/PiecePropertyRenderer.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

// A box that stands where the level put it until it breaks: a whole one, or half of one.
template <std::derived_from<PieceLayerBaseBoxDef> T>
class PieceLayerBaseBox : public PieceLayerBlocker<T> {
public:
    PieceLayerPartsRenderer& PartsRenderer() const {
        return static_cast<PieceLayerPartsRenderer&>(*this->_pieceLayerRenderer);
    }

    using PieceLayerBlocker<T>::TakeDamage;
    bool TakeDamage(int damage) override {
        if (!PieceLayerBlocker<T>::TakeDamage(damage)) return false;
        const int health = this->PieceLayerDef()->Health();
        PartsRenderer().Hit(health, this->PieceLayerDef()->Size());
        SoundsSystem::Play(SoundIds::BoxTakeDamage(health));
        return true;
    }

    FIELDS_OF(PieceLayer, _boxCollider, _fullBoxRenderer, _halfBoxRenderer, _halfBoxCollider)

protected:
    void OnEnableLayer() override {
        T& definition = *this->PieceLayerDef();
        const bool half = definition.Half();
        this->_pieceLayerRenderer = half ? _halfBoxRenderer : _fullBoxRenderer;
        _fullBoxRenderer->Owner().SetActive(!half);
        _boxCollider->Owner().SetActive(!half);
        if (_halfBoxRenderer) _halfBoxRenderer->Owner().SetActive(half);
        if (_halfBoxCollider) _halfBoxCollider->Owner().SetActive(half);

        this->template StackProperty<PiecePropertyRenderer>(PartsRenderer(), *this->_pieceRenderer);
        this->template StackProperty<PiecePropertyCollider>(half ? *_halfBoxCollider : *_boxCollider,
                                                            *this->_piecePhysics);
        this->template StackProperty<PiecePropertyKinematic>(*this->_piecePhysics);
        PieceLayerBlocker<T>::OnEnableLayer();
        PartsRenderer().Init(definition.Health(), [this] { this->DisableLayer(); });
        definition.SetHealth(std::min(definition.Health(), PartsRenderer().HealthPiecesCount()));
    }
    void OnInitForUi(UIType type) override {
        PieceLayerBlocker<T>::OnInitForUi(type);
        PartsRenderer().Init(this->PieceLayerDef()->Health(), {});
    }

private:
    Link<Collider> _boxCollider;
    Link<PieceLayerPartsRenderer> _fullBoxRenderer, _halfBoxRenderer;
    Link<Collider> _halfBoxCollider;
};

class PieceLayerBox : public PieceLayerBaseBox<PieceLayerBoxDef> {};
class PieceLayerPaperBox : public PieceLayerBaseBox<PieceLayerPaperBoxDef> {};
class PieceLayerFan : public PieceLayerBaseBox<PieceLayerFanDef> {};

class PieceLayerBoxRenderer : public PieceLayerPartsRenderer {};
