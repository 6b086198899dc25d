#include "core/persistence/PersistenceDataSystem.h"

#include "core/persistence/JsonComposedPersistentData.h"
#include "core/services/Logger.h"

REGISTER_ASSET(PersistenceDataSystem);

void PersistenceDataSystem::AddAndLoadData(std::shared_ptr<JsonComposedPersistentData> data) {
    const auto older = Find(data->FileName());
    if (older) RemoveAndSaveData(*older);
    data->SetOnDirtyDelegate([this, changed = data.get()](PersistentBaseData&) { OnDirty(*changed); });
    data->InitAndLoad(_currentUserId, CurrentDataVersion);
    if (older && older->IsDirty()) data->TakeOver(*older);  // the disk was full
    _persistentDatas.push_back(std::move(data));
}

void PersistenceDataSystem::RemoveAndSaveData(JsonComposedPersistentData& data) {
    Save(data);
    data.FinishSaving();
    data.SetOnDirtyDelegate({});
    std::erase_if(_persistentDatas, [&](const auto& registered) { return registered.get() == &data; });
}

std::shared_ptr<JsonComposedPersistentData> PersistenceDataSystem::Find(std::string_view fileName) const {
    for (const auto& data : _persistentDatas)
        if (data->FileName() == fileName) return data;
    return nullptr;
}

void PersistenceDataSystem::SaveToFiles() {
    if (_logger) _logger->Log(LoggerTag, "Saving All dirty Datas");
    for (const auto& data : _persistentDatas) Save(*data);
    for (const auto& data : _persistentDatas) data->FinishSaving();
}

void PersistenceDataSystem::ResetData() {
    _currentUserId.clear();
    for (std::size_t i = 0; i < _persistentDatas.size(); ++i) _persistentDatas[i]->Reset();
    _persistentDatas.clear();
}

void PersistenceDataSystem::OnAllSystemsReady() {
    _currentUserId.clear();
    _systemsReadyTimestamp = Clock::RealSinceStart();
}

void PersistenceDataSystem::UpdateSystem() {
    if (!CanSave()) return;
    for (const auto& data : _persistentDatas) {
        if (data->IsSaving()) continue;
        data->FinishSaving();
        if (data->IsSaveDue()) Save(*data);
        // There time passes faster than a disk writes, and a script must find the same files at every run.
        if (Clock::IsSimulated()) data->FinishSaving();
    }
}

void PersistenceDataSystem::_OnApplicationFocus(bool hasFocus) {
    if (!hasFocus) SaveToFiles();
}

void PersistenceDataSystem::OnGameDestroy() {
    SaveToFiles();
    _persistentDatas.clear();
}

void PersistenceDataSystem::OnDirty(const JsonComposedPersistentData& data) const {
    if (DEBUG_BUILD && _logger) _logger->Log(LoggerTag, fmt::format("File {} Is Dirty", TypeNameOf(data)));
}

void PersistenceDataSystem::Save(JsonComposedPersistentData& data) const {
    if (!data.IsDirty()) return;
    if (_logger) _logger->Log(LoggerTag, fmt::format("Disk access saving file {}", TypeNameOf(data)));
    data.StartSaving();
}

// While the game starts, many records change; they are written together afterwards.
bool PersistenceDataSystem::CanSave() {
    if (!_canSaveDatas) _canSaveDatas = Clock::RealSinceStart() - _systemsReadyTimestamp > _firstSaveDealy;
    return _canSaveDatas;
}
