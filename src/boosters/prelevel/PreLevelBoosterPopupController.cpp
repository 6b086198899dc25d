#include "boosters/prelevel/PreLevelBoosterPopupController.h"

#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "boosters/prelevel/popup/BuyPreLevelBooster.h"
#include "boosters/prelevel/popup/PreLevelBoostersPopup.h"
#include "core/messages/GameplayMessages.h"
#include "core/services/ServiceLocator.h"
#include "economy/rewards/IconRewardsData.h"
#include "engine/streams/Broker.h"
#include "game/player/PlayerDataSystem.h"
#include "layers/balls/FruitSkin.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "level/data/format/LevelData.h"
#include "level/data/format/LevelDefinition.h"
#include "level/goals/GoalDefinition.h"
#include "services/game_server/NakamaServerSystem.h"
#include "ui/screens/UiSystem.h"

namespace {
PlayerData& Player() { return *ServiceLocator::GetService<PlayerDataSystem>()->PlayerData(); }

std::vector<GoalDefinition> GoalsOf(const LevelInfo& level) {
    if (!level.definition) return {};
    return level.definition->LevelData().LevelGoalsData().Goals();
}
}  // namespace

PreLevelBoosterPopupController::PreLevelBoosterPopupController()
    : _buyPreLevelBoosterController(std::make_unique<BuyPreLevelBoosterController>()) {}
PreLevelBoosterPopupController::~PreLevelBoosterPopupController() {
    if (_popup) UiSystem::CloseScreen<PreLevelBoostersPopup>();  // nobody would hear of its taps
}

void PreLevelBoosterPopupController::Show(bool isRetry, Callback playAction, Callback closeAction) {
    if (_popup) return;
    _preLevelBoostersSystem = ServiceLocator::GetService<PrelevelBoostersSystem>();
    _selectionOfRunningLevel =
        isRetry ? _preLevelBoostersSystem->SelectedBoosters() : PrelevelBoostersSystem::Selection();
    _preLevelBoostersSystem->ClearActiveBoosters();

    auto& progression = Player().PlayerProgressionData();
    const auto play = [&] {
        if (playAction) playAction();
    };
    const bool isBonusLevel = FruitSkin::IsOn();  // which is played as it is
    if (isBonusLevel || progression.CurrentLevel() < _preLevelBoostersSystem->PopUpUnlockLevel) return play();

    const LevelInfo& level = progression.PlayLevelInfo();
    const Ref controller(this);
    const auto whileHere = [controller](void (PreLevelBoosterPopupController::*call)()) {
        return [controller, call] {
            if (controller) (controller.Get()->*call)();
        };
    };
    _popup = UiSystem::ShowScreen<PreLevelBoostersPopup>(
        [&](PreLevelBoostersPopup& popup) {
            popup.Init(progression.CurrentLevel(), isRetry ? "ID_RETRY" : "ID_PLAY", GoalsOf(level),
                       whileHere(&PreLevelBoosterPopupController::CloseAndPlayAction),
                       closeAction ? whileHere(&PreLevelBoosterPopupController::ClosePopup) : Callback());
        },
        [controller, isRetry] {
            if (controller && controller->_popup && !isRetry) controller->_popup->ShowOnBoarding();
        });
    if (!_popup) return play();
    _playAction = std::move(playAction);
    _closeAction = std::move(closeAction);
    for (const PreLevelBoosterDef& booster : _preLevelBoostersSystem->PreLevelBoosterDefs())
        AddSlot(booster, level.level);
    SubscribeToEvents();
}

// --- what closes it

void PreLevelBoosterPopupController::SubscribeToEvents() {
    if (const auto* server = ServiceLocator::GetService<NakamaServerSystem>())
        _disposables += server->Server().accountMerged.Subscribe([this] { ClosePopup(); });
    _disposables += Broker::On<GlobalGameMessages::GameplayMessages::StartTutorial>().Subscribe(
        [this](const auto& message) { TutorialStarted(message.TutorialID); });
}

