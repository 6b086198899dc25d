#pragma once
#include "engine/base/Ref.h"

// Something on the board that takes a while: a merge, an explosion, a rocket in the air. Its gameplay system updates it
// until it has finished. An Object, so that callbacks can hold it by Ref.
class PieceSystemAction : public Object {
public:
    bool Finished() const { return _finished; }
    void FinishAction() { _finished = true; }

    virtual void Update() {}
    virtual void Destroy() {}  // when the level ends before it does

private:
    bool _finished = false;
};
