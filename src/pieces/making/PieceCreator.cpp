/*
 * Gives each new piece its number, has the factory build it and remembers it until it is removed.
 * Numbers come from the definition if they are free, otherwise from a running counter. Removal
 * works only on remembered pieces, so the factory gets each one back once.
 */
#include "pieces/making/PieceCreator.h"

PieceCreator::PieceCreator(int initialPoolSize, const PiecesSkinData& piecesSkinData,
                           const PieceLayersEntries& layerEntries, SceneObject& poolParent, SceneObject& piecesParent,
                           std::function<void(Piece&)> onReadyToAct)
    : _piecesParent(piecesParent),
      _factory(initialPoolSize, piecesSkinData, layerEntries, poolParent, std::move(onReadyToAct)) {}

void PieceCreator::DeInit() {
    // Pieces go back while the factory's layer pools are still in use; only then are these shut
    // down.
    ClearAllPieces();
    _factory.DeInit();
}

Piece& PieceCreator::CreatePiece(const PieceDefinition& definition, bool consumeId) {
    const int id = GetAndUpdatePieceId(definition, consumeId);
    Piece& piece = _factory.CreatePiece(PieceDefinition(id, definition), _piecesParent);
    _pieces.emplace_back(piece);
    return piece;
}

Piece& PieceCreator::CreatePiece(PieceDefinition definition, const Vec3& position, const Quat& rotation,
                                 bool consumeId) {
    definition.SetPosition(position);
    definition.SetRotation(rotation);
    return CreatePiece(definition, consumeId);
}

// Numbers of a level file stay as long as they are unique; later ones never meet earlier ones.
int PieceCreator::GetAndUpdatePieceId(const PieceDefinition& definition, bool consumeId) {
    if (!consumeId) return EditablePieceId;
    const int id = ValidId(definition.Id()) ? definition.Id() : _pieceId;
    // With the counter at 1000, a definition with id 7 keeps it and the counter moves to 1001; an
    // id of -1 then gets 1001, and an id of 5000 moves the counter to 5001.
    _pieceId = std::max(_pieceId, id) + 1;
    return id;
}

bool PieceCreator::ValidId(int id) const {
    const auto hasIt = [id](const Ref<Piece>& piece) { return piece && piece->PieceDefinition().Id() == id; };
    // Refuses negative ids, so interface pieces with EditablePieceId never clash with one from a
    // level.
    return id >= 0 && std::ranges::none_of(_pieces, hasIt);
}

void PieceCreator::RemovePiece(Piece& piece) {
    // A piece that isn't in the list, such as one removed before, is ignored.
    if (std::erase(_pieces, &piece)) _factory.DestroyPiece(piece);
}

void PieceCreator::ClearAllPieces() {
    // The list is emptied before the first piece is destroyed, so a RemovePiece during the loop
    // finds nothing to destroy twice.
    for (const auto& piece : std::exchange(_pieces, {}))
        if (piece) _factory.DestroyPiece(*piece);
    _pieceId = 0;
}
