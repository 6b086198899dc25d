#include "level/goals/ClearScoreSystem.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Gameplay.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "hud/score/ClearScoreUi.h"
#include "level/flow/LevelSnapshot.h"
#include "level/goals/DebugPanelClearScore.h"

REGISTER_ASSET(ClearScoreSystem);

using Tamber::Data::Remote::Config::Model::RCM_ClearScore;

void ClearScoreSystem::OnAllSystemsReady() {
    SetupSettings();
    DebugPanels::DebugOptionsPanel::AddOptionContainer(std::make_shared<DebugPanelClearScore>(*this));
}

void ClearScoreSystem::SetupSettings() {
    const auto* settings = _remoteSettingsSystem->GetConfigModel<RCM_ClearScore>();
    if (!settings) return Log::Error("the sheet ClearScore has no record to play with");
    _mergePoints = settings->MergePoints();
    _comboPoints = settings->ComboPoints();
    _blockerDestroyedPoints = settings->BlockerDestroyedPoints();
    _goalCollectedPoints = settings->GoalCollectedPoints();
    _remainingMovesPoints = settings->RemainingMovesPoints();
    _blockersToIgnoreInScore = PieceLayerType::GetPieceLayerTypesFromName(settings->BlockersToIgnoreInScore());
    _goalsThatScore = PieceLayerType::GetPieceLayerTypesFromName(settings->GoalsThatScore());
}

int ClearScoreSystem::GetComboPoints(int step) const {
    const int last = int(_comboPoints.size()) - 1;
    return last < 0 ? 0 : _comboPoints[std::clamp(step - 2, 0, last)];
}

// So many moves are left only where they aren't counted.
int ClearScoreSystem::GetPointsFromRemainingMoves() const {
    constexpr int kInfiniteMoves = 100;
    const int moves = _currentLevelSnapshot->RemainingMoves();
    return moves >= kInfiniteMoves ? 0 : moves * _remainingMovesPoints;
}

void ClearScoreSystem::SetDependency(ClearScoreUi* clearScoreUi) { _clearScoreUi = clearScoreUi; }

void ClearScoreSystem::DEBUG_DoCombo(int comboIndex) {
    if (comboIndex > 1 && _clearScoreUi) _clearScoreUi->OnCombo(comboIndex, GetComboPoints(comboIndex));
}

void ClearScoreSystem::SetScoreAndMoves(int score, int moves) {
    if (moves > 0 && score >= 0 && _clearScoreUi) _clearScoreUi->SetScoreAndMoves(score, moves);
}
