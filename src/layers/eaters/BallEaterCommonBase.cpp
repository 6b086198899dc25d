#include "layers/eaters/BallEaterCommonBase.h"

#include "layers/eaters/BallEaterRenderer.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

bool BallEaterCommonBase::CanEatPiece(const PieceValue& value, bool isActing, const BallsToEat& ballsToEat) const {
    return !isActing && _currentIndex < int(ballsToEat.size()) && value == ballsToEat[_currentIndex];
}

void BallEaterCommonBase::EatBall(SceneObject& ball, std::function<void()> onEaten) {
    _ballEaterRenderer->EatBall(ball, std::move(onEaten));
}

void BallEaterCommonBase::OnBallEaten(const std::string& sound, const BallsToEat& ballsToEat) {
    SoundsSystem::Play(SoundIds::PizzaTakeDamage(false));
    if (!sound.empty()) SoundsSystem::Play(sound);
    ++_currentIndex;
    SetNextBallToEat(ballsToEat);
}

void BallEaterCommonBase::SetNextBallToEat(const BallsToEat& ballsToEat) {
    if (_currentIndex >= int(ballsToEat.size())) return;
    _ballEaterRenderer->UpdateBallToEat(ballsToEat[_currentIndex]);
    _ballEaterRenderer->ShowFollowing(std::span(ballsToEat).subspan(std::size_t(_currentIndex) + 1));
}

void BallEaterCommonBase::DestroyBallEater() {
    SoundsSystem::Play(SoundIds::PizzaTakeDamage(true));
    _ballEaterRenderer->DestroyEffect();
}
