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
    const std::span left = std::span(ballsToEat).subspan(std::min(std::size_t(_currentIndex), ballsToEat.size()));
    if (!left.empty()) _ballEaterRenderer->UpdateBallToEat(left.front());
    _ballEaterRenderer->ShowFollowing(left.empty() ? left : left.subspan(1));
}

void BallEaterCommonBase::DestroyBallEater() {
    SoundsSystem::Play(SoundIds::PizzaTakeDamage(true));
    _ballEaterRenderer->DestroyEffect();
}
