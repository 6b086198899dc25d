/*
 * Keeps one Subject for each message type, in a list indexed by a number that the type draws on
 * first use. Publish writes to the log if somebody listens there, then emits on the Subject that
 * On finds or makes.
 */
#pragma once
#include <memory>

#include "engine/base/Log.h"
#include "engine/base/TypeName.h"
#include "engine/data/FieldTable.h"
#include "engine/streams/Subject.h"

// The game's one notice board. A message reaches those who subscribed to exactly its type, at once and in order;
// nothing is kept for later.
class Broker {
public:
    template <class Message>
    static Subject<Message>& On() {
        static const std::size_t number = NextNumber();
        auto& board = Boards();
        // The third type to be used draws 2, so the list grows to 3. Only pointers move then;
        // Subjects already handed out stay in place.
        if (number >= board.size()) board.resize(number + 1);
        // Reset empties the list but types keep their numbers, so a board may have to be made
        // again.
        if (!board[number]) board[number] = std::make_unique<Board<Message>>();
        return static_cast<Board<Message>&>(*board[number]).subject;
    }

    template <class Message>
    static void Publish(const Message& message) {
        if (Log::Listening()) Log::Event("message", ShortTypeName<Message>(), DetailsOf(message));
        On<Message>().Emit(message);
    }

    static void Reset() { Boards().clear(); }

private:
    struct AnyBoard {
        virtual ~AnyBoard() = default;
    };
    template <class Message>
    struct Board : AnyBoard {
        Subject<Message> subject;
    };

    template <class Message>
    static json::object DetailsOf(const Message& message) {
        if constexpr (HasFields<Message>)
            return WriteFields(message).as_object();
        else
            return {};
    }

    static std::size_t NextNumber();
    static std::vector<std::unique_ptr<AnyBoard>>& Boards();
};
