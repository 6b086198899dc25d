#pragma once
#include "level/pieces/looks/PieceRenderer.h"
#include "level/pieces/properties/PieceProperties.h"

// The colour of the sparks and the trail of a piece.
class PiecePropertyParticlesColor : public PieceProperty {
public:
    PiecePropertyParticlesColor(const Color& particlesColor, PieceRenderer& pieceRenderer)
        : _particlesColor(particlesColor), _pieceRenderer(&pieceRenderer) {}

protected:
    void OnApplyProperty() override {
        _prevParticlesColor = _pieceRenderer->GetParticlesColor();
        _pieceRenderer->SetParticlesColor(_particlesColor);
    }
    void OnUnapplyProperty() override { _pieceRenderer->SetParticlesColor(_prevParticlesColor); }

private:
    Color _particlesColor;
    PieceRenderer* _pieceRenderer;
    Color _prevParticlesColor;
};
