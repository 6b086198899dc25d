#pragma once
#include <string>

enum class GameplayState;
class Driver;
class LevelsBasedGameplay;

// What all players who try out levels do.
namespace Trial {
constexpr float kRail = 3.4f;  // how far the launcher goes to either side

GameplayState State();
void Say(Driver& driver, const std::string& command);
void WaitForTurn(Driver& driver);                // until everything lies still, if not for long, or the level is over
int LeftToDo(const LevelsBasedGameplay& level);  // pieces to collect and balls to make
}  // namespace Trial
