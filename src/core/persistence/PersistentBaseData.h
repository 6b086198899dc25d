#pragma once
#include <functional>

#include "engine/data/FieldTable.h"

// One saved record: a node in a tree whose root is a file. A change marks the node and everything above it, so that the
// file is written soon.
class PersistentBaseData {
public:
    using DirtyAction = std::function<void(PersistentBaseData&)>;

    PersistentBaseData() = default;
    virtual ~PersistentBaseData() = default;
    PersistentBaseData(const PersistentBaseData&) = delete;
    PersistentBaseData& operator=(const PersistentBaseData&) = delete;

    bool IsDirty() const { return _dirty; }
    void SetDirty();
    void SetOnDirtyDelegate(DirtyAction action) { _dirtyAction = std::move(action); }

    void Reset();  // back to the values of a new player, and dirty

    virtual void InternalReset() = 0;
    virtual void Loaded() {}  // its file was read
    virtual void Saved() { _dirty = false; }

protected:
    // For setters: writing an equal value changes nothing.
    template <class T>
    void Change(T& field, std::type_identity_t<T> value) {
        if (field == value) return;
        field = std::move(value);
        SetDirty();
    }
    template <class T>
    void Change(Reactive<T>& field, std::type_identity_t<T> value) {
        if (field.Get() == value) return;
        SetDirty();  // first: a listener may throw
        field.Set(std::move(value));
    }

private:
    bool _dirty = false;
    DirtyAction _dirtyAction;
};
