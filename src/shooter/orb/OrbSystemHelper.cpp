/*
 * Picks the ball that is to become a power-up. The candidates are enabled, idle balls whose id
 * isn't on the blacklist; with none the result is null, and a single one is taken whatever the
 * layer. For a super star a number that enough candidates share is sought first; failing that, the
 * caller's layer is replaced and the choice falls to a draw weighted by tier. Both ways prefer
 * balls with nothing above them.
 */
#include "shooter/orb/OrbSystemHelper.h"

#include "core/util/WeightedRandomizer.h"

namespace {
// Those that lie open, if there are any.
PieceList PreferUncovered(const PieceList& pieces) {
    PieceList open;
    std::ranges::copy_if(pieces, std::back_inserter(open),
                         [](const Ref<Piece>& piece) { return !piece->HavePieceAbove(); });
    // Falling back to the whole list keeps the result filled whenever the input was, and AnyOf and
    // the weighted draw rely on that.
    return open.empty() ? pieces : open;
}

// Needs at least one piece in the list.
Piece* AnyOf(const PieceList& pieces) { return pieces[Random::Range(0, int(pieces.size()))].Get(); }

int TierOf(const Ref<Piece>& piece) { return piece->PieceLogic().PieceTier(); }
}  // namespace

Piece* OrbSystemHelper::GetPieceToTransform(const PieceLayerDef*& layer) {
    const PieceList candidates = GetCandidates();
    if (candidates.empty()) return nullptr;
    if (candidates.size() == 1) return candidates.front().Get();
    // The layer must not be null once there are two or more candidates.
    if (layer->LayerType() == PieceLayerTypes::SuperStar) {
        if (Piece* found = GetPieceForSuperStar(candidates)) return found;
        // The caller sees this through the reference, so it has to apply the layer as it stands
        // after the call.
        layer = _orbDef._orbSpawnDef.GetRandomPieceLayer({PieceLayerTypes::SuperStar});
    }
    return GetPieceByTier(candidates);
}

PieceList OrbSystemHelper::GetCandidates() {
    const std::vector<int>& blacklist = _orbDef._orbBlacklistDef._blacklistedIDs;
    return _pieceFinder.GetPiecesByCondition([&blacklist](const Piece& piece) {
        return !piece.IsDisabled() && piece.PieceLogic().IsIdle() && piece.IsBall() &&
               std::ranges::find(blacklist, piece.PieceDefinition().Id()) == blacklist.end();
    });
}

Piece* OrbSystemHelper::GetPieceByTier(const PieceList& candidates) const {
    PieceList weighted;
    std::ranges::copy_if(candidates, std::back_inserter(weighted),
                         [this](const Ref<Piece>& piece) { return GetProbByTier(TierOf(piece)) > 0; });
    // No candidate has a weight, so the lowest tier present is taken: with weights for tiers 1 to
    // 3 and balls of tiers 5, 4 and 4, one of the two 4s is picked.
    if (weighted.empty()) {
        const int lowest = TierOf(*std::ranges::min_element(candidates, {}, TierOf));
        std::ranges::copy_if(candidates, std::back_inserter(weighted),
                             [lowest](const Ref<Piece>& piece) { return TierOf(piece) == lowest; });
        return AnyOf(PreferUncovered(weighted));
    }
    WeightedRandomizer<Piece*>::Weights weights;
    // The open ones are preferred only after the filter by weight, so a covered ball with a weight
    // still beats an open one without.
    for (const Ref<Piece>& piece : PreferUncovered(weighted))
        weights.emplace_back(piece.Get(), GetProbByTier(TierOf(piece)));
    return WeightedRandomizer(std::move(weights)).TakeOne().value();
}

// Of the number that the board holds most of: the star is to take them all.
Piece* OrbSystemHelper::GetPieceForSuperStar(const PieceList& candidates) const {
    constexpr int kEnough = 3;
    std::map<int, int> counts;  // by the tier within its scale
    for (const Ref<Piece>& piece : candidates) ++counts[piece->Value().GetTierInScale()];
    std::vector<std::pair<int, int>> numbers(counts.begin(), counts.end());
    std::erase_if(numbers, [](const auto& number) { return number.second < kEnough; });
    if (numbers.empty()) return nullptr;

    // Largest group first, and the lower tier first among equals. Counts of 3 for tier 2, 5 for
    // tier 4 and 5 for tier 6 give the order 4, 6, 2; tier 2 is chosen if it alone has a weight,
    // tier 4 if none has.
    std::ranges::sort(numbers, [](const auto& a, const auto& b) {
        return a.second != b.second ? a.second > b.second : a.first < b.first;
    });
    const auto weighted =
        std::ranges::find_if(numbers, [this](const auto& number) { return GetProbByTier(number.first) > 0; });
    const int tier = (weighted == numbers.end() ? numbers.front() : *weighted).first;

    PieceList same;
    std::ranges::copy_if(candidates, std::back_inserter(same),
                         [tier](const Ref<Piece>& piece) { return piece->Value().GetTierInScale() == tier; });
    return AnyOf(PreferUncovered(same));
}

// Tiers count from 1 and the list from 0: with weights 50 and 30, tier 1 gives 50, tier 2 gives
// 30, and tiers 0 and 3 give 0.
int OrbSystemHelper::GetProbByTier(int tier) const {
    const std::vector<int>& weights = _orbDef._orbSpawnDef._probWeightsByTier;
    return tier >= 1 && tier <= int(weights.size()) ? weights[tier - 1] : 0;
}
