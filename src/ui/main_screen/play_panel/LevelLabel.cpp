#include "ui/main_screen/play_panel/LevelLabel.h"

#include "core/services/ServiceLocator.h"
#include "engine/animation/Animator.h"
#include "engine/streams/Timers.h"
#include "engine/ui/graphics/Label.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "level/goals/GameScoreSystem.h"
#include "tutorials/TutorialSystem.h"

REGISTER_COMPONENT(LevelLabel);

void LevelLabel::Awake() {
    _tutorialSystem = ServiceLocator::GetService<TutorialSystem>();
    _scoreSystem = ServiceLocator::GetService<GameScoreSystem>();
    _playerData = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
}

int LevelLabel::CurrentLevel() const { return _playerData->PlayerProgressionData().CurrentLevel(); }

void LevelLabel::Init() {
    if (currentLevelValue == 0 || currentLevelValue > CurrentLevel()) currentLevelValue = CurrentLevel();
    SetCurrentLevelText();
    if (CurrentLevel() > currentLevelValue) UpdateLevelLabel();
    _stateUpdated = _playerData->StateUpdatedFromServer().Subscribe([this](bool) {
        currentLevelValue = CurrentLevel();
        SetCurrentLevelText();
    });
}

void LevelLabel::SetCurrentLevelText() { _params->SetParameter("LEVEL", fmt::to_string(currentLevelValue)); }

void LevelLabel::UpdateLevelLabel() {
    const auto change = [this] {
        currentLevelValue = CurrentLevel();
        SetCurrentLevelText();
    };
    if (_tutorialSystem->ActiveTutorialSequence().Get() || !doLevelAnimation) return change();
    const int stars = _scoreSystem->StarsEarnedForLevel();
    const float delay = stars > 0 ? initialStarsAnimationDelay + perStarAnimationDelay * float(stars) : noStarsDelay;
    _change = Timers::After(delay, [this, change] {
        if (changeAnimation) changeAnimation->SetTrigger("UnlockLevel");
        change();
    });
}
