#pragma once
#include "engine/physics/colliders/Collider.h"
#include "layers/framework/PieceLayerBlocker.h"
#include "level/pieces/PieceLogic.h"
#include "level/pieces/looks/PieceRenderer.h"
#include "level/pieces/properties/PiecePropertyCollider.h"
#include "level/pieces/properties/PiecePropertyRenderer.h"

// Something that holds a ball, which is seen inside, and sets it free when it breaks.
template <std::derived_from<PieceLayerBlockerDef> T>
class PieceLayerContainsPieceInside : public PieceLayerBlocker<T> {
public:
    using PieceLayerBlocker<T>::TakeDamage;
    bool TakeDamage(int damage) override {
        T& definition = *this->PieceLayerDef();
        if (definition.Health() <= 0) return false;
        definition.SetHealth(definition.Health() - damage);
        if (definition.Health() == 0) this->DisableLayer();
        return true;
    }

    FIELDS_OF(PieceLayer, _collider, _scaleOfPieceInside)

protected:
    void OnEnableLayer() override {
        _hasContentInside = this->_pieceRenderer->PieceLayerRenderer() != nullptr;
        this->template StackProperty<PiecePropertyRenderer>(*this->_pieceLayerRenderer, *this->_pieceRenderer);
        this->template StackProperty<PiecePropertyCollider>(*_collider, *this->_piecePhysics);
    }
    void OnDisableLayer() override {
        if (_hasContentInside) this->SetIdle();
    }

    Link<Collider> _collider;
    float _scaleOfPieceInside = 0.75f;
    bool _hasContentInside = false;
};
