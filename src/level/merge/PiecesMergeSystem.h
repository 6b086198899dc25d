#pragma once
#include "level/flow/systems/GamePlaySystem.h"
#include "level/merge/Merge.h"
#include "level/merge/MergePiecesSorter.h"
#include "level/merge/PieceMergeSelector.h"

class HapticManager;
class OrbSystem;
class PieceChainReactionsAsset;
class PieceMergeProperty;
struct GameDebugSettings;

// Lets equal balls merge. In each physics step the best pair sets off.
class PiecesMergeSystem : public GamePlaySystem {
public:
    PiecesMergeSystem(PiecesManager& piecesManager, PieceChainReactionsAsset& chainReactions, OrbSystem& orbSystem);

protected:
    void OnUpdate() override;
    void OnFixedUpdate() override;

private:
    void CheckPiecesForMergeOrUpgrade();
    static PieceMergeProperty* GetMergeProperty(const Piece& piece);
    void DoUpgradeOrUpdateCurrentMerge(PieceMergeProperty& mergeProperty, Piece& piece);
    void TryToDoMerge();
    void DoUpgrade(Piece& piece);

    const GameDebugSettings& _debugSettings;
    OrbSystem& _orbSystem;
    HapticManager& _hapticManager;
    PieceChainReactionsAsset& _chainReactions;
    MergePiecesSorter _piecesSorter;
    PieceMergeSelector _pieceMergeSelector;
    class Merge _currentMerge;      // the physics library has a function of that name
    bool _hasLookedAround = false;  // in this step
};
