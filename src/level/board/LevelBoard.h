#pragma once
#include <functional>
#include <optional>

#include "level/board/LevelBoardPart.h"

class PiecesManager;
struct LevelRoom;

// The board of a level: one room, or several below each other.
class LevelBoard : public Component {
public:
    // Begins in that room, without those above it. False when that room can't be built.
    bool Init(const std::vector<LevelRoom>& rooms, PiecesManager& piecesManager,
              std::function<void()> onLongLevelBoardCompleted, int roomIndex);
    void DestroyBoard();

    int CurrentBoardPartIndex() const { return _currentBoardPartIndex; }
    LevelBoardPart* CurrentLevelBoardPart() const;  // none once it fell behind the player

    // Of the current room and those after or before it, also when their parts are gone.
    Bounds GetBoundsBottomPart(int offset) const;
    Vec3 GetLevelBoardPartLocalPosition(int offset) const;
    Bounds GetBoardCurrentBounds(int offset) const;  // with the top
    Bounds GetBoardTotalBounds() const;

    void OnCameraTransitionOver(std::function<void()> callback);

    FIELDS(_topLevelBoard)

private:
    struct Room {
        Vec3 localPosition{0};
        Ref<LevelBoardPart> part;      // none of a room that was passed over
        std::optional<Bounds> bounds;  // of its part
    };
    void AddRoom(const std::vector<LevelRoom>& rooms, int index, Vec3& place, PiecesManager& piecesManager);
    void OnLongLevelBoardCompleted();
    const Room* RoomAt(int offset) const;

    Link<LevelBoardPart> _topLevelBoard;
    std::vector<Room> _bottomLevelBoards;  // by their number
    std::function<void()> _onLongLevelBoardCompleted;
    int _currentBoardPartIndex = 0;
};
