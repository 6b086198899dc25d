#pragma once

class PiecesManager;

// Fires when its system says so.
class ICannon {
public:
    virtual void Shoot(PiecesManager& piecesManager) = 0;
    virtual bool IsReadyToAct() const = 0;

protected:
    ~ICannon() = default;
};
