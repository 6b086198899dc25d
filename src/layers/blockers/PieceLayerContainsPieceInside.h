#pragma once
#include "engine/physics/colliders/Collider.h"
#include "pieces/PieceLogic.h"
#include "pieces/layers/PieceLayerBlocker.h"
#include "pieces/looks/PieceRenderer.h"
#include "pieces/properties/PiecePropertyKinds.h"
#include "presentation/audio/SoundsSystem.h"

// Something that holds a ball, which is seen inside, and sets it free when it breaks.
template <std::derived_from<PieceLayerBlockerDef> T, std::derived_from<PieceLayerRenderer> Look>
class PieceLayerContainsPieceInside : public PieceLayerBlocker<T> {
public:
    using PieceLayerBlocker<T>::TakeDamage;
    bool TakeDamage(int damage) override {
        T& definition = *this->PieceLayerDef();
        if (definition.Health() <= 0) return false;
        definition.SetHealth(definition.Health() - damage);
        if (definition.Health() == 0) this->DisableLayer();
        SoundsSystem::Play(SoundOfDamage(definition.Health()));
        Renderer().Hit(definition.Health(), definition.Size());
        return true;
    }

    FIELDS_OF(PieceLayer, _collider, _scaleOfPieceInside)

protected:
    virtual std::string_view SoundOfDamage(int healthLeft) const = 0;

    void OnEnableLayer() override {
        T& definition = *this->PieceLayerDef();
        PieceLayerRenderer* content = this->_pieceRenderer->PieceLayerRenderer();
        this->TakeLookAndCollider(*this->_pieceLayerRenderer, *_collider);
        if (const int most = Renderer().HealthPiecesCount()) definition.SetHealth(std::min(definition.Health(), most));
        Renderer().InitWithContent(content, _scaleOfPieceInside, definition.Health(), *this->_pieceLogic);
    }
    void OnDisableLayer() override { Renderer().DeInitContent(); }
    void OnInitForUi(UIType type) override {
        PieceLayerBlocker<T>::OnInitForUi(type);
        Renderer().Owner().SetLocalPosition(Vec3(0));
    }

private:
    Look& Renderer() const { return static_cast<Look&>(*this->_pieceLayerRenderer); }

    Link<Collider> _collider;
    float _scaleOfPieceInside = 0.75f;
};
