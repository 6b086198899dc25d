/*
 * Moves a level from room to room and keeps a resumable level in the player's data. Init takes the
 * level, and may replace it with one built from the save; SetDependencies then adds launcher and
 * goals, and restores their state. When a lock is gone, the balls are rescaled, the next room's
 * pieces wake, and the camera travels; its arrival leads through the room's hide animation to
 * OnBoardTransitionEnd, which moves the launcher and gives control back. The transition flag
 * blocks saving in between.
 */
#include "level/board/MultipleRoomLevelSystem.h"

#include "boosters/prelevel/PrelevelBoostersSystem.h"
#include "core/messages/GameplayMessages.h"
#include "core/services/ServiceLocator.h"
#include "engine/scene/World.h"
#include "engine/streams/Broker.h"
#include "engine/streams/Timers.h"
#include "game/player/PlayerData.h"
#include "hud/HudController.h"
#include "layers/fixtures/water/Water.h"
#include "level/board/Level.h"
#include "level/board/LevelBoard.h"
#include "level/board/LevelsManager.h"
#include "level/board/LongLevelBoardPart.h"
#include "level/data/LevelProgressionData.h"
#include "level/data/PlayerProgressionData.h"
#include "level/data/format/LevelDefinition.h"
#include "level/flow/systems/GameplaySystems.h"
#include "level/goals/GameScoreSystem.h"
#include "level/goals/GoalsSystem.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/making/PiecesManager.h"
#include "presentation/camera/RigCameraController.h"
#include "services/tracking/GameTrackingSystem.h"
#include "shooter/launcher/Shooter.h"

using GlobalGameMessages::GameplayMessages::PieceRemovedMessage;

namespace {
// Pieces in the launcher are found by the same finder, so each search of the board has to leave
// them out.
bool IsOnBoard(const Piece& piece) { return !piece.PieceLogic().IsInShooter(); }
bool IsPlayableOnBoard(const Piece& piece) { return IsOnBoard(piece) && piece.PieceLogic().IsPlayable(); }
bool GrowsWithRoom(const Piece& piece) { return IsPlayableOnBoard(piece) && piece.IsBall(); }
bool IsLock(const Piece& piece) {
    return piece.HasActiveLayer() && piece.ActiveLayer()->LayerType() == PieceLayerTypes::Lock;
}
}  // namespace

MultipleRoomLevelSystem::MultipleRoomLevelSystem(HudController& hudController, RigCameraController& cameraController,
                                                 PiecesManager& piecesManager, PlayerData& playerData)
    : _hudController(hudController),
      _cameraController(cameraController),
      _piecesManager(piecesManager),
      _playerData(playerData) {}

// --- its life in a level

Level* MultipleRoomLevelSystem::Init(Level& level, LevelsManager& levelsManager) {
    constexpr double kBetweenSaves = 2;
    _isBoardTransitioning = _isRestored = false;
    _currentLevel = level;
    _loadPieces.clear();
    _piecesInFollowingBoards.clear();
    // Read before the pieces are hidden, because HidePiecesOfFollowingRooms depends on it.
    _needsToLoadFromPlayerData = Layout().NeedsToLoadFromPlayerData();
    HidePiecesOfFollowingRooms();
    if (!_needsToLoadFromPlayerData) return &level;
    _saveDisposable = Timers::Every(kBetweenSaves, [this] {
        // While a piece is acting this tick is skipped, and the next one two seconds later tries
        // again.
        if (!IsAnyPieceActing()) SaveProgress();
    });
    _isRestored = HasData(level.LevelDefinition());
    // After a restore the level passed in has been unloaded, so the caller must go on with the
    // returned one, or with none if it couldn't be built.
    return _isRestored ? LoadLevelFromPlayerData(levelsManager) : &level;
}

