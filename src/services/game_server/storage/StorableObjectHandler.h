#pragma once
#include <functional>

#include "engine/scene/DataAsset.h"

class NakamaStorageService;

// How the server's copy of a record stands to the player's own: one was made from the other, or both have gone their
// own ways since they were one. Nobody knows if the player's isn't as it was left.
enum class ServerCopy { Older, Newer, Apart, Unknown };

// Of two states that follow each other the later one counts, though there may be less in it: what was spent stays
// spent. Else the better one does.
inline bool Wins(ServerCopy copy, bool isBetter) {
    return copy == ServerCopy::Newer || (copy != ServerCopy::Older && isBetter);
}

// One record that the game server has a copy of. Whoever owns the record says how a copy is merged into it.
class StorableObjectHandler : public DataAsset {
public:
    using MergeAction = std::function<void(const std::string& remote)>;  // empty: the server has none

    void SetMergeAction(MergeAction action) { mergeAction = std::move(action); }
    void Save(std::string value);  // a JSON object
    void Read();                   // the answer comes through the merge action

    const std::string& Collection() const { return collection; }
    const std::string& Key() const { return key; }
    const std::string& CompoundKey() const { return compoundKey; }
    bool IsUnsent() const;                             // a change hasn't reached the server, maybe since an earlier run
    ServerCopy Compare(const std::string& own) const;  // the copy that is being merged with the player's own record
    const std::string& Ancestor() const;               // what both come from: empty if nobody knows

    MergeAction mergeAction;

    FIELDS(collection, key, storageService)

protected:
    void OnEnable() override { compoundKey = collection + key; }

private:
    std::string collection, key, compoundKey;
    Link<NakamaStorageService> storageService;
};
