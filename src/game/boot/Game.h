#pragma once

class Engine;

// The whole game on a running engine: it begins with the boot scene in the next frame and lives until it is destroyed.
class Game {
public:
    explicit Game(Engine& engine);
    ~Game();
    Game(const Game&) = delete;
    Game& operator=(const Game&) = delete;

    void Quit();  // as the device says it before it ends the program

private:
    Engine& _engine;
};
