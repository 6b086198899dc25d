/*
 * Finds the look and the size data of a ball from its number. Looks come from two lists, one for
 * values at the top of a scale and one for the rest, and EntryAt turns a position into an entry of
 * either. Size data is searched by value, with the last entry standing in for unknown ones.
 */
#include "pieces/looks/PiecesSkinData.h"

#include "engine/assets/Template.h"
#include "engine/render/surfaces/Mesh.h"
#include "pieces/Piece.h"

REGISTER_ASSET(PiecesRenderData);
REGISTER_ASSET(PiecesSkinData);

namespace {
// Past the end come the looped entries; the first of them had its turn already.
const PieceRenderData& EntryAt(const std::vector<PieceRenderData>& list, int position) {
    // Positions count from 1, and lower ones are raised to 1.
    const int count = int(list.size());
    if (position <= count) return list[std::max(position, 1) - 1];
    const auto looped = std::ranges::count_if(list, &PieceRenderData::Loop);
    if (looped == 0) return list.back();
    // With five entries of which the last three loop, position 6 gives turn 1 and so entry 4,
    // position 7 entry 5, and position 8 turn 0 and entry 3.
    auto turn = (position - count) % looped;
    for (const PieceRenderData& entry : list)
        if (entry.Loop() && turn-- == 0) return entry;
    return list.back();
}
}  // namespace

const PieceRenderData& PiecesRenderData::GetRenderData(const PieceValue& value) const {
    // Static, because a reference to it is returned and must outlive the call.
    static const PieceRenderData plain;
    constexpr int kTopOfScale = 2048;
    if (value.PieceValueInScale() == kTopOfScale && !_2048RendersData.empty())
        return EntryAt(_2048RendersData, value.PieceScale());
    return _rendersData.empty() ? plain : EntryAt(_rendersData, value.GetTierGlobal() - value.PieceScale() + 1);
}

const Piece& PiecesSkinData::BaseTemplate() const {
    // Looked up on the first call and kept; _piece is mutable so that this can happen in a const
    // method.
    if (!_piece) _piece = _baseTemplate->Original().GetComponent<Piece>();
    return *_piece;
}

const PieceTemplateData* PiecesSkinData::GetPieceTemplateData(const PieceValue& value) const {
    // The result points into _datas, so it holds only as long as that list isn't changed.
    const auto entry = std::ranges::find(_datas, value, &PieceTemplateData::PieceValue);
    if (entry != _datas.end()) return &*entry;
    return _datas.empty() ? nullptr : &_datas.back();
}
