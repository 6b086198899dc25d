/*
 * Puts pieces on the board, replaces them by upgraded ones and clears away what is disabled,
 * telling others by messages. Creation goes through GameplayPieceCreator; the upgrade methods add
 * a growing animation, a merge trigger for neighbours and an announcement as needed. Update looks
 * once a frame for disabled layers and pieces and removes them. Listeners may remove pieces
 * themselves while a message is sent, so the removal code holds Refs and tests them again after
 * each one.
 */
#include "pieces/making/PiecesManager.h"

#include "core/messages/GameplayMessages.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "engine/streams/Broker.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/merge/MergePieceData.h"
#include "level/merge/PieceChainReactionsAsset.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/layers/PieceLayersEntries.h"
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"
#include "pieces/looks/PieceRenderAnimatorHandler.h"
#include "pieces/looks/PieceRenderer.h"
#include "pieces/looks/PiecesSkinData.h"
#include "pieces/making/GameplayPieceCreator.h"

using namespace GlobalGameMessages::GameplayMessages;

REGISTER_COMPONENT(PiecesManager);

// Defined here, where the types behind the unique_ptrs are complete; the header only declares
// them.
PiecesManager::PiecesManager() = default;
PiecesManager::~PiecesManager() = default;

// Must run before nearly everything else: apart from DeInit and Update, the methods use
// _gameplayPiecesCreator unchecked.
void PiecesManager::Init(const PiecesSkinData& skinData) {
    constexpr int kReadyPieces = 50;
    _mergePieceData = &ServiceLocator::GetService<GameSettings>()->GameData().MergeData();
    _pieceCreator = std::make_unique<PieceCreator>(kReadyPieces, skinData, *_pieceLayersEntries, *_piecesPoolParent,
                                                   *_piecesParent, [this](Piece& piece) { PieceReadyToAct(piece); });
    // Keeps a reference to *_pieceCreator, so that has to be made first.
    _gameplayPiecesCreator = std::make_unique<GameplayPieceCreator>(*_pieceCreator, skinData);
    _gameplayPiecesCreator->Init();
}

void PiecesManager::DeInit() {
    if (_gameplayPiecesCreator) _gameplayPiecesCreator->DeInit();
}

PieceFinder& PiecesManager::PieceFinder() const { return _gameplayPiecesCreator->PieceFinder(); }
const std::vector<Piece*>& PiecesManager::GameplayPieces() const { return _gameplayPiecesCreator->Pieces(); }

// --- the whole board

void PiecesManager::CreateGameplayLayout(const std::vector<PieceDefinition>& definitions) {
    BreadcrumbsLogger::Log(
        fmt::format("PiecesManager::CreateGameplayLayout - number of pieces {}", definitions.size()));
    _gameplayPiecesCreator->CreateLayaout(definitions);
}

void PiecesManager::ResetGameplayLayout() { _gameplayPiecesCreator->ResetLayout(); }
void PiecesManager::SetScaleFactor(float factor) { _gameplayPiecesCreator->SetScaleFactor(factor); }

void PiecesManager::ForcePhysicsWakeUp() {
    for (Piece* piece : GameplayPieces()) piece->PiecePhysics().WakeUp();
}

// --- one more

Piece& PiecesManager::CreateNoNotifiedPiece(const PieceDefinition& definition, const Vec3& position) {
    return _gameplayPiecesCreator->CreatePieceForGameplay(definition, position);
}

Piece& PiecesManager::CreateAnimatedNoNotifiedPiece(const PieceDefinition& definition, const Vec3& position) {
    // No turning axis, and the size of a first chain step.
    return CreateStepAnimatedPiece(definition, position, Vec3(0), 1);
}

Piece& PiecesManager::CreateStepAnimatedPiece(const PieceDefinition& definition, const Vec3& position,
                                              const Vec3& rotationAxis, int step) {
    Piece& piece = CreateNoNotifiedPiece(definition, position);
    piece.PieceRenderer().AnimatorHandler().PerformCreationAnimation(rotationAxis, piece.PieceScale(), step);
    return piece;
}

namespace {
// PieceCreator refuses negative ids, so this one makes it hand out its next free number.
constexpr int kNextFreeId = -1;

PieceDefinition PlainBall(const PieceValue& value) {
    PieceDefinition ball(kNextFreeId, value);
    ball.AddLayerDef(PieceLayerDefsFactory::CreatePieceLayerDef(PieceLayerTypes::Merge));
    return ball;
}
}  // namespace

int PiecesManager::ChainStep() const {
    const Reactive<int>* step = _chainReactions->GetChainReactionStep("piece");
    // Without a chain reaction named "piece" the step counts as 0.
    return step ? step->Get() : 0;
}

Piece& PiecesManager::CreateAnimatedBall(Piece& piece, const Vec3& rotationAxis) {
    // Only reads the old piece; whoever calls this still has to remove it. Until then both stand
    // at the same position.
    return CreateStepAnimatedPiece(PlainBall(piece.Value() + 1), piece.PiecePhysics().Position(), rotationAxis,
                                   ChainStep());
}

Piece& PiecesManager::CreateUpgradedAnimatedBallWithDamage(Piece& piece, const Vec3& rotationAxis) {
    Piece& ball = CreateAnimatedBall(piece, rotationAxis);
    // Neighbours feel the merge before anyone hears of the new ball.
    SpreadMergeByCreation(ball);
    return Announce(ball);
}

Piece& PiecesManager::CreateUpgradedAnimatedBallWithNoDamage(Piece& piece, const Vec3& rotationAxis) {
    return Announce(CreateAnimatedBall(piece, rotationAxis));
}