void PreLevelBoosterPopupController::TutorialStarted(const std::string& tutorialId) {
    if (_popup && tutorialId != _popup->TutorialId()) ClosePopup();
}

// Chosen are only those that were paid for the level that is still being played.
void PreLevelBoosterPopupController::ClosePopup() {
    if (!_popup) return;
    _preLevelBoostersSystem->ClearActiveBoosters();
    for (const auto& [type, count] : _selectionOfRunningLevel)
        _preLevelBoostersSystem->ActivatePreLevelBooster(type, count);
    Close(std::move(_closeAction));
}

// A second tap while it goes pays nothing.
void PreLevelBoosterPopupController::CloseAndPlayAction() {
    if (!_popup) return;
    _preLevelBoostersSystem->ConsumeSelectedBoosters();
    Close(std::move(_playAction));
}

void PreLevelBoosterPopupController::Close(Callback onRemoved) {
    _popup = nullptr;
    _disposables.Clear();
    _buyPreLevelBoosterController->ClosePopup();
    _playAction = _closeAction = {};
    // It may be gone only after the level that it belongs to.
    UiSystem::CloseScreen<PreLevelBoostersPopup>([controller = Ref(this), onRemoved = std::move(onRemoved)] {
        if (controller && onRemoved) onRemoved();
    });
}

// --- the slots

void PreLevelBoosterPopupController::AddSlot(const PreLevelBoosterDef& booster, int level) {
    const auto* owned = Player().PreLevelBoostersInventory().GetPreLevelBoosterByType(booster.Type());
    const int amount = owned ? owned->AmountForNextAttempt() : 0;
    const std::int64_t infiniteEnd = owned ? owned->EndOfInfinitePreboosterTimeStampSeconds() : 0;
    const int playerLevel = Player().PlayerProgressionData().CurrentLevel();
    const ERewardType reward = PreLevelBoosterDef::GetRewardFromPreLevelBooster(booster.Type(), infiniteEnd > 0);
    Sprite* icon = ServiceLocator::GetService<GameSettings>()->GameData().IconRewardsData().GetIconByType(reward);

    PreLevelBoosterSlot& slot = _popup->AddSlot(booster.Type(), playerLevel == booster.UnlockLevel());
    slot.Init(playerLevel < booster.UnlockLevel(), icon, amount, booster.Type(), infiniteEnd, level,
              {.available = [this](auto& chosen) { SlotSelectedCallback(chosen); },
               .unActive = [this](auto& left) { SlotUnselectedCallback(left); },
               .empty = [this](auto& empty) { SlotEmptyCallback(empty); }});
    if (infiniteEnd == 0) return;
    slot.SetSelected();
    SlotSelectedCallback(slot);
}

void PreLevelBoosterPopupController::SlotSelectedCallback(PreLevelBoosterSlot& slot) {
    _preLevelBoostersSystem->ActivatePreLevelBooster(slot.BoosterType(), 1);
}

void PreLevelBoosterPopupController::SlotUnselectedCallback(PreLevelBoosterSlot& slot) {
    if (!slot.IsInfinite()) _preLevelBoostersSystem->DeActivatePreLevelBooster(slot.BoosterType());
}

void PreLevelBoosterPopupController::SlotEmptyCallback(PreLevelBoosterSlot& slot) {
    const PreLevelBoosterDef* booster = _preLevelBoostersSystem->GetPreLevelBoosterDefByType(slot.BoosterType());
    if (!booster) return;
    _buyPreLevelBoosterController->Show(*booster, [controller = Ref(this), slot = Ref(slot)] {
        if (controller && controller->_popup && slot) controller->UpdateSlot(*slot);
    });
}

// What was just bought is taken along.
void PreLevelBoosterPopupController::UpdateSlot(PreLevelBoosterSlot& slot) {
    const int amount = Player().PreLevelBoostersInventory().GetBoosterData(slot.BoosterType()).AmountForNextAttempt();
    if (amount <= 0) return;
    slot.SetAmount(amount);
    slot.SetSelected();
    SlotSelectedCallback(slot);
}
