#pragma once
#include "core/services/ServiceLocator.h"
#include "layers/blockers/cannons/CannonDefs.h"
#include "layers/blockers/cannons/CannonProjectile.h"
#include "layers/blockers/cannons/ICannon.h"
#include "layers/blockers/cannons/PieceLayerCannonRenderer.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/PieceParametersData.h"
#include "pieces/layers/PieceLayerBlocker.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

class TurnBasedRotator;

// An obstacle that answers each hit with a shot along its barrel; after the last one it is gone.
template <std::derived_from<PieceLayerBlockerDef> T>
class PieceLayerCannonBase : public PieceLayerBlocker<T>, public ICannon {
public:
    ::PieceLayerCannonRenderer& PieceLayerCannonRenderer() const {
        return static_cast<::PieceLayerCannonRenderer&>(*this->_pieceLayerRenderer);
    }

    // A hit that comes while it fires is lost.
    using PieceLayerBlocker<T>::TakeDamage;
    bool TakeDamage(int damage) override {
        T& definition = *this->PieceLayerDef();
        if (definition.Health() <= 0 || !_readyToShoot) return false;
        definition.SetHealth(definition.Health() - damage);
        _readyToShoot = false;
        this->SetReadyToAct("ReadyToShoot");
        return true;
    }

    void Shoot(PiecesManager& piecesManager) override {
        _piecesManager = &piecesManager;
        PieceLayerCannonRenderer().Shoot(this->PieceLayerDef()->Health() + 1);
        this->SetActing("shooting");
        SoundsSystem::Play(SoundIds::CannonShoot);
    }
    bool IsReadyToAct() const override { return PieceLayer::IsReadyToAct(); }

    FIELDS_OF(PieceLayer, _cannonMeshTransform, _projectileTemplate, _boxCollider)

protected:
    void OnEnableLayer() override {
        PieceLayerBlocker<T>::OnEnableLayer();
        this->TakeLookAndCollider(*this->_pieceLayerRenderer, *_boxCollider);
        _readyToShoot = true;
        _piecesManager = nullptr;
        PieceLayerCannonRenderer().Init(
            this->PieceLayerDef()->Health(), [this] { this->DisableLayer(); }, [this] { OnShoot(); },
            [this] { OnShootFinished(); });
        const GameData& tuning = ServiceLocator::GetService<GameSettings>()->GameData();
        _projectileSpeed = tuning.PieceParametersData()._cannonProyectileSpeed;
    }

    void TurnBarrel(float degrees) { _cannonMeshTransform->SetLocalRotation(Euler(0, 0, degrees)); }

    Link<SceneObject> _cannonMeshTransform;  // the barrel; it fires upwards as seen from there

private:
    void OnShoot() {
        CannonProjectile& projectile = Instantiate(*_projectileTemplate);
        projectile.Owner().SetPlace(this->Position(), _cannonMeshTransform->Rotation());
        projectile.Init(*_piecesManager, _projectileSpeed, this->PieceLayerDef()->Size(), false);
    }
    // After its last shot it stays busy until it is gone: the level may be waiting for that.
    void OnShootFinished() {
        if (this->PieceLayerDef()->Health() > 0) this->SetIdle();
        _readyToShoot = true;
    }

    Link<CannonProjectile> _projectileTemplate;
    Link<Collider> _boxCollider;
    bool _readyToShoot = false;
    float _projectileSpeed = 0;
    PiecesManager* _piecesManager = nullptr;
};

// One that stands where the level put it, and may turn after every few shots of the player.
class PieceLayerCannon : public PieceLayerCannonBase<PieceLayerCannonDef> {
protected:
    void RegisterTriggers() override;
    void OnEnableLayer() override;
    void OnDisableLayer() override;

private:
    Ref<TurnBasedRotator> _turnBasedRotator;
};

// One that falls and rolls, and always fires the same way.
class PieceLayerPhysicsCannon : public PieceLayerCannonBase<PieceLayerPhysicsCannonDef> {
protected:
    void OnEnableLayer() override;
};
