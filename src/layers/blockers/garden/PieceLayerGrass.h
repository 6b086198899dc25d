#pragma once
#include "engine/physics/colliders/Collider.h"
#include "layers/blockers/BlockerDefs.h"
#include "layers/blockers/garden/PieceLayerGrassRenderer.h"
#include "pieces/layers/PieceLayerBlocker.h"

// Grass that covers the board. Neighbours grow together, and close up again when one of them is gone.
class PieceLayerGrass : public PieceLayerBlocker<PieceLayerGrassDef> {
public:
    ::PieceLayerGrassRenderer& PieceLayerGrassRenderer() const;
    bool IsAlive() const { return PieceLayerDef()->Health() > 0; }

    void UpdateVisuals();  // with the next frame, when all its neighbours are there
    void Die(bool gonnaFlyToHUD);

    using PieceLayerBlocker::TakeDamage;
    bool TakeDamage(int damage) override;
    void ResetFromUi() override;

    FIELDS_OF(PieceLayer, _collider)

protected:
    void OnEnable() override;
    void OnEnableLayer() override;
    void OnDisableLayer() override;
    void OnInitForUi(UIType type) override;

private:
    Routine InitializeAfterFrame();
    void InitializeAccordingToNeighbours();
    PieceLayerGrass* FindNeighbour(const Vec3& direction) const;
    void OnDeathAnimationStart();
    void OnDeathAnimationEnd();

    Link<Collider> _collider;
    std::vector<Ref<PieceLayerGrass>> _colleagues;  // that lived when it took its form
};
