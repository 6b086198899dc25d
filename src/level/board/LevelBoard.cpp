#include "level/board/LevelBoard.h"

#include "core/services/BreadcrumbsLogger.h"
#include "level/board/LongLevelBoardPart.h"
#include "level/data/format/LevelLayout.h"

REGISTER_COMPONENT(LevelBoard);

// --- building

bool LevelBoard::Init(const std::vector<LevelRoom>& rooms, PiecesManager& piecesManager,
                      std::function<void()> onLongLevelBoardCompleted, int roomIndex) {
    BreadcrumbsLogger::Log("LevelBoard::Init");
    DestroyBoard();
    _currentBoardPartIndex = roomIndex;
    _onLongLevelBoardCompleted = std::move(onLongLevelBoardCompleted);
    Vec3 place(0);
    for (int room = 0; room < int(rooms.size()); ++room) AddRoom(rooms, room, place, piecesManager);
    return CurrentLevelBoardPart();
}

void LevelBoard::AddRoom(const std::vector<LevelRoom>& rooms, int index, Vec3& place, PiecesManager& piecesManager) {
    using Type = LongLevelBoardPart::LongLevelBoardType;
    constexpr float kUsualLength = 25;  // of a room that isn't there to be measured
    Room& room = _bottomLevelBoards.emplace_back();
    room.localPosition = place;
    float length = kUsualLength;
    const Template* board = index < _currentBoardPartIndex ? nullptr : rooms[index]._levelBoardRef.Load();
    if (board && board->Original().GetComponent<LevelBoardPart>()) {
        SceneObject& object = board->Instantiate(&Owner());
        object.SetLocalPosition(place);
        room.part = object.GetComponent<LevelBoardPart>();
    }
    if (room.part) room.bounds = room.part->GetBounds();

    auto* longPart = dynamic_cast<LongLevelBoardPart*>(room.part.Get());
    if (longPart && rooms.size() > 1) {
        length = longPart->GetBoardPartLength();
        const bool isFirst = index == _currentBoardPartIndex, isLast = index + 1 == int(rooms.size());
        const Type type = isLast ? (isFirst ? Type::LASTANDONLY : Type::LAST) : (isFirst ? Type::FIRST : Type::DEFAULT);
        longPart->Init(
            piecesManager, [this] { OnLongLevelBoardCompleted(); }, type, rooms[index]._goalsData);
    }
    place.y -= length;
}

void LevelBoard::DestroyBoard() {
    for (const Room& room : std::exchange(_bottomLevelBoards, {}))
        if (room.part) room.part->Owner().Destroy();
}

// --- where it is

const LevelBoard::Room* LevelBoard::RoomAt(int offset) const {
    const int index = _currentBoardPartIndex + offset;
    return index >= 0 && index < int(_bottomLevelBoards.size()) ? &_bottomLevelBoards[index] : nullptr;
}

LevelBoardPart* LevelBoard::CurrentLevelBoardPart() const {
    const Room* room = RoomAt(0);
    return room ? room->part.Get() : nullptr;
}

Bounds LevelBoard::GetBoundsBottomPart(int offset) const {
    const Room* room = RoomAt(offset);
    return room && room->bounds ? *room->bounds : Bounds{Owner().Position()};
}

Vec3 LevelBoard::GetLevelBoardPartLocalPosition(int offset) const {
    const Room* room = RoomAt(offset);
    return room ? room->localPosition : Vec3(0);
}

Bounds LevelBoard::GetBoardCurrentBounds(int offset) const {
    Bounds bounds = GetBoundsBottomPart(offset);
    if (_topLevelBoard) bounds.Encapsulate(_topLevelBoard->GetBounds());
    return bounds;
}

Bounds LevelBoard::GetBoardTotalBounds() const {
    Bounds bounds = GetBoardCurrentBounds(0);
    for (const Room& room : _bottomLevelBoards)
        if (room.bounds) bounds.Encapsulate(*room.bounds);
    return bounds;
}

// --- from room to room

// Whoever hears of it still sees the number of the room that was completed.
void LevelBoard::OnLongLevelBoardCompleted() {
    if (_onLongLevelBoardCompleted) _onLongLevelBoardCompleted();
    ++_currentBoardPartIndex;
}

void LevelBoard::OnCameraTransitionOver(std::function<void()> callback) {
    if (auto* part = dynamic_cast<LongLevelBoardPart*>(CurrentLevelBoardPart()))
        part->OnCameraTransitionOver(std::move(callback));
    else if (callback)
        callback();
}
