#pragma once
#include <memory>
#include <vector>

#include "pieces/layers/PieceSystemAction.h"

class Piece;
class PiecesManager;

// Something that makes the board live between shots: merging, exploding, eating. Made anew for every attempt at a
// level.
class GamePlaySystem : public Object {
public:
    explicit GamePlaySystem(PiecesManager& piecesManager);

    virtual void Init() {}
    virtual void OnLevelWon() {}
    virtual void OnTurnDone() {}
    virtual void OnBoardTranstionStart() {}
    virtual void OnBoardTranstionEnd() {}

    void Update();  // once a frame
    void FixedUpdate() { OnFixedUpdate(); }
    void Destroy();
    void DestroyActions();

protected:
    virtual void OnUpdate() {}
    virtual void OnFixedUpdate() {}
    virtual void OnDestroy() {}

    template <class Action, class... Arguments>
    Action& AddAction(Arguments&&... arguments) {
        auto action = std::make_unique<Action>(std::forward<Arguments>(arguments)...);
        Action& added = *action;
        _actions.push_back(std::move(action));
        return added;
    }

    PiecesManager& _piecesManager;
    std::vector<std::unique_ptr<PieceSystemAction>> _actions;  // only the base takes some away

private:
    void UpdateActions();
};
