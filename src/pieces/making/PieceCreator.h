#pragma once
#include "pieces/making/PiecesFactory.h"

// Numbers the pieces and knows all that there are, on the board and in the interface.
class PieceCreator {
public:
    static constexpr int EditablePieceId = -10;  // of those that aren't on the board

    PieceCreator(int initialPoolSize, const PiecesSkinData& piecesSkinData, const PieceLayersEntries& layerEntries,
                 SceneObject& poolParent, SceneObject& piecesParent, std::function<void(Piece&)> onReadyToAct);

    void Init() { _factory.Init(); }
    void DeInit();
    const std::vector<Ref<Piece>>& Pieces() const { return _pieces; }

    Piece& CreatePiece(const PieceDefinition& definition, bool consumeId);
    Piece& CreatePiece(PieceDefinition definition, const Vec3& position, const Quat& rotation, bool consumeId);
    void RemovePiece(Piece& piece);
    void ClearAllPieces();
    void RemoveNullPieces() { std::erase(_pieces, nullptr); }  // those whose objects were destroyed by others

    void ReleaseLayer(Piece& piece, PieceLayer& layer) { _factory.ReleaseLayer(piece, layer); }
    Piece* GetPieceByCollider(const Collider& collider) const { return _factory.GetPieceByCollider(collider); }
    void SetScaleFactor(float factor) { _factory.SetScaleFactor(factor); }

private:
    int GetAndUpdatePieceId(const PieceDefinition& definition, bool consumeId);
    bool ValidId(int id) const;

    int _pieceId = 1000;
    SceneObject& _piecesParent;
    PiecesFactory _factory;
    std::vector<Ref<Piece>> _pieces;
};
