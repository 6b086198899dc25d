#include "core/persistence/PersistentBaseData.h"

void PersistentBaseData::SetDirty() {
    _dirty = true;
    if (_dirtyAction) _dirtyAction(*this);
}

void PersistentBaseData::Reset() {
    InternalReset();
    SetDirty();
}
