/*
 * Forwards calls about a piece to protected hooks that do nothing unless a behaviour overrides
 * them, so each behaviour writes only the hooks it needs. The three pointers are null until Init
 * and are not owned, so the parts must outlive their use here.
 */
#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

class PieceLogic;
class PiecePhysics;
class PieceRenderer;

// Something more that a piece does by itself: leave a trail, keep upright, let the phone buzz when it lands.
class PieceBehavior : public Component {
public:
    void Init(PieceLogic& logic, PieceRenderer& renderer, PiecePhysics& physics);
    void PieceStateChanged() { OnPieceStateChanged(); }
    void UpdateBehavior() { OnUpdate(); }
    void Collision(const Contact& contact) { OnCollision(contact); }
    // The default OnRemove never calls the callback; only an override can.
    void RemoveBehavior(const std::function<void(PieceBehavior&)>& callback) { OnRemove(callback); }
    bool IsActive() const { return _isActive; }

    virtual bool OnPersistanceBevahior() { return false; }

protected:
    virtual void OnInit() {}
    virtual void OnPieceStateChanged() {}
    virtual void OnUpdate() {}
    virtual void OnCollision(const Contact& contact) {}
    virtual void OnRemove(const std::function<void(PieceBehavior&)>& callback) {}

    // An override must call this one or set the flag itself, or IsActive goes stale.
    void OnEnable() override { _isActive = true; }
    void OnDisable() override { _isActive = false; }

    PieceLogic* _pieceLogic = nullptr;
    PieceRenderer* _pieceRenderer = nullptr;
    PiecePhysics* _piecePhysics = nullptr;
    bool _isActive = false;
};
