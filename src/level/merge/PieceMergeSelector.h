#pragma once
#include <string_view>
#include <vector>

#include "core/util/pools/ListPool.h"
#include "engine/base/Math.h"
#include "pieces/PieceValue.h"

class Collider;
class Logger;
class Piece;
class PiecesManager;

// Finds the partner with which a piece merges best: an equal one in reach, rather one whose merge can go on into
// another.
class PieceMergeSelector {
public:
    static constexpr std::string_view MergeSelectorTag = "[MergeSelector]";

    struct Selection {
        Piece* partner = nullptr;  // none when nobody fits
        float score = 0;
    };

    explicit PieceMergeSelector(PiecesManager& piecesManager);

    // Notes who could merge, and where; once in a step, before the search.
    void LookAround();
    Selection SelectPieceToMerge(Piece& piece, float radius);

    static bool IsMergeable(const Piece& piece);
    static bool CanMerge(const PieceValue& value, int pieceId, const Piece& candidate);

private:
    using Candidates = std::vector<Piece*>;

    Selection SelectPieceToMerge(const Piece& piece, const PieceValue& wantedValue, float radius);  // to go on with
    const Candidates& GetCandidatesToMerge(const Piece& piece, const PieceValue& value, float radius);
    Selection SelectCandidateByValue(const Candidates& candidates, bool isLogged);
    bool BlockerBetween(const Piece& piece, const Piece& candidate, float radius) const;
    float GetMergeValue(Piece& piece);
    float GetChainValue(Piece& piece);

    PiecesManager& _pieceManager;
    Candidates _excludedPieces;  // looked at in this search
    Logger* _logger;
    ListPool<Piece*> _candidatesPool;
    std::uint32_t _layerMask;

    struct Mergeable {
        int tier;
        float height;
        Piece* piece;
        Vec3 position;
        Collider* collider;
        float size;
    };
    template <class Call>
    void EachNear(int tier, const Vec3& position, float radius, Call call) const;

    std::vector<Mergeable> _mergeables;  // by number, then by height
    float _largest = 0;
};