Piece& PiecesManager::CreateUpgradedAnimatedPieceWithDamage(Piece& piece, const Vec3& rotationAxis) {
    // Copies the old definition with its layers but not its id, which the old piece still holds.
    const PieceDefinition upgraded(kNextFreeId, piece.PieceDefinition(), piece.Value() + 1);
    Piece& created = CreateStepAnimatedPiece(upgraded, piece.PiecePhysics().Position(), rotationAxis, ChainStep());
    SpreadMergeByCreation(created);
    return Announce(created);
}

Piece& PiecesManager::Announce(Piece& piece) {
    // Direct subscribers hear of the piece before those of the Broker.
    OnPieceCreatedBallEater.Emit(piece);
    Broker::Publish(PieceCreatedMessage{piece});
    return piece;
}

// Its neighbours feel the new ball as large as it will be.
void PiecesManager::SpreadMergeByCreation(Piece& newPiece) {
    // The new ball is still growing, so its radius is scaled up to the final size. With an initial
    // scale of 1.2, a current one of 0.3 and a radius of 0.15, the factor is 4 and the radius
    // counts as 0.6; an offset of 0.2 makes the reach 0.8. The current scale must be above 0.
    const float grown = newPiece.InitialScale().x / newPiece.PieceScale().x;
    const float reach = _mergePieceData->GetChainReactionData(ChainStep()).mergeNearbyAreaOffset +
                        newPiece.PiecePhysics().PieceCollider()->BoundingSphereRadius() * grown;
    // One neighbour's reaction may destroy another, hence the test of each Ref.
    for (const Ref<Piece>& near : PieceFinder().GetPiecesOverlapSphere(newPiece.PiecePhysics().Position(), reach))
        if (near) near->ReceiveTrigger(TriggerTypes::MergeNearby);
}

// --- one less

void PiecesManager::Update() {
    if (!_gameplayPiecesCreator) return;
    PieceFinder().RecycleLists();
    const std::vector<Piece*>& pieces = GameplayPieces();
    // Backwards, so that removing a piece shifts only those already visited. If listeners cut five
    // pieces down to two while i is 4, then 3 and 2 are skipped and the walk goes on at 1.
    for (std::size_t i = pieces.size(); i-- > 0;) {
        if (i >= pieces.size()) continue;  // a listener removed others
        const Ref<Piece> piece = pieces[i];
        // Disabled layers go before the piece does, so that NotifyPieceDestruction, which skips
        // them, needn't report them.
        RemoveDisabledLayers(*piece);
        if (piece && piece->IsDisabled()) DestroyPiece(*piece);
    }
}

void PiecesManager::RemoveDisabledLayers(Piece& piece) {
    const Ref<Piece> removed = piece;
    const std::vector<PieceLayer*>& layers = piece.PieceLayers().Layers();
    // The piece is tested before its layers, because the reference to the list is of no use once
    // the piece is gone. After a removal i stays, as the next layer has moved into its place.
    for (std::size_t i = 0; removed && i < layers.size();) {
        const Ref<PieceLayer> layer = layers[i];
        if (layer->IsEnabled()) {
            ++i;
            continue;
        }
        Broker::Publish(PieceLayerRemovedMessage{removed, layer});
        if (removed && layer) _gameplayPiecesCreator->ReleaseLayer(*removed, *layer);
    }
}

void PiecesManager::DestroyPiece(Piece& piece) {
    const Ref<Piece> removed = piece;
    // A sleeping body isn't simulated, so whatever rested on this piece has to be woken to react
    // to the gap.
    ForcePhysicsWakeUp();
    NotifyPieceDestruction(piece);
    // A listener may have destroyed the piece during the messages; then there is nothing left to
    // return.
    if (removed) _gameplayPiecesCreator->RemovePiece(piece);
}

void PiecesManager::NotifyPieceDestruction(Piece& piece) {
    const Ref<Piece> removed = piece;
    const std::vector<PieceLayer*>& layers = piece.PieceLayers().Layers();
    // The layers are still attached while they are reported, so the index moves on each time,
    // unlike in RemoveDisabledLayers.
    for (std::size_t i = 0; removed && i < layers.size(); ++i)
        if (layers[i]->IsEnabled()) Broker::Publish(PieceLayerRemovedMessage{removed, layers[i]});
    if (removed) Broker::Publish(PieceRemovedMessage{removed});
}

void PiecesManager::DestroyPieceAnimated(Piece& piece) {
    // Has to come first, as DestroyPiece resets the piece and returns it to the pool.
    piece.Disappear();
    DestroyPiece(piece);
}

// --- pieces in the interface

Piece& PiecesManager::CreatePieceForUi(const PieceDefinition& definition, UIType type) {
    return _gameplayPiecesCreator->CreatePieceForUI(definition, type);
}

Piece& PiecesManager::CreateBallForUi(const PieceValue& value, UIType type) {
    // The id in PlainBall plays no part here: interface pieces get EditablePieceId.
    return CreatePieceForUi(PlainBall(value), type);
}

void PiecesManager::DestroyUiPiece(const Ref<Piece>& piece) {
    // An empty Ref is ignored, so a piece that is already destroyed does no harm.
    if (piece) _gameplayPiecesCreator->RemoveUiPiece(*piece);
}

void PiecesManager::ChangePieceToUI(Piece& piece) {
    // Takes the piece off the board's list without any removal message. PieceCreator still knows
    // it, so DestroyUiPiece can remove it later.
    _gameplayPiecesCreator->UnsetForGameplay(piece);
    piece.InitForUi(UIType::Goal);
}
