/*
 * Gives a blocker layer the life of a bomb: it takes hits, reports itself ready when its health is
 * gone, and blows up when the explosive system's action calls Explode. The blast waits for the
 * renderer's animation, whose callback disables the layer and then tells the caller. Radii and
 * push come from the game settings, the shake from fields of the component.
 */
#pragma once
#include "core/services/ServiceLocator.h"
#include "layers/blockers/BlockerDefs.h"
#include "layers/blockers/explosive/IExplosiveBlocker.h"
#include "layers/blockers/explosive/PieceLayerBombRenderer.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/PieceParametersData.h"
#include "pieces/layers/PieceLayerBlocker.h"
#include "presentation/audio/SoundsSystem.h"

// An obstacle that takes some hits, and then blows up with all that stands near.
template <std::derived_from<PieceLayerBlockerDef> T>
class PieceLayerExplosiveBlocker : public PieceLayerBlocker<T>, public IExplosiveBlocker {
public:
    ::PieceLayerBombRenderer& PieceLayerBombRenderer() const {
        // The cast isn't checked at run time, so the layer must have been given a bomb renderer.
        return static_cast<::PieceLayerBombRenderer&>(*this->_pieceLayerRenderer);
    }

    using PieceLayerBlocker<T>::TakeDamage;
    bool TakeDamage(int damage) override {
        // When the base refuses the hit, look, state and sound stay as they are.
        if (!PieceLayerBlocker<T>::TakeDamage(damage)) return false;
        const int health = this->PieceLayerDef()->Health();
        PieceLayerBombRenderer().Hit(health);
        // No blast from within the hit: the layer is only marked here, and ExplosiveBlockerSystem
        // later starts an action for it. Bombs lit by other bombs take the same way.
        if (health == 0) this->SetReadyToAct("Explode");
        SoundsSystem::Play(SoundOfDamage(health));
        return true;
    }

    float PhysicActionRadius() const override { return _physicActionRadius; }
    float DamageActionRadius() const override { return _damageActionRadius; }
    float ShockWaveForce() const override { return _shockWaveForce; }
    float ShakeIntensity() const override { return shakeIntensity; }
    float ShakeDuration() const override { return shakeDuration; }
    void Explode(std::function<void()> onExplode) override {
        this->SetActing("Explosion");
        PieceLayerBombRenderer().Explode(
            [this, onExplode = std::move(onExplode)] {
                // The layer goes first, so the blast dealt out in onExplode no longer meets it as
                // an enabled one.
                this->DisableLayer();
                onExplode();
            },
            this->_pieceTransform->LocalScale().x);
    }

    FIELDS_OF(PieceLayer, _collider, shakeIntensity, shakeDuration)

protected:
    virtual std::string_view SoundOfDamage(int healthLeft) const = 0;

    void OnEnableLayer() override {
        this->TakeLookAndCollider(*this->_pieceLayerRenderer, *_collider);
        // Shows the health the definition holds now, and drops a callback left from an earlier
        // use.
        PieceLayerBombRenderer().Init(this->PieceLayerDef()->Health());
        const PieceParametersData& tuning =
            ServiceLocator::GetService<GameSettings>()->GameData().PieceParametersData();
        // Copied with each enabling, so the getters give 0 before the first one, and a later
        // change of the settings counts from the next one.
        _physicActionRadius = tuning._bombPhysicRadius;
        _damageActionRadius = tuning._bombDamageRadius;
        _shockWaveForce = tuning._bombPhysicPushForce;
        PieceLayerBlocker<T>::OnEnableLayer();
    }
    void OnInitForUi(UIType type) override {
        PieceLayerBlocker<T>::OnInitForUi(type);
        // Health 1 hides all the loose parts, whatever the real health is.
        PieceLayerBombRenderer().ShowHealthPieces(1);
    }

private:
    Link<Collider> _collider;
    float shakeIntensity = 2, shakeDuration = 0.6f;
    float _physicActionRadius = 0, _damageActionRadius = 0, _shockWaveForce = 0;
};

// It rolls among the balls.
class PieceLayerBomb : public PieceLayerExplosiveBlocker<PieceLayerBombDef> {
protected:
    std::string_view SoundOfDamage(int healthLeft) const override;
};

// It stays where the level put it.
class PieceLayerTNT : public PieceLayerExplosiveBlocker<PieceLayerTNTDef> {
protected:
    std::string_view SoundOfDamage(int healthLeft) const override;
    void OnEnableLayer() override;
};
