#pragma once
#include <memory>

#include "pieces/PieceFinder.h"

class GameplayPieceCreator;
class MergePieceData;
class PieceCreator;
class PieceChainReactionsAsset;
class PieceLayersEntries;
class PiecesSkinData;

// The only way by which pieces come onto the board and leave it. What is disabled it clears away once a frame, and says
// so.
class PiecesManager : public Component {
public:
    PiecesManager();
    ~PiecesManager() override;

    void Init(const PiecesSkinData& skinData);
    void DeInit();

    ::PieceFinder& PieceFinder() const;
    const std::vector<Piece*>& GameplayPieces() const;
    PieceChainReactionsAsset& ChainReactions() const { return *_chainReactions; }

    // --- the whole board
    void CreateGameplayLayout(const std::vector<PieceDefinition>& definitions);
    void ResetGameplayLayout();  // all go, without a word
    void SetScaleFactor(float factor);
    void ForcePhysicsWakeUp();

    // --- one more
    // Nobody hears of these: for what the game itself puts on the board, such as the halves of a rock or a shot ball.
    // They appear at once, grown from nothing, or grown as a step of a chain that turns about an axis.
    Piece& CreateNoNotifiedPiece(const PieceDefinition& definition, const Vec3& position);
    Piece& CreateAnimatedNoNotifiedPiece(const PieceDefinition& definition, const Vec3& position);
    Piece& CreateStepAnimatedPiece(const PieceDefinition& definition, const Vec3& position, const Vec3& rotationAxis,
                                   int step);

    // These come in place of a piece that merged or went off, one number higher, grown as the chain's next step. A
    // plain ball that nobody hears of yet:
    Piece& CreateAnimatedBall(Piece& piece, const Vec3& rotationAxis);
    // A plain ball that goals and others hear of, as after a merge: with damage its neighbours feel a merge, too.
    Piece& CreateUpgradedAnimatedBallWithDamage(Piece& piece, const Vec3& rotationAxis);
    Piece& CreateUpgradedAnimatedBallWithNoDamage(Piece& piece, const Vec3& rotationAxis);
    // With all the layers that the old piece had:
    Piece& CreateUpgradedAnimatedPieceWithDamage(Piece& piece, const Vec3& rotationAxis);
    void SpreadMergeByCreation(Piece& newPiece);

    // --- one less
    void DestroyPiece(Piece& piece);
    void DestroyPieceAnimated(Piece& piece);

    // --- pieces in the interface
    Piece& CreatePieceForUi(const PieceDefinition& definition, UIType type);
    Piece& CreateBallForUi(const PieceValue& value, UIType type);
    void DestroyUiPiece(const Ref<Piece>& piece);
    void ChangePieceToUI(Piece& piece);

    void PieceReadyToAct(Piece& piece) { OnPieceReadyToAct.Emit(piece); }
    Subject<Ref<Piece>> OnPieceCreatedBallEater;  // every ball or piece that an upgrade made
    Subject<Ref<Piece>> OnPieceReadyToAct;

    FIELDS(_piecesPoolParent, _piecesParent, _pieceLayersEntries, _chainReactions)

protected:
    void Update() override;

private:
    void RemoveDisabledLayers(Piece& piece);
    void NotifyPieceDestruction(Piece& piece);
    Piece& Announce(Piece& piece);
    int ChainStep() const;

    Link<SceneObject> _piecesPoolParent, _piecesParent;
    Link<PieceLayersEntries> _pieceLayersEntries;
    Link<PieceChainReactionsAsset> _chainReactions;
    std::unique_ptr<PieceCreator> _pieceCreator;
    std::unique_ptr<GameplayPieceCreator> _gameplayPiecesCreator;
    const MergePieceData* _mergePieceData = nullptr;
};
