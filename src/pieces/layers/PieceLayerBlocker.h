/*
 * Gives a layer health that triggers wear down. Each registered trigger ends in the virtual
 * TakeDamage(int), so a subclass that overrides it sees those hits too. Health lives in the
 * definition, not in the layer. At zero the layer only becomes Acting, which reserves its piece;
 * disabling it is left to the subclass.
 */
#pragma once
#include "pieces/layers/PieceLayer.h"
#include "pieces/layers/definitions/PieceLayerBlockerDef.h"
#include "pieces/properties/PiecePropertyKinds.h"

// An obstacle with health. Merges beside it, explosions, projectiles and some boosters wear it down.
template <std::derived_from<PieceLayerBlockerDef> T>
class PieceLayerBlocker : public PieceLayerOf<T> {
public:
    // Whether it took any: one without health feels nothing more.
    virtual bool TakeDamage(int damage) {
        T& definition = *this->PieceLayerDef();
        if (definition.Health() <= 0) return false;
        // May go below zero: health 2 with damage 3 leaves -1, starts the destruction and answers
        // true, and the next hit answers false above.
        definition.SetHealth(definition.Health() - damage);
        if (definition.Health() <= 0) this->SetActing("Destroying");
        return true;
    }
    // A trigger without arguments counts as one point of damage.
    void TakeDamage(PieceLayerTrigger::Arguments arguments) { TakeDamage(arguments.empty() ? 1 : arguments[0]); }

protected:
    void RegisterTriggers() override {
        for (const TriggerTypes type : {TriggerTypes::MergeNearby, TriggerTypes::Active, TriggerTypes::Explosion,
                                        TriggerTypes::BoosterHammer, TriggerTypes::BoosterLineBlast})
            this->RegisterTrigger(type, [this](PieceLayerTrigger::Arguments arguments) { TakeDamage(arguments); });
    }
    // A subclass with its own OnEnableLayer has to call this one, or the size isn't applied.
    void OnEnableLayer() override {
        this->template StackProperty<PiecePropertyScale>(this->PieceLayerDef()->Size(), *this->_pieceTransform);
    }
    void OnInitForUi(UIType) override {
        // Overwrites the definition itself, so the former health and size are gone from it.
        this->PieceLayerDef()->SetHealth(1);
        this->PieceLayerDef()->SetSize(1);
    }
};
