#pragma once
#include "layers/blockers/BlockerDefs.h"
#include "pieces/layers/PieceLayerBreakable.h"

// How the jar breaks, with the butterfly that flies out of it.
class PieceLayerButterflyRenderer : public PieceLayerPartsRenderer {
public:
    void ShowJar(bool isThere);

    FIELDS_OF(PieceLayerPartsRenderer, jar)

private:
    Link<Drawable> jar;  // its glass, in front of the butterfly
};

// A butterfly in a jar that lies among the balls.
class PieceLayerButterfly : public PieceLayerBreakable<PieceLayerButterflyDef> {
public:
    ::PieceLayerButterflyRenderer& PieceLayerButterflyRenderer() const;

    FIELDS_OF(PieceLayer, _collider)

protected:
    void OnInitForUi(UIType type) override;  // the butterfly alone
    void OnEnableLayer() override;
    void OnDisableLayer() override;
    std::string_view SoundOfDamage(int healthLeft) const override;

private:
    Link<Collider> _collider;
};
