#pragma once
#include <string>

class LevelData;

// What makes a level impossible to win, however well it is played, or seems unfair to those who play it: an eater that
// refuses the very number on the ball that is shot at it. Empty if nothing does.
std::string FindFlaw(const LevelData& level);
