#include "level/board/Level.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "level/board/LevelBoard.h"
#include "level/board/background/LevelBackgroundOverlay.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/format/LevelDefinition.h"
#include "level/flow/LevelSnapshot.h"
#include "shooter/launcher/Shooter.h"

REGISTER_COMPONENT(Level);

bool Level::Init(int levelNumber, std::shared_ptr<::LevelDefinition> definition, PiecesManager& piecesManager,
                 std::function<void()> onLongLevelBoardCompleted, int roomIndex, bool randomLevel) {
    BreadcrumbsLogger::Log("Level::Init");
    _levelNumber = levelNumber;
    _levelDefinition = std::move(definition);
    _levelSnapshot->SetNewLevelData(_levelDefinition->LevelData(), _levelDefinition->Name(), randomLevel);
    const bool isBuilt = GenerateBoard(piecesManager, std::move(onLongLevelBoardCompleted), roomIndex);
    _shooterOffset = _shooter->Owner().Position();
    return isBuilt;
}

bool Level::GenerateBoard(PiecesManager& piecesManager, std::function<void()> onLongLevelBoardCompleted,
                          int roomIndex) {
    BreadcrumbsLogger::Log("Level::GenerateBoard");
    const auto& rooms = _levelDefinition->LevelData().LevelLayout().LevelRooms();
    return _levelBoard->Init(rooms, piecesManager, std::move(onLongLevelBoardCompleted), roomIndex);
}

// The next level may be there before this one is gone, so its goals go now.
void Level::DeInit() {
    _levelBoard->DestroyBoard();
    _levelSnapshot->ClearGoals();
}

// --- where it is

int Level::CurrentBoardPartIndex() const { return _levelBoard->CurrentBoardPartIndex(); }

Bounds Level::GetBoardTotalBounds() const {
    Bounds bounds = _shooter->GetBounds();
    bounds.Encapsulate(_levelBoard->GetBoardTotalBounds());
    return bounds;
}
Bounds Level::GetBoardCurrentBounds(int offset) const { return _levelBoard->GetBoardCurrentBounds(offset); }
Bounds Level::GetBoardBoundsBottomPart(int offset) const { return _levelBoard->GetBoundsBottomPart(offset); }
Vec3 Level::GetLevelBoardPartLocalPosition(int offset) const {
    return _levelBoard->GetLevelBoardPartLocalPosition(offset);
}
Rect Level::GetAnimationBounds() const {
    Rect bounds = ServiceLocator::GetService<GameSettings>()->GameData().AnimationBounds;
    const Vec3 room = GetLevelPos() + GetLevelBoardPartLocalPosition(0);
    bounds.x += room.x;
    bounds.y += room.y;
    return bounds;
}
Vec3 Level::GetCurrentShooterPosition() const { return _shooter->Owner().Position() - _shooterOffset; }

// --- what happens around it

void Level::ShowLevelBackgroundOverlay(bool isTutorial) { _levelBackgroundOverlay->Show(isTutorial); }
void Level::HideLevelBackgroundOverlay() { _levelBackgroundOverlay->Hide(); }
void Level::OnCameraTransitionOver(std::function<void()> callback) {
    _levelBoard->OnCameraTransitionOver(std::move(callback));
}
