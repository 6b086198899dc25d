#include "level/flow/LevelSnapshot.h"

#include "boosters/BoosterTypes.h"
#include "core/messages/GameplayMessages.h"
#include "economy/currencies/EconomyMessages.h"
#include "engine/assets/Assets.h"
#include "engine/streams/Broker.h"
#include "level/data/format/LevelData.h"
#include "pieces/Piece.h"

REGISTER_ASSET(LevelSnapshot);

using namespace GlobalGameMessages;

LevelSnapshot::LevelSnapshot() = default;
LevelSnapshot::~LevelSnapshot() = default;

// --- the level

void LevelSnapshot::SetNewLevelData(const ::LevelData& levelData, std::string levelName, bool randomLevel) {
    _levelData = std::make_unique<::LevelData>(levelData);
    SetGoals(levelData.LevelGoalsData().Goals());
    Reset();
    OriginalMoves = _levelData->AvailableMoves();
    _movesAvailableInLevel.Set(OriginalMoves);
    _egpMoves = 0;
    LevelName = std::move(levelName);
    _isRandomLevel = randomLevel;
}

LevelGoalsData& LevelSnapshot::GoalsData() const { return _levelData->LevelGoalsData(); }

void LevelSnapshot::SetGoals(const std::vector<GoalDefinition>& goals) {
    std::vector<GoalDefinition> copies;
    for (const GoalDefinition& goal : goals) copies.push_back(goal.CopyForPlay());
    GoalsData().Goals() = std::move(copies);
}

void LevelSnapshot::ClearGoals() {
    if (_levelData) _levelData->ClearGoals();
}

int LevelSnapshot::GetGoalsLeft() const {
    return _levelData ? int(std::ranges::count_if(GoalsData().Goals(), &GoalDefinition::Amount)) : 0;
}

void LevelSnapshot::Reset() {
    CoinsInLevel = AdditionalMoves = 0;
    for (Reactive<int>* number : {&_coinsEgpsDone, &_rvEgpsDone, &_movesCounter}) number->Set(0);
    _remainingGoals.Set(_levelData ? int(GoalsData().Goals().size()) : 0);
    _isRandomLevel = false;
    _boosterInfo = {};
    ResetOrb();
}

void LevelSnapshot::DoEGP(bool paidWithCoins) {
    Reactive<int>& done = paidWithCoins ? _coinsEgpsDone : _rvEgpsDone;
    done.Set(done.Get() + 1);
    _movesAvailableInLevel.Set(_movesAvailableInLevel.Get() + std::exchange(_egpMoves, 0));
}

// --- what is used and spent

// Also outside a level: what is spent in the city counts until the next reset.
void LevelSnapshot::OnEnable() {
    _disposable += Broker::On<EconomyMessages::CoinsSpendMessage>().Subscribe(
        [this](const auto& message) { CoinsInLevel += message.amount; });
    _disposable += Broker::On<GameplayMessages::BoosterUsedMessage>().Subscribe(
        [this](const auto& message) { CountBooster(message.Type); });
    _disposable += Broker::On<GameplayMessages::ShootPerformedMessage>().Subscribe(
        [this](const auto& message) { CountPowerUp(message); });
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

void LevelSnapshot::CountPowerUp(const GameplayMessages::ShootPerformedMessage& message) {
    if (!message.ShootPiece || !message.ShootPiece->IsPowerUp()) return;
    switch (message.ShootPiece->ActiveLayer()->LayerType()) {
        case PieceLayerTypes::Firework: ++_boosterInfo.Firework; break;
        case PieceLayerTypes::Dynamite: ++_boosterInfo.Dynamite; break;
        case PieceLayerTypes::Star: ++_boosterInfo.Star; break;
        case PieceLayerTypes::SuperStar: ++_boosterInfo.Bottle; break;
        default: break;
    }
}

json::object LevelSnapshot::GetLevelEndContextData() const {
    json::object context = WriteFields(_boosterInfo).as_object();
    std::int64_t total = 0;
    for (const auto& [name, count] : context) total += count.as_int64();
    context["TotalBoostersUsed"] = total;
    if (!_levelData) return context;
    for (const GoalDefinition& goal : GoalsData().Goals()) context.emplace(goal.GetGoalKey(), goal.Amount());
    return context;
}