void MultipleRoomLevelSystem::SetDependencies(Shooter& shooter, GoalsSystem& goalsSystem,
                                              GameplaySystems& gameplaySystems) {
    _shooter = shooter;
    _goalsSystem = goalsSystem;
    _gameplaySystems = &gameplaySystems;
    if (_isRestored) ServiceLocator::GetService<PrelevelBoostersSystem>()->BringAgain(Saved().PowerUpsLeft());
    // A saved tier of 0 or less leaves the piece that the launcher already has.
    if (_isRestored && Saved().TierPieceInShooter() > 0) shooter.ChangePieceInShooter(Saved().TierPieceInShooter());
    if (_isRestored && Saved().TierPieceInQueue() > 0) shooter.ChangePieceInQueue(Saved().TierPieceInQueue());
    // The goals are added at full amount first, since RestoreGoals only overwrites the amounts of
    // goals that are there.
    AddRoomGoals(_isRestored ? _currentLevel->CurrentBoardPartIndex() : 0);
    if (_isRestored) RestoreGoals();
    UpdateGoalOfLock();
    // The number shown for the lock changes when a ball is eaten, so other removals are ignored.
    _ballEaten = Broker::On<PieceRemovedMessage>().Subscribe([this](const PieceRemovedMessage& message) {
        if (message.piece && message.piece->PieceLogic().IsEaten()) UpdateGoalOfLock();
    });
}

// The board was built anew, from its first room on.
void MultipleRoomLevelSystem::Restart() {
    _isBoardTransitioning = _isRestored = false;
    // A timer left from a transition would otherwise reset the goals in the middle of the new try.
    _hudIsHidden.End();
    _loadPieces.clear();
    _piecesInFollowingBoards.clear();
    // With one room nothing was hidden, no room goals were added and the launcher never moved on.
    if (Layout().LevelRooms().size() < 2) return;
    _shooter->Owner().SetPosition(_currentLevel->FirstShooterPosition());
    HidePiecesOfFollowingRooms();
    AddRoomGoals(0);
    _hudController.ResetGoalsUi();
}

void MultipleRoomLevelSystem::DeInit() {
    // These callbacks hold this system, so they end with the level. Clearing _currentLevel also
    // stops a camera callback that comes late, since both transition end steps check it.
    _saveDisposable.End();
    _ballEaten.End();
    _hudIsHidden.End();
    _currentLevel = nullptr;
}

const LevelLayout& MultipleRoomLevelSystem::Layout() const {
    return _currentLevel->LevelDefinition().LevelData().LevelLayout();
}

void MultipleRoomLevelSystem::AddRoomGoals(int firstRoom) {
    const auto& rooms = Layout().LevelRooms();
    std::vector<LevelGoalsData> goals;
    // The last room is left out: three rooms from the first give the goals of rooms 0 and 1, and
    // starting in room 2 adds none.
    for (int room = firstRoom; room + 1 < int(rooms.size()); ++room)
        goals.push_back(rooms[room]._goalsData.CopyForPlay());
    _goalsSystem->AddToGoalsData(std::move(goals));
}

LongLevelBoardPart* MultipleRoomLevelSystem::CurrentRoom() const {
    // The cast gives null for a board part that isn't a room of a long level, and the callers take
    // that as having no lock.
    return dynamic_cast<LongLevelBoardPart*>(_currentLevel->LevelBoard().CurrentLevelBoardPart());
}

void MultipleRoomLevelSystem::UpdateGoalOfLock() {
    if (const LongLevelBoardPart* room = CurrentRoom(); room && room->HasLock())
        _goalsSystem->SetBallsLeftForLock(room->BallsLeftToEat());
}

bool MultipleRoomLevelSystem::IsRoomAboutToOpen() const {
    const LongLevelBoardPart* room = CurrentRoom();
    // True in the gap between the last goal of the room and the removal of its lock.
    return room && room->HasLock() && _goalsSystem->HaveWonCurrentRoom();
}

// --- where the rooms are

Bounds MultipleRoomLevelSystem::GetIncreasedBoardBoundsBottomPart(int offset) const {
    constexpr Vec3 kRoomAround{10, 1.5f, 10};
    Bounds bounds = _currentLevel->GetBoardBoundsBottomPart(offset);
    // Adds 5 to the extents in x and z and 0.75 in y, so a piece that sticks out a little still
    // counts as in the room.
    bounds.extents += kRoomAround / 2.f;
    return bounds;
}

Vec3 MultipleRoomLevelSystem::GetBoardDiff(int from, int to) const {
    // Both numbers are relative to the current room. The way ahead is (0, 1) when a transition
    // starts and (-1, 0) when it ends, because the current room has moved on by then.
    return _currentLevel->GetLevelBoardPartLocalPosition(to) - _currentLevel->GetLevelBoardPartLocalPosition(from);
}

