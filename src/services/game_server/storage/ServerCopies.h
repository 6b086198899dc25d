#pragma once
#include <map>
#include <string>
#include <vector>

#include "core/persistence/PersistentBaseData.h"

// What this device knows of a record's copy on the game server.
struct ServerCopy {
    std::string account;
    std::string value;              // the own record was one with it, and has changed since
    std::vector<std::string> sent;  // after it, without an answer: any of them may still arrive
    std::string merged;             // of an account that has joined this one, until the server hears of it

    FIELDS(account, value, sent, merged)
};

// All of them. They are saved in one piece with what the player has, so that a kill can't part them: what he got or
// spent since the last copy is known at any time, and counts once.
class ServerCopies : public PersistentBaseData {
public:
    const ServerCopy& Of(const std::string& record) const {
        static const ServerCopy kNone;
        const auto found = _copies.find(record);
        return found == _copies.end() ? kNone : found->second;
    }
    ServerCopy& Change(const std::string& record) {
        SetDirty();
        return _copies[record];
    }
    void InternalReset() override { _copies.clear(); }

    FIELDS(_copies)

private:
    std::map<std::string, ServerCopy> _copies;
};
