#pragma once
#include "layers/eaters/PieceLayerBallEaterBase.h"
#include "layers/eaters/kinds/PigRenderer.h"

// A pig that is fed with the balls it asks for.
class PieceLayerPig : public PieceLayerBallEaterBase<PieceLayerPigDef> {
public:
    ::PigRenderer& PigRenderer() const { return static_cast<::PigRenderer&>(BallEaterRenderer()); }

    FIELDS_OF(PieceLayerBallEaterBase)

protected:
    void OnCollision(const Contact& contact) override { HitPiggy(contact); }

private:
    void HitPiggy(const Contact& contact);  // it flinches when something lands on it
};
