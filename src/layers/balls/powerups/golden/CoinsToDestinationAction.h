#pragma once
#include <functional>

#include "engine/base/Math.h"
#include "pieces/layers/PieceSystemAction.h"

class GoldenLayerCoin;
class PieceLayerGolden;
class RewardsSystem;

// The coins of a golden ball: they spring out of it, fly to the player's other coins, and are paid with the last one.
class CoinsToDestinationAction : public PieceSystemAction {
public:
    CoinsToDestinationAction(RewardsSystem& rewardsSystem, PieceLayerGolden& golden, const Vec3& destination,
                             const Rect& room, std::function<void()> onFinish);

    void Destroy() override;  // a level that ends pays what is still in the air

private:
    void OnCoinSprungOut();
    void OnCoinArrived();
    void Pay();

    RewardsSystem& _rewardsSystem;
    std::vector<Ref<GoldenLayerCoin>> _coins;
    Vec3 _destination;
    int _coinsArrive = 0;  // at the end of their first way, then of their second
    std::function<void()> _action;
};
