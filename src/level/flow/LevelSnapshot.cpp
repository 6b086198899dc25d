#include "level/flow/LevelSnapshot.h"

#include "boosters_hud/BoosterTypes.h"
#include "core/messages/GameplayMessages.h"
#include "economy/EconomyMessages.h"
#include "engine/assets/Assets.h"
#include "engine/streams/Broker.h"

REGISTER_ASSET(LevelSnapshot);

using namespace GlobalGameMessages;

// Also outside a level: what is spent in the city counts until the next reset.
void LevelSnapshot::OnEnable() {
    _disposable += Broker::On<EconomyMessages::CoinsSpendMessage>().Subscribe(
        [this](const auto& message) { CoinsInLevel += message.amount; });
    _disposable += Broker::On<GameplayMessages::BoosterUsedMessage>().Subscribe(
        [this](const auto& message) { CountBooster(message.Type); });
}

void LevelSnapshot::CountBooster(Boosters::BoosterTypes type) {
    switch (type) {
        case Boosters::BoosterTypes::HAMMER: ++_boosterInfo.Hammer; break;
        case Boosters::BoosterTypes::HORIZONTAL_LINE_BLAST: ++_boosterInfo.Glove; break;
        case Boosters::BoosterTypes::VERTICAL_LINE_BLAST: ++_boosterInfo.Drums; break;
        case Boosters::BoosterTypes::MAGIC_WAND: ++_boosterInfo.MagicWand; break;
        case Boosters::BoosterTypes::INVALID: break;
    }
}

void LevelSnapshot::DoEGP(bool paidWithCoins) {
    Reactive<int>& done = paidWithCoins ? _coinsEgpsDone : _rvEgpsDone;
    done.Set(done.Get() + 1);
    _movesAvailableInLevel.Set(_movesAvailableInLevel.Get() + std::exchange(_egpMoves, 0));
}

void LevelSnapshot::Reset() {
    CoinsInLevel = AdditionalMoves = 0;
    for (Reactive<int>* number : {&_coinsEgpsDone, &_rvEgpsDone, &_movesCounter, &_remainingGoals}) number->Set(0);
    _isRandomLevel = false;
    _boosterInfo = {};
    ResetOrb();
}

json::object LevelSnapshot::GetLevelEndContextData() const {
    json::object context = WriteFields(_boosterInfo).as_object();
    std::int64_t total = 0;
    for (const auto& [name, count] : context) total += count.as_int64();
    context["TotalBoostersUsed"] = total;
    return context;
}
