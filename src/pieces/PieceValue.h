#pragma once
#include <compare>
#include <string>
#include <tuple>

#include "engine/data/FieldTable.h"

// The number on a ball: a power of two and the letter behind it. 2 to 2048 come first, then 4K to 2048K, 4M and on.
class PieceValue {
public:
    static constexpr int TIER_FIRST_SCALE_START = 1, TIER_FIRST_SCALE_END = 11;
    static constexpr int TIER_SCALE_START = 2, TIER_SCALE_END = 11;
    static constexpr std::string_view MILLION_SYSTEM_SCALES[] = {"K", "M",  "B", "T", "Q", "Qt",
                                                                 "S", "Sp", "O", "N", "D"};
    static constexpr std::string_view ALPHABET = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    PieceValue() = default;
    PieceValue(int valueInScale, int scale) : _pieceValueInScale(valueInScale), _pieceScale(scale) {}
    static PieceValue CreatePieceValueFromGlobalTier(int tier);

    int PieceValueInScale() const { return _pieceValueInScale; }
    int PieceScale() const { return _pieceScale; }  // 1 for plain numbers, 2 for K, 3 for M …; -1 for no value

    // A tier is a place in the order of numbers: within its scale, or among all of them (1 is 2, 11 is 2048, 12 is 4K).
    int GetTierInScale() const { return FromValueToTier(_pieceValueInScale); }
    int GetTierGlobal() const;
    static int FromTierToValue(int tier);
    static int FromValueToTier(int valueInScale);
    static PieceValue GetNext(const PieceValue& value);

    PieceValue operator+(int tiers) const;
    PieceValue operator-(int tiers) const;  // never below 2
    bool operator==(const PieceValue&) const = default;
    std::strong_ordering operator<=>(const PieceValue& other) const {
        return std::tie(_pieceScale, _pieceValueInScale) <=> std::tie(other._pieceScale, other._pieceValueInScale);
    }

    std::string PieceValueString() const;  // "16M"
    std::string GetScaleString() const;    // "M"

    FIELDS(_pieceValueInScale, _pieceScale)

private:
    int _pieceValueInScale = 2;
    int _pieceScale = 1;
};