// A level that is kept has them all in play.
void MultipleRoomLevelSystem::HidePiecesOfFollowingRooms() {
    if (_needsToLoadFromPlayerData || Layout().LevelRooms().size() < 2) return;
    const Bounds room = GetIncreasedBoardBoundsBottomPart(0);
    // These pieces are remembered as well as switched off, since ShowPiecesInNextBoard wakes only
    // what is in this list.
    _piecesInFollowingBoards = _piecesManager.PieceFinder().GetPiecesByCondition(
        [&](const Piece& piece) { return IsOnBoard(piece) && !room.Contains(piece.Owner().Position()); });
    for (const Ref<Piece>& piece : _piecesInFollowingBoards) piece->Owner().SetActive(false);
}

// --- from one to the next: its lock breaks, the balls fall, the camera follows, and the launcher comes after it

// What is saved is the room as it was left; on their way the balls are in none.
void MultipleRoomLevelSystem::OnBoardTransitionStart() {
    // Saving has to come before the flag, because SaveProgress refuses once it is up. For the same
    // reason a second call during one transition leaves the save alone.
    SaveProgress();
    _isBoardTransitioning = true;
}

void MultipleRoomLevelSystem::OnLongLevelBoardCompleted() {
    constexpr float kSecondsToGrow = 1;
    constexpr double kUntilHudIsHidden = 0.4;
    OnBoardTransitionStart();
    _goalsSystem->OnRoomCompleted();  // what merges or breaks while it falls counts for the next room
    _gameplaySystems->OnBoardTransitionStart();
    // Has to come before the next room's pieces wake. It picks active balls only, so those still
    // hidden aren't scaled here and get their size in ShowPiecesInNextBoard.
    DoBallsScaleTransition(kSecondsToGrow);
    ShowPiecesInNextBoard();
    _hudController.DisableButtons();
    _hudController.RealHideHud(true);
    // The goals on the HUD are exchanged 0.4 seconds after hiding starts, so the player doesn't
    // see them change.
    _hudIsHidden = Timers::After(kUntilHudIsHidden, [this] { ShowNextGoals(); });
    _cameraController.DoBoardTransition(GetBoardDiff(0, 1), [this] { OnCameraTransitionEnd(); });
}

// Whoever still flies to the old ones has been counted.
void MultipleRoomLevelSystem::ShowNextGoals() {
    _goalsSystem->ForgetFlights();
    _hudController.ResetGoalsUi();
}

// They were made for the first room, and have the size of their own.
void MultipleRoomLevelSystem::ShowPiecesInNextBoard() {
    const Bounds next = GetIncreasedBoardBoundsBottomPart(1);
    // Needs a room after the current one. The last room has no lock, so its completion is never
    // reported.
    const float size = Layout().LevelRooms()[_currentLevel->CurrentBoardPartIndex() + 1]._ballSizeFactor;
    // Drops pieces that no longer exist, wakes and drops those in the next room, and keeps the
    // rest for a later transition.
    std::erase_if(_piecesInFollowingBoards, [&](const Ref<Piece>& piece) {
        if (piece && !next.Contains(piece->Owner().Position())) return false;
        if (!piece) return true;
        piece->Owner().SetActive(true);
        // The factor the piece already has is divided out first: a ball of scale 0.5 made with
        // factor 1 becomes 0.75 in a room of 1.5.
        if (GrowsWithRoom(*piece)) piece->SetPieceScale(piece->PieceScale() * (size / piece->ScaleFactor()));
        return true;
    });
}

void MultipleRoomLevelSystem::DoBallsScaleTransition(float seconds) {
    const auto& rooms = Layout().LevelRooms();
    const int room = _currentLevel->CurrentBoardPartIndex();
    if (room + 1 >= int(rooms.size())) return;
    const float size = rooms[room + 1]._ballSizeFactor;
    // The manager gets the new factor along with the balls, so the two agree when the next room
    // begins.
    _piecesManager.SetScaleFactor(size);
    const PieceList& balls = _piecesManager.PieceFinder().GetPiecesByCondition(
        [](const Piece& piece) { return piece.Owner().IsActive() && GrowsWithRoom(piece); });
    for (const Ref<Piece>& ball : balls)
        if (ball) ball->DoBallsScaleTransition(seconds, size);
}

void MultipleRoomLevelSystem::OnCameraTransitionEnd() {
    // The arrival of the camera is only the first half: the level calls back when it is done with
    // its own part, and the transition ends then.
    if (_currentLevel) _currentLevel->OnCameraTransitionOver([this] { OnBoardTransitionEnd(); });
}

