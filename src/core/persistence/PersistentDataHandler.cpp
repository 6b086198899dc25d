#include "core/persistence/PersistentDataHandler.h"

void PersistentDataHandler::InitAndLoad() {
    if (_creationDelegate) _data = _creationDelegate();
    if (_data) _persistenceDataSystem->AddAndLoadData(_data);
}

void PersistentDataHandler::ResetData() {
    if (_data) _data->Reset();
}
