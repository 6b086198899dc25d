#pragma once
#include "engine/streams/Subscription.h"
#include "level/flow/systems/GamePlaySystem.h"
#include "pieces/PieceFinder.h"

class HudController;
class IBallEater;
class ObjectManager;
class OrbSystem;

// Offers every ball that the player makes to those who wait for its number. It knows the eaters that are there when it
// is made.
class PieceBallEaterSystem : public GamePlaySystem {
public:
    PieceBallEaterSystem(PiecesManager& piecesManager, ObjectManager& objectManager, OrbSystem& orbSystem,
                         HudController& hudController);

    void OnBoardTranstionStart() override { _paused = true; }
    void OnBoardTranstionEnd() override;

protected:
    void OnDestroy() override { _pieceCreated.End(); }

private:
    struct BallEaterEntry {
        IBallEater* BallEater;
        Ref<Component> component;  // the same
        Ref<class Piece> Piece;    // none of a thing of the level
        bool IsThere() const;
        bool IsInRoomOf(const class Piece& ball) const;
    };
    void AddEntry(Component* component, class Piece* piece);

    void CheckBallEaters(Piece& ball);
    void CheckValidatedPiece(Piece& ball);
    bool EatBall(const BallEaterEntry& entry, Piece& ball);
    void CheckLives(const BallEaterEntry& entry);
    void DestroyBallEater(const BallEaterEntry& entry);

    OrbSystem& _orbSystem;
    HudController& _hudController;
    std::vector<BallEaterEntry> _entries;
    PieceList _piecesCreatedDuringPause;
    bool _paused = false;
    Subscription _pieceCreated;
};
