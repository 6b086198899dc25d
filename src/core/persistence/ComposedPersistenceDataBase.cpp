#include "core/persistence/ComposedPersistenceDataBase.h"

void ComposedPersistenceDataBase::AddData(PersistentBaseData& data) {
    _datas.push_back(&data);
    data.SetOnDirtyDelegate([this](PersistentBaseData&) { SetDirty(); });
}

void ComposedPersistenceDataBase::RemoveData(PersistentBaseData& data) {
    std::erase(_datas, &data);
    data.SetOnDirtyDelegate({});
}

void ComposedPersistenceDataBase::InternalReset() {
    for (std::size_t i = 0; i < _datas.size(); ++i) _datas[i]->Reset();
}

void ComposedPersistenceDataBase::Loaded() {
    for (std::size_t i = 0; i < _datas.size(); ++i) _datas[i]->Loaded();
}

void ComposedPersistenceDataBase::Saved() {
    PersistentBaseData::Saved();
    for (PersistentBaseData* data : _datas) data->Saved();
}
