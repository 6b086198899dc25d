#include "layers/eaters/PieceBallEaterSystem.h"

#include "layers/eaters/BallEaterEatBallAction.h"
#include "layers/eaters/IBallEater.h"
#include "layers/eaters/kinds/PieceLayerPresentBox.h"
#include "layers/eaters/kinds/PresentBoxSystemAction.h"
#include "level/board/ObjectManager.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "pieces/making/PiecesManager.h"

REGISTER_GAMEPLAY_SYSTEM(PieceBallEaterSystem, 11, level.PiecesManager(), level.ObjectManager(), level.OrbSystem(),
                         level.HudController());

PieceBallEaterSystem::PieceBallEaterSystem(PiecesManager& piecesManager, ObjectManager& objectManager,
                                           OrbSystem& orbSystem, HudController& hudController)
    : GamePlaySystem(piecesManager),
      _orbSystem(orbSystem),
      _hudController(hudController),
      _pieceCreated(piecesManager.OnPieceCreatedBallEater.Subscribe([this](const Ref<Piece>& ball) {
          if (ball) CheckBallEaters(*ball);
      })) {
    for (Piece* piece : piecesManager.GameplayPieces())
        for (PieceLayer* layer : piece->PieceLayers().Layers()) AddEntry(layer, piece);
    for (IBallEater* eater : objectManager.GetObjectsAs<IBallEater>())
        AddEntry(dynamic_cast<Component*>(eater), nullptr);
}

void PieceBallEaterSystem::AddEntry(Component* component, Piece* piece) {
    if (auto* eater = dynamic_cast<IBallEater*>(component)) _entries.push_back({eater, component, piece});
}

// Those of the following rooms wait there, asleep, and those in ice or a cage until they are free.
bool PieceBallEaterSystem::BallEaterEntry::IsThere() const {
    return component && component->Owner().IsActive() && BallEater->IsEnabled() &&
           (!Piece || Piece->ActiveLayer() == component);
}

// --- a ball is offered

void PieceBallEaterSystem::CheckBallEaters(Piece& ball) {
    if (!ball.PieceLayers().HasLayerByType(PieceLayerTypes::Merge)) return;
    if (_paused)
        _piecesCreatedDuringPause.emplace_back(ball);
    else
        CheckValidatedPiece(ball);
}

void PieceBallEaterSystem::CheckValidatedPiece(Piece& ball) {
    for (const BallEaterEntry& entry : _entries)
        if (EatBall(entry, ball)) return;
}

// Of a level that is kept, the following rooms are awake.
bool PieceBallEaterSystem::BallEaterEntry::IsInRoomOf(const class Piece& ball) const {
    constexpr float kFartherThanAnyInIt = 15;
    return std::abs(component->Owner().Position().y - ball.Owner().Position().y) < kFartherThanAnyInIt;
}

bool PieceBallEaterSystem::EatBall(const BallEaterEntry& entry, Piece& ball) {
    if (!entry.IsThere() || !entry.IsInRoomOf(ball) || !entry.BallEater->CanEatPiece(ball.Value())) return false;
    AddAction<BallEaterEatBallAction>(_piecesManager, *entry.BallEater, ball, [self = Ref(this), entry] {
        if (self) self->CheckLives(entry);
    });
    return true;
}

// One that has found its partner meanwhile is as good as gone.
void PieceBallEaterSystem::OnBoardTranstionEnd() {
    using MergeStates = PieceMergeProperty::MergeStates;
    _paused = false;
    for (const Ref<Piece>& ball : std::exchange(_piecesCreatedDuringPause, {}))
        if (ball && !ball->IsDisabled() && ball->ActiveLayer()->PiecePropertyMerge().MergeState() == MergeStates::Idle)
            CheckValidatedPiece(*ball);
}

// --- and was eaten

void PieceBallEaterSystem::CheckLives(const BallEaterEntry& entry) {
    if (!entry.component) return;
    if (entry.BallEater->Lives() > 0) return entry.BallEater->OnDamaged();
    std::erase_if(_entries, [&entry](const BallEaterEntry& other) { return other.BallEater == entry.BallEater; });
    DestroyBallEater(entry);
}

void PieceBallEaterSystem::DestroyBallEater(const BallEaterEntry& entry) {
    if (!entry.Piece) return entry.BallEater->DestroyBallEater();
    auto* presentBox = entry.Piece->PieceLayers().GetActiveLayer<PieceLayerPresentBox>();
    if (presentBox)  // it takes its piece away once it has given its presents
        AddAction<PresentBoxSystemAction>(_orbSystem, _hudController, *presentBox, *entry.Piece, _piecesManager);
    entry.BallEater->DestroyBallEater();
    if (!presentBox) _piecesManager.DestroyPiece(*entry.Piece);
}
