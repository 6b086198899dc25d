#include "debug/shortcuts/ShortCutKinds.h"

#include <csignal>

#include "boosters/BoosterInventory.h"
#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "city/CityController.h"
#include "core/time/GameTime.h"
#include "core/time/TimeUtils.h"
#include "debug/containers/Player.h"
#include "debug/utilities/IphoneTestScreen.h"
#include "economy/currencies/LivesDefinition.h"
#include "economy/currencies/LivesProgressionData.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/currencies/TransactionInfo.h"
#include "economy/shop/promotions/PromotionsSystem.h"
#include "engine/assets/Files.h"
#include "engine/assets/Terms.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/World.h"
#include "game/boot/Main.h"
#include "level/board/Level.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/format/LevelDefinition.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/goals/GoalsSystem.h"
#include "pieces/making/PiecesManager.h"
#include "presentation/camera/RigCameraController.h"
#include "shooter/launcher/Shooter.h"
#include "shooter/orb/OrbSystem.h"
#include "ui/screens/UiSystem.h"

namespace DebugPanels {
namespace {
const TransactionInfo kCheat{.location = TransactionLocation::Cheat};

template <class Place>
void In(void (*change)(Place& place)) {
    if (auto* place = World::FindFirst<Place>()) change(*place);
}
GameSettings& Settings() { return *ServiceLocator::GetService<GameSettings>(); }
void Switch(bool& flag) { flag = !flag; }
}  // namespace

// --- in a level

void ShortCutActions::RetryLevel() {
    In<LevelsBasedGameplay>([](auto& level) { level.RetryLevel(/*livesPurchased=*/false); });
}
void ShortCutActions::LoseLevel() {
    In<LevelsBasedGameplay>([](auto& level) { level.ForceLoseGame(); });
}
void ShortCutActions::FillOrb() {
    In<LevelsBasedGameplay>([](auto& level) { level.OrbSystem().ForceFill(); });
}
void ShortCutActions::Give21Moves() {
    In<LevelsBasedGameplay>([](auto& level) { level.ForceMoves(21); });
}
void ShortCutActions::SwitchPhysicsSleepAlert() { Switch(Settings().DebugSettings().physicsSleepAlert); }
void ShortCutActions::ShowNextPieceInfo() {
    using enum GameDebugSettings::ShowState;
    auto& shown = Settings().DebugSettings().DebugShowState;
    shown = shown == HEALTH ? NUMBER : GameDebugSettings::ShowState(int(shown) + 1);
}
void ShortCutActions::SwitchAutomaticShooter() { Switch(Settings().DebugSettings().automaticShooter); }
void ShortCutActions::SwitchMerges() { Switch(Settings().DebugSettings().mergeAllowed); }
void ShortCutActions::ShakeCamera() {
    In<RigCameraController>([](auto& camera) { camera.DoShake(/*intensity=*/1, /*duration=*/10); });
}

// As it lies, with the moves and goals that are left: the line "level FILE" plays it.
void ShortCutActions::SaveBoardAsLevel() {
    In<LevelsBasedGameplay>([](auto& gameplay) {
        LevelDefinition saved;
        saved.LevelData() = gameplay.CurrentLevel()->LevelDefinition().LevelData();
        std::vector<PieceDefinition> pieces;
        for (const Piece* piece : gameplay.PiecesManager().GameplayPieces()) {
            if (piece->PieceLogic().IsInShooter() || piece->IsDisabled()) continue;
            PieceDefinition& lying = pieces.emplace_back(piece->PieceLogic().PieceId(), piece->Value());
            lying.SetPosition(piece->Owner().Position());
            lying.SetRotation(piece->Owner().Rotation());
            for (LayerDef& layer : piece->PieceLayers().DefinitionsNow()) lying.AddLayerDef(std::move(layer));
        }
        saved.LevelData().LevelLayout().SetPieces(std::move(pieces));
        saved.LevelData().OverrideMoves(gameplay.LevelSnapshot().RemainingMoves());
        saved.LevelData().LevelGoalsData().Goals() = gameplay.GoalsSystem().CurrentGoals();
        const auto file = Files::DataFolder() / "board.json";
        Files::Replace(file, LevelDefinition::Serialize(saved));
        Log::Info(fmt::format("The board is saved as {}", file.string()));
    });
}

void WinLevelShortCut::Execute() {
    if (auto* level = World::FindFirst<LevelsBasedGameplay>())
        level->GoalsSystem().DEBUG_ForceGameWin();
    else if (auto* city = World::FindFirst<CityController>())
        city->ForceLevelUp(_amount);
}
std::string WinLevelShortCut::ShortCutInfo() const {
    return fmt::format("Win Level or Level up meta with {} stars", _amount);
}

void PieceInBoardShortCut::Execute(const Vec2& screenPosition, const PieceDefinition& piece) {
    const auto* level = World::FindFirst<LevelsBasedGameplay>();
    const Camera* camera = RigCameraController::GetCamera();
    if (!level || !camera) return;
    const float depth = -camera->Owner().Position().z;
    level->PiecesManager().CreateNoNotifiedPiece(piece, camera->ScreenToWorldPoint(Vec3(screenPosition, depth)));
}
std::string PieceInBoardShortCut::ShortCutInfo() const {
    return fmt::format("Create a new {0} in board{0}", _pieceName);
}

void PieceInShooterShortCut::Execute(int tier) {
    if (const auto* level = World::FindFirst<LevelsBasedGameplay>()) level->Shooter().ChangePieceInShooter(tier);
}
std::string PieceInShooterShortCut::ShortCutInfo() const {
    return fmt::format("Change Piece In Shooter to tier in level {}", _levelPieceTier);
}

// --- what the player has

void ShortCutActions::ResetPlayerData() { Player().Reset(); }
void ShortCutActions::EmptyLives() { Player().LivesData().SetLives(0, GameTime::CurrentGameTimeTimestamp()); }
void ShortCutActions::RefillLives() {
    Player().LivesData().SetLives(ServiceLocator::GetService<LivesSystem>()->MaxLives(), TimeUtils::Timestamp());
}
void ShortCutActions::SwitchTimeForNewLive() {
    Settings().GameData().LivesDefinition().DebugSwitchSecondsForNewLives();
}
void ShortCutActions::ResetShopOffers() { ServiceLocator::GetService<PromotionsSystem>()->DebugResetData(); }
void ShortCutActions::BuildRandom() {
    In<CityController>([](auto& city) { city.BuildRandom(); });
}

void BoostersShortCut::Execute() {
    for (const auto& [name, type] : EnumNames<Boosters::BoosterTypes>::kAll)
        if (type != Boosters::BoosterTypes::INVALID) AddBooster(type);
    AddPreLevelBooster(PreLevelBoosterType::Dynamite, 1, /*isInfinite=*/false);
}
void BoostersShortCut::AddBooster(Boosters::BoosterTypes type) {
    Player().BoosterInventory().AddBooster(type, 1, kCheat);
}
void BoostersShortCut::AddPreLevelBooster(PreLevelBoosterType type, int amount, bool isInfinite) {
    Player().PreLevelBoostersInventory().AddPreLevelBooster(type, amount, isInfinite, kCheat);
}

// --- the program

void ShortCutActions::SwitchPhoneFrame() {
    if (UiSystem::GetStackedUiScreen<IphoneTestScreen>())
        UiSystem::CloseScreen<IphoneTestScreen>();
    else
        UiSystem::ShowScreen<IphoneTestScreen>();
}
void ShortCutActions::SwitchUiCamera() {
    Camera& camera = UiSystem::Instance()->GetCamera();
    camera.SetEnabled(!camera.IsEnabled());
}
void ShortCutActions::ChooseNextLanguage() {
    const std::vector<std::string> languages = Terms::Languages();
    const auto current = std::ranges::find(languages, Terms::Language());
    const bool isLast = current == languages.end() || current + 1 == languages.end();
    Terms::SetLanguage(isLast ? languages.front() : *(current + 1));
    Main::SetupTimeUtilsLanguage();
}
void ShortCutActions::Crash() { std::raise(SIGABRT); }

float TimeScaleShortCut::Next() const { return std::max(Clock::Scale() + _step, 0.f); }
void TimeScaleShortCut::Execute() { Clock::SetScale(Next()); }
std::string TimeScaleShortCut::ShortCutInfo() const {
    return fmt::format("{} Time Scale by {} : {} => {}", _step < 0 ? "Decrease" : "Increase", std::abs(_step),
                       Clock::Scale(), Next());
}

void FrameStepShortCut::Execute() {
    _active = !Input::IsKeyHeld("RightShift");
    Clock::SetScale(1);
}
void FrameStepShortCut::Update() {
    if (!_active) return;
    _active = !(Input::IsKeyHeld("RightShift") && Input::IsKeyHeld("Minus"));
    Clock::SetScale(_active ? 0 : 1);
}

void EnablePhysicsShorcut::Execute() { Physics::SetAutomatic(std::exchange(_enable, !_enable)); }

}  // namespace DebugPanels
