#pragma once
#include "engine/base/Ref.h"

class Piece;

// The best pair that was found in a physics step; among equally good ones the first.
class Merge {
public:
    bool Valid() const { return _value >= 0; }
    Piece* Origin() const { return _origin.Get(); }
    Piece* Destination() const { return _destination.Get(); }

    void Reset() { _value = -1; }
    void Update(Piece& origin, Piece& destination, float value) {
        if (Valid() && value <= _value) return;
        _origin = origin;
        _destination = destination;
        _value = value;
    }

private:
    Ref<Piece> _origin, _destination;
    float _value = -1;  // -1 while there is none
};
