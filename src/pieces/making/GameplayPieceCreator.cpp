/*
 * Keeps the list of pieces in play on top of PieceCreator, which makes and destroys them. A piece
 * enters the list through SetUpForGameplay and leaves it through UnsetForGameplay, which also
 * switch its trail on and off. Pieces for the interface are made by the same creator but skip the
 * list.
 */
#include "pieces/making/GameplayPieceCreator.h"

#include "core/util/Layers.h"
#include "engine/render/drawables/TrailRenderer.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/looks/PieceRenderer.h"
#include "pieces/looks/PiecesSkinData.h"

void GameplayPieceCreator::DeInit() {
    // The list goes first, so it never holds pointers to pieces that the creator has already
    // destroyed.
    _gameplayPieces.clear();
    _pieceCreator.DeInit();
}

void GameplayPieceCreator::CreateLayaout(const std::vector<PieceDefinition>& definitions) {
    for (const PieceDefinition& definition : definitions) SetUpForGameplay(_pieceCreator.CreatePiece(definition, true));
}

void GameplayPieceCreator::ResetLayout() {
    // Ends because RemovePiece takes the piece out of this list; the newest go first.
    while (!_gameplayPieces.empty()) {
        Piece& piece = *_gameplayPieces.back();
        piece.PiecePhysics().WakeUp();
        RemovePiece(piece);
    }
}

Piece& GameplayPieceCreator::CreatePieceForGameplay(const PieceDefinition& definition, const Vec3& position) {
    Piece& piece = _pieceCreator.CreatePiece(definition, position, kNoRotation, true);
    SetUpForGameplay(piece);
    return piece;
}

Piece& GameplayPieceCreator::CreatePieceForUI(const PieceDefinition& definition, UIType type) {
    // With false no number is used up: the piece gets EditablePieceId.
    Piece& piece = _pieceCreator.CreatePiece(definition, false);
    piece.InitForUi(type);
    return piece;
}

void GameplayPieceCreator::SetUpForGameplay(Piece& piece) {
    PieceRenderer& renderer = piece.PieceRenderer();
    renderer.SetAimingLineColor(_piecesSkinData.BaseTemplate().PieceRenderer().GetAimingLineColor());
    renderer.TrailRenderer()->SetEnabled(true);
    piece.SetLayerOfAll(Layers::PIECE_INT);
    // Appending keeps the oldest first. Nothing checks for duplicates, so call this once per
    // piece.
    _gameplayPieces.push_back(&piece);
}

void GameplayPieceCreator::UnsetForGameplay(Piece& piece) {
    piece.PieceRenderer().TrailRenderer()->SetEnabled(false);
    std::erase(_gameplayPieces, &piece);
}

void GameplayPieceCreator::RemovePiece(Piece& piece) {
    // Must come first: afterwards the piece is back in the pool and no longer ours to touch.
    UnsetForGameplay(piece);
    _pieceCreator.RemovePiece(piece);
}

void GameplayPieceCreator::RemoveUiPiece(Piece& piece) {
    piece.ResetFromUi();
    _pieceCreator.RemovePiece(piece);
}
