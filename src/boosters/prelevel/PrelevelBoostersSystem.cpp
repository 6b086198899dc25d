#include "boosters/prelevel/PrelevelBoostersSystem.h"

#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "core/messages/GameplayMessages.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/TransactionInfo.h"
#include "economy/shop/purchases/PurchaseSystem.h"
#include "engine/base/Random.h"
#include "engine/streams/Broker.h"
#include "game/player/PlayerDataSystem.h"
#include "pieces/Piece.h"
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"
#include "ui/screens/UiScreen.h"

REGISTER_ASSET(PrelevelBoostersSystem);

namespace {
TransactionInfo BeforeLevel() {
    return {.location = TransactionLocation::PreLevelBoosters,
            .placement = Tracking::TransactionPlacement::pre_game_booster_popup,
            .subPlacement = Tracking::TransactionSubPlacement::from_level};
}

const std::map<PreLevelBoosterType, PieceLayerTypes> kLayers{
    {PreLevelBoosterType::Firework, PieceLayerTypes::Firework},
    {PreLevelBoosterType::Dynamite, PieceLayerTypes::Dynamite},
    {PreLevelBoosterType::Star, PieceLayerTypes::Star},
    {PreLevelBoosterType::SuperStar, PieceLayerTypes::SuperStar}};
}  // namespace

void PrelevelBoostersSystem::OnAllSystemsReady() {
    PopUpUnlockLevel = _settings->UnlockLevel();
    _shots = Broker::On<GlobalGameMessages::GameplayMessages::ShootPerformedMessage>().Subscribe(
        [this] { _playerDataSystem->PlayerData()->PreLevelBoostersInventory().LoseStakes(); });
}

const PreLevelBoosterDef* PrelevelBoostersSystem::GetPreLevelBoosterDefByType(PreLevelBoosterType type) const {
    const auto found = std::ranges::find(PreLevelBoosterDefs(), type, &PreLevelBoosterDef::Type);
    return found != PreLevelBoosterDefs().end() ? &*found : nullptr;
}

// One that was endless when it was chosen may have run out since. Who owns none of it goes without.
void PrelevelBoostersSystem::ConsumeSelectedBoosters() {
    GiveBackUntried();
    auto& inventory = _playerDataSystem->PlayerData()->PreLevelBoostersInventory();
    std::erase_if(_selectedBoosters, [&](const auto& selected) {
        const PreLevelBoosterType type = selected.first;
        if (inventory.GetInfinitePreBoosterDurationSeconds(type) > 0) return false;
        if (inventory.GetBoosterAmountOfType(type) <= 0) return true;
        inventory.ConsumePreLevelBooster(type, 1, false, BeforeLevel());
        inventory.GetBoosterData(type).PutAtStake(1);
        return false;
    });
}

void PrelevelBoostersSystem::GiveBackUntried() {
    _playerDataSystem->PlayerData()->PreLevelBoostersInventory().GiveBackStakes();
}

void PrelevelBoostersSystem::BuyPreLevelBooster(UiScreen& popup, const PreLevelBoosterDef& booster,
                                                std::function<void()> onSuccess, std::function<void()> onFailure) {
    const auto whileOpen = [screen = Ref(popup)](std::function<void()> call) {
        return [screen, call = std::move(call)](const auto&) {
            if (screen && call) call();
        };
    };
    ServiceLocator::GetService<Purchases::PurchaseSystem>()
        ->Buy(BeforeLevel(), booster.ProductDefinition())
        ->Subscribe(whileOpen(std::move(onSuccess)), whileOpen(std::move(onFailure)))
        .Forget();
}

// --- the balls

void PrelevelBoostersSystem::ModifyPiece(PieceDefinition& piece, PreLevelBoosterType type) const {
    if (const auto found = kLayers.find(type); found != kLayers.end())
        piece.AddLayerDef(PieceLayerDefsFactory::CreatePieceLayerDef(found->second));
}

void PrelevelBoostersSystem::TakeBack(const PieceDefinition& piece) {
    for (const auto& [type, layer] : kLayers)
        if (piece.HasLayer(layer)) ++_selectedBoosters[type];
}

bool PrelevelBoostersSystem::ModifyPieceAndConsumePreLevelBooster(PieceDefinition& piece) {
    if (_selectedBoosters.empty()) return false;
    const auto chosen = std::next(_selectedBoosters.begin(), Random::Range(0, int(_selectedBoosters.size())));
    ModifyPiece(piece, chosen->first);
    if (--chosen->second < 1) _selectedBoosters.erase(chosen);
    return true;
}

std::vector<PieceLayerTypes> PrelevelBoostersSystem::PowerUpsLeft(const std::vector<Ref<Piece>>& launcher) const {
    const auto& inventory = _playerDataSystem->PlayerData()->PreLevelBoostersInventory();
    std::vector<PieceLayerTypes> left;
    for (const auto& [type, layer] : kLayers) {
        const auto selected = _selectedBoosters.find(type);
        const auto* owned = inventory.GetPreLevelBoosterByType(type);
        const auto loaded = std::ranges::count_if(launcher, [layer = layer](const Ref<Piece>& piece) {
            return piece && piece->PieceDefinition().HasLayer(layer);
        });
        const int count = int(loaded) + (selected != _selectedBoosters.end() ? selected->second : 0) -
                          (owned ? owned->AmountForNextAttempt() - owned->Amount() : 0);
        left.insert(left.end(), std::size_t(std::max(count, 0)), layer);
    }
    return left;
}

void PrelevelBoostersSystem::BringAgain(const std::vector<PieceLayerTypes>& powerUps) {
    for (const auto& [type, layer] : kLayers)
        if (const auto count = std::ranges::count(powerUps, layer)) _selectedBoosters[type] += int(count);
}

PreLevelBoosterType PrelevelBoostersSystem::GetRvShooterRandomBooster() const {
    std::vector<PreLevelBoosterType> types;
    for (const PreLevelBoosterDef& booster : PreLevelBoosterDefs())
        if (booster.Type() != PreLevelBoosterType::SuperStar) types.push_back(booster.Type());
    return types.empty() ? PreLevelBoosterType::None : types[std::size_t(Random::Range(0, int(types.size())))];
}
