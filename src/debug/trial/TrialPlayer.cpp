/*
 * Plays like a person: rates places on a BoardSketch, blurs the ratings, adds some whim and thinks
 * ahead only for the few that look best. The shot itself is then a little off as well.
 */
#include "debug/trial/TrialPlayer.h"

#include "debug/trial/BoardSketch.h"
#include "debug/trial/Trial.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "pieces/Piece.h"
#include "shooter/launcher/Shooter.h"

namespace {
// Each place gets a fresh copy, since a drop changes the board.
float BestDrop(const BoardSketch& board, int tier) {
    constexpr float kStep = 0.45f;
    float best = std::numeric_limits<float>::lowest();
    for (float x = -Trial::kRail; x <= Trial::kRail; x += kStep)
        best = std::max(best, BoardSketch(board).Drop(x, tier));
    return best;
}

struct Shot {
    float x, joy;
    BoardSketch after;
};

// Who knows that he may miss a little aims at the middle of a good place, not at its edge.
void PreferMiddles(std::vector<Shot>& shots) {
    // Holds the left neighbour's value from before it was smoothed. Ratings of 0, 8, 0 become 2,
    // 4, 2; at both ends the missing neighbour is replaced by the place itself. There has to be at
    // least one shot.
    float before = shots.front().joy;
    for (std::size_t i = 0; i < shots.size(); ++i) {
        const float after = shots[std::min(i + 1, shots.size() - 1)].joy, here = shots[i].joy;
        shots[i].joy = (before + 2 * here + after) / 4;
        before = here;
    }
}
}  // namespace

float TrialPlayer::ChooseShot(const LevelsBasedGameplay& level) {
    constexpr float kStep = 0.2f, kTrustInTheNext = 0.7f, kWhim = 1.2f, kUnsteadyHand = 0.1f;
    constexpr std::size_t kSeriousOnes = 5;
    const auto& queue = level.Shooter().CurrentPieces();
    const BoardSketch board(level);
    std::vector<Shot> shots;
    for (float x = -Trial::kRail; x <= Trial::kRail; x += kStep) {
        Shot shot{x, 0, board};
        shot.joy = shot.after.Drop(x, queue.front()->PieceLogic().PieceTier());
        shots.push_back(std::move(shot));
    }
    // Needs the shots still in order from left to right, so it comes before the sorting.
    PreferMiddles(shots);
    for (Shot& shot : shots) shot.joy += Whim(kWhim);
    std::ranges::sort(shots, std::greater(), &Shot::joy);
    // Looking ahead costs a whole row of drops for each shot, so only five get it.
    if (shots.size() > kSeriousOnes) shots.erase(shots.begin() + kSeriousOnes, shots.end());
    if (queue.size() > 1 && queue[1])
        for (Shot& shot : shots) shot.joy += kTrustInTheNext * BestDrop(shot.after, queue[1]->PieceLogic().PieceTier());
    return std::ranges::max(shots, {}, &Shot::joy).x + Whim(kUnsteadyHand);
}
