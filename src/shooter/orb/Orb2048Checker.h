#pragma once
#include "core/messages/GameplayMessages.h"
#include "engine/streams/Broker.h"

// Tells of every ball of 2048 that was made and isn't a goal.
class Orb2048Checker {
public:
    explicit Orb2048Checker(std::function<void(const Ref<Piece>&)> callback)
        : _disposable(Broker::On<GlobalGameMessages::GameplayMessages::Piece2048Created>().Subscribe(
              [callback = std::move(callback)](const auto& message) { callback(message.piece); })) {}

private:
    Subscription _disposable;
};
