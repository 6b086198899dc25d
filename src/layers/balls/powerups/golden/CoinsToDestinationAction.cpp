/*
 * Takes the coins of a golden ball through two flights and pays them once. They first spring out
 * together; when the last has done so they leave for the counter, and the last arrival pays. One
 * counter serves both flights, and an early end pays the full sum at once.
 */
#include "layers/balls/powerups/golden/CoinsToDestinationAction.h"

#include "economy/rewards/RewardsSystem.h"
#include "layers/balls/powerups/golden/GoldenLayerCoin.h"
#include "layers/balls/powerups/golden/PieceLayerGolden.h"
#include "presentation/animation/flights/ExplosionTransformAnimation.h"

CoinsToDestinationAction::CoinsToDestinationAction(RewardsSystem& rewardsSystem, PieceLayerGolden& golden,
                                                   const Vec3& destination, const Rect& room,
                                                   std::function<void()> onFinish)
    : _rewardsSystem(rewardsSystem), _destination(destination), _action(std::move(onFinish)) {
    ExplosionTransformAnimation explosion(golden.Position(), golden.ExplosionData(), room);
    for (GoldenLayerCoin* coin : golden.CreateCoinsEffect()) {
        _coins.emplace_back(coin);
        // A flight may outlast this action, so its callback checks that the action is still there.
        explosion.AddElementToAnimate(coin->Owner(), [self = Ref(this)] {
            if (self) self->OnCoinSprungOut();
        });
    }
    explosion.Start();
    // Without coins no callback would ever come, so the action finishes, and calls onFinish,
    // within its constructor.
    if (_coins.empty()) Pay();
}

void CoinsToDestinationAction::OnCoinSprungOut() {
    constexpr float _coinsMovementDelay = 0.1f;
    if (++_coinsArrive < int(_coins.size())) return;
    _coinsArrive = 0;
    for (std::size_t i = 0; i < _coins.size(); ++i)
        _coins[i]->GoToTarget(_destination, _coinsMovementDelay * float(i), [self = Ref(this)] {
            if (self) self->OnCoinArrived();
        });
}

void CoinsToDestinationAction::OnCoinArrived() {
    if (++_coinsArrive == int(_coins.size())) Pay();
}

void CoinsToDestinationAction::Pay() {
    if (!_coins.empty())
        _rewardsSystem.AddReward({ERewardType::Coins, int(_coins.size())},
                                 {.location = TransactionLocation::GoldenBall});
    // Finished before the callback, because PieceGoldenSystem asks there whether all actions are.
    FinishAction();
    if (const auto done = std::exchange(_action, nullptr)) done();
}

void CoinsToDestinationAction::Destroy() {
    // Keeps coins that were already paid from being paid again.
    if (Finished()) return;
    for (const Ref<GoldenLayerCoin>& coin : _coins)
        if (coin) coin->Owner().Destroy();
    Pay();
}
