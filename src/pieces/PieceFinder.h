#pragma once
#include <array>
#include <functional>

#include "core/util/pools/ListPool.h"
#include "pieces/Piece.h"

class PieceCreator;
class PieceSystemAction;

// A result of a question: good until the next frame; pieces that go meanwhile read as none.
using PieceList = std::vector<Ref<Piece>>;
using PieceCondition = std::function<bool(const Piece&)>;

// Answers which pieces of the board are like this or lie there, in the order in which they were made.
class PieceFinder {
public:
    PieceFinder(const std::vector<Piece*>& pieces, PieceCreator& pieceCreator);

    Piece* GetPieceById(int id) const;
    Piece* GetPieceByName(std::string_view name) const;
    Piece* GetPieceByCollider(const Collider& collider) const;
    Piece* FindFirst(const PieceCondition& condition) const;
    void FindAll(const PieceCondition& condition, PieceList& found) const;

    const PieceList& GetPiecesByCondition(const PieceCondition& condition);
    const PieceList& GetPowerups();
    const PieceList& GetPiecesWithLayer(PieceLayerTypes kind);
    const PieceList& GetMergeablePieces();
    const PieceList& GetPiecesOverlapSphere(const Vec3& center, float radius, const PieceCondition& condition = {});
    const PieceList& GetPiecesOverlapCapsule(const Vec3& start, const Vec3& end, float radius,
                                             const PieceCondition& condition = {});

    bool AreAllPiecesReadyToCompleteLevel() const;
    bool AreAllPiecesSleeping() const;
    int GetAmountOfPiecesSleeping() const;

    // Actions that must end before the level may.
    void AddSpecialSystem(PieceSystemAction& action);
    void RemoveSpecialSystem(PieceSystemAction& action);

    template <class T>
    void GetPiecesBehaviors(std::vector<T*>& found) const {
        for (Piece* piece : _pieces)
            if (T* behavior = piece->PieceBehaviors().GetPieceBehavior<T>()) found.push_back(behavior);
    }

    void RecycleLists() { _listPool.UpdateResultSizeAndClear(); }  // once a frame

private:
    const PieceList& PiecesOf(int count, const PieceCondition& condition);

    const std::vector<Piece*>& _pieces;
    std::vector<Ref<PieceSystemAction>> _specialPieces;
    PieceCreator& _pieceCreator;
    ListPool<Ref<Piece>> _listPool;
    std::array<Collider*, 100> overlapColliders{};
    std::uint32_t _layerMask;
};
