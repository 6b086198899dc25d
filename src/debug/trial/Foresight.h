#pragma once

class Driver;
class LevelsBasedGameplay;

// Plays like somebody who knows the game by heart: tries each shot out in a copy of the whole running game, and takes
// the one after which the board looks best.
float ChooseWithForesight(Driver& driver, const LevelsBasedGameplay& level);  // where along the board
