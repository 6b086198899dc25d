#pragma once

// Acts once after every shot.
class ITurnBased {
public:
    virtual void OnTurnDone() = 0;

protected:
    ~ITurnBased() = default;
};
