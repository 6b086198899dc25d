#include "level/board/LevelBoardPart.h"

REGISTER_COMPONENT(LevelBoardPart);

bool LevelBoardPart::Equals(const LevelBoardPart& other) const {
    return Bg() && Bg() == other.Bg() && Border() && Border() == other.Border();
}
