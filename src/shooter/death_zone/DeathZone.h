#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

class Piece;
class TriggerCollidersActions;

// An area where no piece may come to rest: one that stays too long ends it.
class DeathZone : public Component {
public:
    enum class DeathZoneState { Good, Warning, Danger, Dead };

    void Init(const Vec3& levelPosition);  // puts the lines at their height above the level
    void SetState(DeathZoneState state);
    DeathZoneState State() const { return _deathZoneState; }
    void ShowTutorial(bool active);  // the warning line alone

    std::function<void(Piece&)> OnPieceDeathZone;  // the one that stayed too long

    FIELDS(_warningLineRenderer, _deathTime, _dangerLineRenderer, _deadZone, _dangerZone, _warningZone,
           _offsetVisualPosY)

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void OnStay(Collider& other);
    void OnLeave(Collider& other);

    Link<SceneObject> _warningLineRenderer, _dangerLineRenderer;
    float _deathTime = 2;
    Link<TriggerCollidersActions> _deadZone, _dangerZone, _warningZone;  // only the first one counts so far
    float _offsetVisualPosY = 10;

    float _currentDeathTime = 0;  // that is left for all pieces together
    DeathZoneState _deathZoneState = DeathZoneState::Good;
};
