/*
 * Numbers message types from 0 and holds the boards at those numbers.
 */
#include "engine/streams/Broker.h"

std::size_t Broker::NextNumber() {
    static std::size_t next = 0;
    return next++;
}

std::vector<std::unique_ptr<Broker::AnyBoard>>& Broker::Boards() {
    static std::vector<std::unique_ptr<AnyBoard>> boards;
    return boards;
}
