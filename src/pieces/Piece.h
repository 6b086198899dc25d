#pragma once
#include <functional>
#include <optional>

#include "engine/tasks/Routine.h"
#include "pieces/PieceBehaviors.h"
#include "pieces/PieceLogic.h"
#include "pieces/layers/PieceLayers.h"

class PiecesSkinData;
class StickyBoardWallContactVisualLayerController;
class WaterVFXForPieceController;

// Where in the interface a piece is shown: as the icon of a goal, or flying from the board.
enum class UIType { Goal, Gameplay };

// A ball or any other thing on the board, in the launcher, or on its way to a goal. It holds its body, its looks, its
// layers and what it may do together. Pieces are used again: hold one by Ref, which reads as none once it left the
// game.
class Piece : public Component {
public:
    void Init(PieceDefinition definition, const PiecesSkinData& skinData, std::function<void(Piece&)> onReadyToAct,
              float scaleFactor);
    void Reset();

    // --- its parts
    bool IsValid() const { return _valid; }
    const ::PieceDefinition& PieceDefinition() const { return _pieceDefinition; }
    ::PieceLogic& PieceLogic() const { return *_pieceLogic; }
    ::PiecePhysics& PiecePhysics() const { return *_piecePhysics; }
    ::PieceRenderer& PieceRenderer() const { return *_pieceRenderer; }
    ::PieceLayers& PieceLayers() const { return *_pieceLayers; }
    ::PieceBehaviors& PieceBehaviors() const { return *_pieceBehaviors; }
    PieceLayer* ActiveLayer() const { return _pieceLayers->ActiveLayer(); }
    bool HasActiveLayer() const { return _pieceLayers->HasActiveLayer(); }
    const ::PieceValue& Value() const { return _pieceDefinition.PieceValue(); }

    // --- what it is
    bool IsDisabled() const { return _pieceLayers->IsDisabled(); }  // nothing is left of it
    bool IsUI() const { return _pieceLogic && _pieceLogic->CurrentState() == ::PieceLogic::States::UI; }
    bool IsBall() const;
    bool IsPowerUp() const;

    // --- size and place
    Vec3 PieceScale() const { return Owner().LocalScale(); }
    void SetPieceScale(const Vec3& scale) { Owner().SetLocalScale(scale); }
    const Vec3& InitialScale() const { return _initialScale; }
    float ScaleFactor() const { return _scaleFactor; }
    void MoveTo(const Vec3& position);  // for the launcher, within its width
    Routine DoBallsScaleTransition(float duration, float newFactor);
    bool HavePieceAbove() const;

    // --- what is done with it
    void InShooter();
    void InitForUi(UIType type);
    void ResetFromUi();
    void ReserveAndLockPhysics(const std::string& reason);
    void UnReserveAndUnlockPhysics(const std::string& reason);
    void Shoot(const Vec3& startVelocity);
    void Explode(float force, const Vec3& center, float radius);
    void Disappear();
    bool ReceiveTrigger(TriggerTypes type, PieceLayerTrigger::Arguments arguments = {});
    void ReadyToAct();
    void SetLayerOfAll(int layer);  // of the piece and all its parts
    void EnterLoadingState();
    void ExitLoadingState();
    void PrepareForPreviewInSpawner(bool randomStartRotation);
    void PrepareForSpawnFromSpawner(float angularDrag, const Vec3& startVelocity);

    Subject<> PieceHighlighted;  // a booster's finger is over it
    void ActivateUnderBoosterFinger() { PieceHighlighted.Emit(); }
    void ActivateHighlight(Material* material);
    void DeactivateHighlight();

    Vec3 GetCenterForChainToConnect() const;
    RigidBody* PrepareForChainToConnect() const;
    void LockToStickyWall(float drag, float angularDrag, float massToAdd,
                          StickyBoardWallContactVisualLayerController* contactVisual);
    void UnLockFromStickyWall(float drag, float angularDrag, float massToAdd);
    bool IsInWater() const;
    void SetInWater(float drag, float angularDrag, WaterVFXForPieceController* effect);
    void SetOutOfWater();

    FIELDS(_piecePhysics, _pieceRenderer, _pieceLayers, _pieceBehaviors)

protected:
    void Update() override;

private:
    void OnCollision(const Contact& contact);
    void CollisionStay(const Contact& contact);
    void CollisionExit(const Contact& contact);

    Link<::PiecePhysics> _piecePhysics;
    Link<::PieceRenderer> _pieceRenderer;
    Link<::PieceLayers> _pieceLayers;
    Link<::PieceBehaviors> _pieceBehaviors;

    ::PieceDefinition _pieceDefinition;
    mutable std::optional<::PieceLogic> _pieceLogic;  // made anew for every use
    bool _valid = false;
    float _clampXPosition = 3.5f, _scaleFactor = 1;
    float _loudImpact = 0;  // the square of the speed from which it is heard
    Vec3 _initialScale{1};
    std::function<void(Piece&)> _onReadyToAct;
};
