#include "hud/level_end/won/ClearScoreLevelWonScreen.h"

#include "core/services/ServiceLocator.h"
#include "engine/animation/Animator.h"
#include "engine/ui/graphics/Label.h"
#include "hud/HudController.h"
#include "hud/level_end/won/ClearScoreEndLevelSequence.h"
#include "hud/level_end/won/ClearScoreLevelWonScreenStar.h"
#include "level/flow/LevelSnapshot.h"
#include "level/goals/ClearScoreSystem.h"
#include "services/ads/RvButton.h"

REGISTER_COMPONENT(ClearScoreLevelWonScreen);

void ClearScoreLevelWonScreen::OnInit() {
    _animator->SetTrigger(ShowHash);
    InitStars([this] { OnStarFilled(); });
}

// The score may have grown after it was counted: what was earned is full in any case.
void ClearScoreLevelWonScreen::OnIdleEvent() {
    FillStars([this] {
        FillEarnedStars(_starsCount);
        LevelWonScreen::UpdateButtonsState();
    });
}

void ClearScoreLevelWonScreen::OnStarFilled() {
    CountStarOnBar();
    if (!_rvClicked && !_isClosed) OnAddStartEvent();
}

void ClearScoreLevelWonScreen::OnAddStartEvent() {
    if (_currentStars < kMaxStars) ++_currentStars;
}

void ClearScoreLevelWonScreen::OnAddStartRvEvent() {
    _rvGetStarsButton->Owner().SetActive(false);
    _currentStars = _starsCount;
    --_currentIdle;
    ++_starsCount;
    FillNextStar();
}

void ClearScoreLevelWonScreen::OnCloseClicked() {
    EndFilling(_starsCount);
    LevelWonScreen::OnCloseClicked();
}

void ClearScoreLevelWonScreen::DEBUG_PlayScoreToStarsAnim() {
    DEBUG_ResetStars();
    _currentLevelSnapshot->ForceMoves(_currentLevelSnapshot->MovesAvailableInLevel().Get());
    if (HudController* hud = ServiceLocator::GetService<ClearScoreSystem>()->HudController()) {
        hud->DEBUG_ResetClearScoreAnims();
        hud->DEBUG_ClearScoreAddScoreFor3Stars();
        hud->SetMoves(_currentLevelSnapshot->RemainingMoves(), false);
    }
    OnIdleEvent();
}
