#pragma once
#include "engine/scene/SceneObject.h"
#include "level/pieces/properties/PieceProperties.h"

// How large a piece is, whatever its number.
class PiecePropertyScale : public PieceProperty {
public:
    PiecePropertyScale(float scale, SceneObject& pieceTransform) : PiecePropertyScale(Vec3(scale), pieceTransform) {}
    PiecePropertyScale(const Vec3& scale, SceneObject& pieceTransform)
        : _pieceTransform(pieceTransform), _desiredScale(scale), _prevScale(pieceTransform.LocalScale()) {}

protected:
    void OnApplyProperty() override { _pieceTransform->SetLocalScale(_desiredScale); }
    void OnUnapplyProperty() override {
        if (_pieceTransform) _pieceTransform->SetLocalScale(_prevScale);
    }

private:
    Link<SceneObject> _pieceTransform;
    Vec3 _desiredScale, _prevScale;
};
