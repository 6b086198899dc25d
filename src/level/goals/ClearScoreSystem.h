#pragma once
#include <vector>

#include "core/services/AssetSystem.h"
#include "pieces/layers/definitions/PieceLayerTypes.h"

class ClearScoreUi;
class HudController;
class LevelSnapshot;
class RemoteSettingsSystem;

// How many points everything on the board gives, as the configuration has it.
class ClearScoreSystem : public AssetSystem {
public:
    void OnAllSystemsReady() override;

    const std::vector<PieceLayerTypes>& BlockersToIgnoreInScore() const { return _blockersToIgnoreInScore; }
    const std::vector<PieceLayerTypes>& GoalsThatScore() const { return _goalsThatScore; }
    int MergePoints() const { return _mergePoints; }
    int BlockerDestroyedPoints() const { return _blockerDestroyedPoints; }
    int GoalCollectedPoints() const { return _goalCollectedPoints; }
    int RemainingMovesPoints() const { return _remainingMovesPoints; }
    int GetComboPoints(int step) const;  // from the second merge of a chain on; beyond the list as its last
    int GetPointsFromRemainingMoves() const;

    // --- who shows them; none between levels
    ::HudController* HudController() const { return _hudController; }
    void SetHudController(::HudController* hudController) { _hudController = hudController; }
    void SetDependency(ClearScoreUi* clearScoreUi);

    void DEBUG_DoCombo(int comboIndex);
    void SetScoreAndMoves(int score, int moves);

    FIELDS(_remoteSettingsSystem, _currentLevelSnapshot)

private:
    void SetupSettings();

    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<LevelSnapshot> _currentLevelSnapshot;
    std::vector<PieceLayerTypes> _blockersToIgnoreInScore, _goalsThatScore;
    int _mergePoints = 0;
    std::vector<int> _comboPoints;
    int _blockerDestroyedPoints = 0, _goalCollectedPoints = 0, _remainingMovesPoints = 0;
    ::HudController* _hudController = nullptr;
    Ref<ClearScoreUi> _clearScoreUi;
};
