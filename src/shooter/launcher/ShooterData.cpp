#include "shooter/launcher/ShooterData.h"

#include <cmath>
#include <numeric>

#include "engine/base/Log.h"

ShooterData::ShooterData(::LevelShooterData levelShooterData) : _levelShooterData(std::move(levelShooterData)) {
    _lastPieceData = PieceValue::CreatePieceValueFromGlobalTier(_levelShooterData.StartTier());
    Reset();
}

PieceValue ShooterData::GetNextShooterPieceValue(int currentMove) {
    const std::vector<int>& custom = _levelShooterData.CustomSpawnPieces();
    if (currentMove >= 0 && currentMove < int(custom.size()))
        return PieceValue::CreatePieceValueFromGlobalTier(custom[currentMove]);
    _lastPieceData = _shooterPieceDataWeight.TakeOne().value_or(_lastPieceData);
    return _lastPieceData;
}

void ShooterData::Reset() { GenerateBag(_levelShooterData.StartTier(), _levelShooterData.WeightsPiecesBag()); }

void ShooterData::GenerateBag(int startTier, const std::vector<int>& weights) {
    if (weights.empty()) {
        Log::Warning("a level without weights for its launcher: it gives only balls of its lowest number");
        return GenerateBag(startTier, {1});
    }
    _shooterPieceDataWeight.ClearWeigths();
    _minTier = _maxTier = startTier;
    PieceValue value = PieceValue::CreatePieceValueFromGlobalTier(startTier);
    for (const int weight : weights) {
        _shooterPieceDataWeight.AddElement(value, std::max(weight, 1));
        value = PieceValue::GetNext(value);
        ++_maxTier;
    }
}

void ShooterData::UpdateBag(int minTier, int maxTier, Vec2Int tiersToAdapt) {
    const bool hasBottomRisen = _minTier < minTier;
    const bool hasGrownEnough = _maxTier + tiersToAdapt.x <= maxTier && maxTier < _maxTier + tiersToAdapt.y;
    if (!hasBottomRisen && !hasGrownEnough) return;

    std::vector<int> weights = _levelShooterData.WeightsPiecesBag();
    if (weights.empty()) weights = {1};
    const int newEnd = maxTier + 2 - tiersToAdapt.x;
    const int newMin = std::min(minTier, newEnd - int(weights.size()));
    if (newMin < _minTier) return;  // it never moves down

    weights.resize(newEnd - newMin, weights.back());  // at least as many as there were
    GenerateBag(newMin, weights);
}

std::vector<int> ShooterData::GetAmountOfPiecesAccordingToWeightsAndMoves(const std::vector<int>& weights, int moves) {
    const int sum = std::accumulate(weights.begin(), weights.end(), 0);
    if (weights.empty() || sum <= 0) return {};
    if (moves < int(weights.size())) return GetAmountOfPiecesForLittleMoves(weights, sum, moves);

    std::vector<int> amounts;
    for (const int weight : weights) amounts.push_back(int(std::nearbyint(double(moves) / sum * weight)));
    amounts[0] += moves - std::accumulate(amounts.begin(), amounts.end(), 0);
    return amounts;
}

std::vector<int> ShooterData::GetAmountOfPiecesForLittleMoves(const std::vector<int>& weights, int sum, int moves) {
    std::vector<int> amounts(weights.size());
    for (int move = 0; move < moves; ++move) {
        int rest = Random::Range(1, sum + 1);
        std::size_t index = 0;
        while (index + 1 < weights.size() && (rest -= weights[index]) > 0) ++index;
        ++amounts[index];
    }
    return amounts;
}
