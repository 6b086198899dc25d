/*
 * Converts between a number with its letter and its global tier, on which adding and subtracting
 * work. The first scale has tiers 1 to 11, each later one ten, starting at 4.
 */
#include "pieces/PieceValue.h"

#include <bit>

namespace {
constexpr int kTiersPerScale = PieceValue::TIER_SCALE_END - PieceValue::TIER_SCALE_START + 1;

// A, B … Z, AA, AB …, counted from 1.
std::string Letters(int number) {
    std::string letters;
    // Lowering the number first makes A stand for 1: 28 becomes 27, giving B, then 27 / 26 = 1
    // gives A, so AB.
    for (; number > 0; number /= 26) letters.insert(letters.begin(), PieceValue::ALPHABET[--number % 26]);
    return letters;
}
}  // namespace

PieceValue PieceValue::CreatePieceValueFromGlobalTier(int tier) {
    if (tier <= TIER_FIRST_SCALE_END) return {FromTierToValue(tier), 1};
    // Tier 22 gives 10, so 10 % 10 + 2 = 2 is the number 4 and 10 / 10 + 2 = 3 is the scale M: 4M.
    const int beyond = tier - TIER_FIRST_SCALE_END - 1;
    return {FromTierToValue(beyond % kTiersPerScale + TIER_SCALE_START), beyond / kTiersPerScale + 2};
}

int PieceValue::GetTierGlobal() const {
    if (_pieceScale == -1) return -1;
    return GetTierInScale() + (_pieceScale < 2 ? 0 : kTiersPerScale * (_pieceScale - 1));
}

// The cap at 30 keeps the shift within an int.
int PieceValue::FromTierToValue(int tier) { return tier < 0 ? 0 : 1 << std::min(tier, 30); }

int PieceValue::FromValueToTier(int valueInScale) {
    // Rounds down to a power of two: 4 and 5 both give 2.
    return valueInScale < 1 ? 0 : std::bit_width(unsigned(valueInScale)) - 1;
}

PieceValue PieceValue::GetNext(const PieceValue& value) {
    // 2048K would reach tier 12, so it goes on as 4M.
    const int tier = value.GetTierInScale() + 1;
    if (tier > TIER_SCALE_END) return {FromTierToValue(TIER_SCALE_START), value._pieceScale + 1};
    return {FromTierToValue(tier), value._pieceScale};
}

PieceValue PieceValue::operator+(int tiers) const { return CreatePieceValueFromGlobalTier(GetTierGlobal() + tiers); }

PieceValue PieceValue::operator-(int tiers) const {
    return CreatePieceValueFromGlobalTier(std::max(GetTierGlobal() - tiers, TIER_FIRST_SCALE_START));
}

std::string PieceValue::PieceValueString() const { return std::to_string(_pieceValueInScale) + GetScaleString(); }

std::string PieceValue::GetScaleString() const {
    constexpr int kNamed = std::size(MILLION_SYSTEM_SCALES);
    if (_pieceScale < 2) return {};
    if (_pieceScale <= kNamed + 1) return std::string(MILLION_SYSTEM_SCALES[_pieceScale - 2]);
    // Scale 13 gives 13 - 12 + 26 = 27, so AA; single letters are passed over, as some already
    // name scales.
    return Letters(_pieceScale - (kNamed + 1) + int(ALPHABET.size()));
}