void MultipleRoomLevelSystem::OnBoardTransitionEnd() {
    if (!_currentLevel) return;
    TakeAwayWhatStayedAbove();
    // The launcher moves by the distance between the rooms, not to a fixed place: with the
    // previous room at height 0 and this one at -20, it goes down by 20.
    _shooter->Regenerate(_shooter->Owner().Position() + GetBoardDiff(-1, 0));
    _shooter->Unfold();
    // After a win the launcher stays disabled, though it is unfolded like at any other arrival.
    if (!_goalsSystem->HaveWon()) _shooter->EnableAfterPresentation();
    _hudController.RealShowHud(true);
    _hudController.EnableButtons();
    // Lowered before the gameplay systems are told, so they find the transition over and saving
    // possible again.
    _isBoardTransitioning = false;
    if (auto* tracking = GameTrackingSystem::Find())
        tracking->TrackHCRoomCompleted(_currentLevel->CurrentBoardPartIndex() - 1);
    _gameplaySystems->OnBoardTransitionEnd();
}

// Boxes that still stand, and balls that lie on them, are out of the player's reach. They would fall one day, when the
// walls around them are gone.
void MultipleRoomLevelSystem::TakeAwayWhatStayedAbove() {
    constexpr float kThickness = 1;
    // The margin spares what rests near the top: with the room's top at -18 the limit is -17, so a
    // box at -16 goes and a ball at -17.5 stays.
    const float ceiling = _currentLevel->GetBoardBoundsBottomPart(0).Max().y + kThickness;
    const PieceList& left = _piecesManager.PieceFinder().GetPiecesByCondition(
        [ceiling](const Piece& piece) { return IsOnBoard(piece) && piece.Owner().Position().y > ceiling; });
    for (const Ref<Piece>& piece : left)
        if (piece) _piecesManager.DestroyPieceAnimated(*piece);
}

// --- a level that goes on later

const LevelProgressionData& MultipleRoomLevelSystem::Saved() const { return _playerData.LevelProgressionData(); }

bool MultipleRoomLevelSystem::HasData(const LevelDefinition& definition) const {
    return !Saved().LevelId().empty() && Saved().LevelId() == definition.Name();
}

// Between two rooms hangs a lock that the board makes itself.
bool MultipleRoomLevelSystem::IsOfBoard(const Piece& piece) const {
    const auto& placed = Layout().Pieces();
    // A lock that the layout placed has its id among the pieces and is saved like them. The
    // board's own lock is left out, or a restored room would have it twice.
    return IsLock(piece) && !std::ranges::count(placed, piece.PieceLogic().PieceId(), &PieceDefinition::Id);
}

// One that falls apart still stands, and doesn't count yet.
bool MultipleRoomLevelSystem::IsAnyPieceActing() const {
    return std::ranges::any_of(_piecesManager.GameplayPieces(), [](const Piece* piece) {
        return piece->HasActiveLayer() && piece->ActiveLayer()->IsActing();
    });
}

void MultipleRoomLevelSystem::SaveProgress() {
    // Nothing is written for a level that isn't kept, during a transition, or without a level or
    // launcher. The last save then stays as it was.
    if (!_needsToLoadFromPlayerData || _isBoardTransitioning || !_currentLevel || !_shooter) return;
    const PieceList& pieces = _piecesManager.PieceFinder().GetPiecesByCondition(
        [this](const Piece& piece) { return IsPlayableOnBoard(piece) && !IsOfBoard(piece); });
    // Each piece is stored with its layers as they are now, so a half broken box comes back half
    // broken. One without layers is left out.
    std::vector<BoardPieceData> saved;
    for (const Ref<Piece>& piece : pieces)
        if (auto layers = piece->PieceLayers().DefinitionsNow(); !layers.empty())
            saved.push_back({piece->PieceLogic().PieceId(), piece->Value().PieceValueInScale(),
                             piece->PiecePhysics().Position(), piece->Owner().Rotation(), std::move(layers)});
    const auto* score = ServiceLocator::GetService<GameScoreSystem>();
    LevelProgressionData& data = _playerData.LevelProgressionData();
    data.SetDataAndSave(_currentLevel->LevelDefinition().Name(), std::move(saved), _shooter->GetTierOfPieceInShooter(0),
                        _shooter->GetTierOfPieceInShooter(1), _currentLevel->CurrentBoardPartIndex(),
                        score->CurrentScore().Get());
    // Only the amounts are kept, in the order of the current goals, and RestoreGoals matches them
    // by position.
    std::vector<int> goalsLeft;
    for (const GoalDefinition& goal : _goalsSystem->CurrentGoals()) goalsLeft.push_back(goal.Amount());
    data.SetGoalsLeft(std::move(goalsLeft));
    std::vector<float> waterLevels;
    for (const Water* water : World::FindAll<Water>()) waterLevels.push_back(water->DesiredFillAmount());
    data.SetWaterLevels(std::move(waterLevels));
    data.SetPowerUpsLeft(ServiceLocator::GetService<PrelevelBoostersSystem>()->PowerUpsLeft(_shooter->CurrentPieces()));
}

