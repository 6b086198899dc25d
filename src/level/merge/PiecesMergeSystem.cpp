#include "level/merge/PiecesMergeSystem.h"

#include "core/services/ServiceLocator.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "level/merge/MergePieceData.h"
#include "level/merge/PieceChainReactionsAsset.h"
#include "level/merge/PieceIncValueAction.h"
#include "level/merge/PieceSystemActionMerge.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/making/PiecesManager.h"
#include "presentation/audio/HapticManager.h"

REGISTER_GAMEPLAY_SYSTEM(PiecesMergeSystem, 1, level.PiecesManager(), level.PiecesManager().ChainReactions(),
                         level.OrbSystem());

PiecesMergeSystem::PiecesMergeSystem(PiecesManager& piecesManager, PieceChainReactionsAsset& chainReactions,
                                     OrbSystem& orbSystem)
    : GamePlaySystem(piecesManager),
      _debugSettings(ServiceLocator::GetService<GameSettings>()->DebugSettings()),
      _orbSystem(orbSystem),
      _hapticManager(*ServiceLocator::GetService<HapticManager>()),
      _chainReactions(chainReactions),
      _piecesSorter(piecesManager),
      _pieceMergeSelector(piecesManager) {
    const GameData& gameData = ServiceLocator::GetService<GameSettings>()->GameData();
    _chainReactions.AddChainReaction("piece", gameData.MergeData().maxTimeChainReaction);
    _chainReactions.AddChainReaction("orb", 0.5f);
}

void PiecesMergeSystem::OnUpdate() { _chainReactions.UpdateChainReaction(); }

void PiecesMergeSystem::OnFixedUpdate() {
    if (!DEBUG_BUILD || _debugSettings.mergeAllowed) CheckPiecesForMergeOrUpgrade();
}

void PiecesMergeSystem::CheckPiecesForMergeOrUpgrade() {
    _hasLookedAround = false;
    const std::vector<Piece*>& pieces = _piecesManager.GameplayPieces();
    for (std::size_t i = 0; i < pieces.size(); ++i) {  // an upgrade adds one
        PieceMergeProperty* property = GetMergeProperty(*pieces[i]);
        if (property && property->IsAbleToMerge()) DoUpgradeOrUpdateCurrentMerge(*property, *pieces[i]);
    }
    TryToDoMerge();
}

PieceMergeProperty* PiecesMergeSystem::GetMergeProperty(const Piece& piece) {
    return piece.IsDisabled() ? nullptr : &piece.ActiveLayer()->PiecePropertyMerge();
}

void PiecesMergeSystem::DoUpgradeOrUpdateCurrentMerge(PieceMergeProperty& mergeProperty, Piece& piece) {
    if (mergeProperty.HasToIncValue()) return DoUpgrade(piece);
    if (!piece.PieceLogic().CanAct() || piece.PiecePhysics().IsSleeping()) return;
    if (!std::exchange(_hasLookedAround, true)) _pieceMergeSelector.LookAround();
    const auto [partner, score] = _pieceMergeSelector.SelectPieceToMerge(piece, mergeProperty.MagnetRadius());
    if (partner) _currentMerge.Update(piece, *partner, score);
}

void PiecesMergeSystem::DoUpgrade(Piece& piece) { AddAction<PieceIncValueAction>(piece, _piecesManager); }

void PiecesMergeSystem::TryToDoMerge() {
    Piece *first = _currentMerge.Origin(), *second = _currentMerge.Destination();
    const bool hasPair = _currentMerge.Valid() && first && second;
    _currentMerge.Reset();
    if (!hasPair) return;
    _piecesSorter.SortPieces(first, second);
    AddAction<PieceSystemActionMerge>(*first, *second, _piecesManager, _orbSystem, _hapticManager);
}
