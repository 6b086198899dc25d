#pragma once
#include "engine/scene/SceneObject.h"

class PiecesManager;

// The balls left on a won board jump for joy. Only their looks do: the board stays as it is.
class BoardCheer : public Component {
public:
    FIELDS(_duration, _jumpTime, _jumpHeight)

protected:
    void OnEnable() override;
    void LateUpdate() override;
    void OnDisable() override;

private:
    void ThrowConfetti(const Vec3& camera) const;
    template <class HeightOf>
    void Lift(HeightOf heightOf) const;

    float _duration = 1.8f, _jumpTime = 0.45f, _jumpHeight = 0.55f;
    Ref<PiecesManager> _piecesManager;
    double _startTime = 0;
};
