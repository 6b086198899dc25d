#pragma once
#include <functional>

#include "engine/scene/DataAsset.h"

class NakamaStorageService;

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
    const std::string& Ancestor() const;  // of the copy that is being merged and the own record: empty if none is known

    MergeAction mergeAction;

    FIELDS(collection, key, storageService)

protected:
    void OnEnable() override { compoundKey = collection + key; }

private:
    std::string collection, key, compoundKey;
    Link<NakamaStorageService> storageService;
};
