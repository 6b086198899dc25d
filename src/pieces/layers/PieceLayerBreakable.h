#pragma once
#include "engine/physics/colliders/Collider.h"
#include "pieces/layers/PieceLayerBlocker.h"
#include "pieces/layers/looks/PieceLayerPartsRenderer.h"
#include "presentation/audio/SoundsSystem.h"

// An obstacle with a body of its own, of which each hit breaks off a part with a sound, and the last one the rest.
//
// A kind takes its place in OnEnableLayer: TakeLookAndCollider, the properties that it needs beside them, then
// InitParts.
template <std::derived_from<PieceLayerBlockerDef> T>
class PieceLayerBreakable : public PieceLayerBlocker<T> {
public:
    PieceLayerPartsRenderer& PartsRenderer() const {
        return static_cast<PieceLayerPartsRenderer&>(*this->_pieceLayerRenderer);
    }

    using PieceLayerBlocker<T>::TakeDamage;
    bool TakeDamage(int damage) override {
        if (!PieceLayerBlocker<T>::TakeDamage(damage)) return false;
        const int health = this->PieceLayerDef()->Health();
        PartsRenderer().Hit(health, this->PieceLayerDef()->Size());
        SoundsSystem::Play(SoundOfDamage(health));
        return true;
    }

protected:
    virtual std::string_view SoundOfDamage(int healthLeft) const = 0;

    // Its size, and as many hits as it has parts to lose.
    void InitParts() {
        T& definition = *this->PieceLayerDef();
        PieceLayerBlocker<T>::OnEnableLayer();
        PartsRenderer().Init(definition.Health(), [this] { this->DisableLayer(); });
        definition.SetHealth(std::min(definition.Health(), PartsRenderer().HealthPiecesCount()));
    }
    void OnInitForUi(UIType type) override {
        PieceLayerBlocker<T>::OnInitForUi(type);
        PartsRenderer().Init(this->PieceLayerDef()->Health(), {});
    }
};