// One that was won meanwhile asks for everything again.
void MultipleRoomLevelSystem::RestoreGoals() {
    const std::vector<int>& left = Saved().GoalsLeft();
    auto& goals = _goalsSystem->CurrentGoals();
    // A different number of amounts can't be matched to the goals, so those keep their full
    // amounts. Amounts of 0 and 3 are restored, while 0 and 0 are not.
    if (left.size() != goals.size() || std::ranges::max(left) <= 0) return;
    for (std::size_t i = 0; i < goals.size(); ++i) goals[i].SetAmount(left[i]);
}

// In place of the level that begins in the first room.
Level* MultipleRoomLevelSystem::LoadLevelFromPlayerData(LevelsManager& levelsManager) {
    // Holds the definition by shared pointer, because the level it is read from is unloaded below.
    // The room is worked out before that too, as Layout reads through the current level.
    const auto definition = _currentLevel->Definition();
    const int room = std::clamp(Saved().BoardIndex(), 0, int(Layout().LevelRooms().size()) - 1);
    levelsManager.UnloadLevelForGameplay(_currentLevel.Get());
    // Unloading takes the level and its objects but not the pieces, which are cleared here before
    // the saved ones are made.
    _piecesManager.ResetGameplayLayout();
    Level* level = levelsManager.GenerateLevel(_playerData.PlayerProgressionData().CurrentLevel(), definition, room);
    // Assigned before the check, so a failed build leaves no current level rather than the
    // unloaded one.
    _currentLevel = level;
    if (!level) return nullptr;
    ServiceLocator::GetService<GameScoreSystem>()->GoOnWithScore(Saved().Score());
    // Position 0 is the room the level was built in, so launcher and camera are shifted from their
    // starting places to that room.
    const Vec3 way = level->GetLevelBoardPartLocalPosition(0);
    level->Shooter().Owner().SetPosition(level->Shooter().Owner().Position() + way);
    if (Camera* camera = RigCameraController::GetCamera())
        camera->Owner().SetLocalPosition(camera->Owner().LocalPosition() + way);
    GenerateGameplayPieces();
    // The pieces come from the save, but the placed objects come from the definition as in a fresh
    // level, and after the pieces.
    levelsManager.CreateObjects(*definition);
    RestoreWater();
    return level;
}

void MultipleRoomLevelSystem::RestoreWater() {
    const std::vector<Water*> pools = World::FindAll<Water>();
    const std::vector<float>& levels = Saved().WaterLevels();
    // Pools and levels are paired by the order in which they are found. If the counts differ, the
    // surplus on either side is ignored.
    for (std::size_t i = 0; i < std::min(pools.size(), levels.size()); ++i) pools[i]->SetFillAmount(levels[i]);
}

// What can fall waits, held in place, until the goals have been shown.
void MultipleRoomLevelSystem::GenerateGameplayPieces() {
    _piecesManager.CreateGameplayLayout(Saved().GetPieceDefinitionsFromData());
    // Kinematic pieces don't fall by themselves, so only the others are held and listed for
    // release.
    _loadPieces = _piecesManager.PieceFinder().GetPiecesByCondition(
        [](const Piece& piece) { return IsPlayableOnBoard(piece) && !piece.PiecePhysics().IsKinematic(); });
    for (const Ref<Piece>& piece : _loadPieces) piece->EnterLoadingState();
}

bool MultipleRoomLevelSystem::OnGoalPresentationRemoved() {
    if (!_needsToLoadFromPlayerData) return false;
    // The list is emptied as it is read, so a second call releases nothing.
    for (const Ref<Piece>& piece : std::exchange(_loadPieces, {}))
        if (piece) piece->ExitLoadingState();
    // False leaves the launcher to the caller: in a fresh level, or when the restored launcher
    // holds no piece.
    if (!_isRestored || _shooter->CurrentPieces().empty()) return false;
    _shooter->EnableShooter();
    return true;
}
