#include "core/persistence/PersistenceDataSystem.h"

#include "core/persistence/JsonComposedPersistentData.h"
#include "core/services/Logger.h"
#include "engine/assets/Preferences.h"

REGISTER_ASSET(PersistenceDataSystem);

void PersistenceDataSystem::AddAndLoadData(std::shared_ptr<JsonComposedPersistentData> data) {
    const auto older = Find(data->FileName());
    if (older) RemoveAndSaveData(*older);
    data->SetOnDirtyDelegate([this, changed = data.get()](PersistentBaseData&) { OnDirty(*changed); });
    data->InitAndLoad(_currentUserId, CurrentDataVersion);
    const bool wasDiskFull = older && older->IsDirty() && !older->FilePath().empty();
    if (wasDiskFull) data->TakeOver(*older);
    _persistentDatas.push_back(std::move(data));
}

void PersistenceDataSystem::RemoveAndSaveData(JsonComposedPersistentData& data) {
    SaveToFiles();
    data.SetOnDirtyDelegate({});
    std::erase_if(_persistentDatas, [&](const auto& registered) { return registered.get() == &data; });
}

std::shared_ptr<JsonComposedPersistentData> PersistenceDataSystem::Find(std::string_view fileName) const {
    for (const auto& data : _persistentDatas)
        if (data->FileName() == fileName) return data;
    return nullptr;
}

bool PersistenceDataSystem::SaveToFiles() {
    if (_logger) _logger->Log(LoggerTag, "Saving All dirty Datas");
    FinishSaving();
    StartSaving(/*withPreferences=*/true);
    const bool isSaved = FinishSaving();
    if (!isSaved) Preferences::GiveBackChanges();
    return isSaved && !IsAnyUnreadable();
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
    if (!IsStartOver() || IsSaving()) return;
    FinishSaving();
    if (Clock::RealSinceStart() >= _nextTry) StartSaving();
    // There time passes faster than a disk writes, and a script must find the same files at every run.
    if (Clock::IsSimulated()) FinishSaving();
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

void PersistenceDataSystem::StartSaving(bool withPreferences) {
    std::vector<JsonComposedPersistentData*> changed;
    for (const auto& data : _persistentDatas)
        if (data->IsDirty()) changed.push_back(data.get());
    if (changed.empty() || IsAnyUnreadable()) return;

    if (_logger)
        for (const auto* data : changed)
            _logger->Log(LoggerTag, fmt::format("Disk access saving file {}", TypeNameOf(*data)));
    std::vector<Files::NewText> along;
    if (auto preferences = withPreferences ? Preferences::TakeChanges() : std::nullopt) along.push_back(*preferences);
    JsonComposedPersistentData::StartSaving(changed, std::move(along));
}

// What the disk won't have is left alone for a second.
bool PersistenceDataSystem::FinishSaving() {
    bool isSaved = true;
    for (const auto& data : _persistentDatas) isSaved &= data->FinishSaving();
    if (!isSaved) _nextTry = Clock::RealSinceStart() + 1;
    return isSaved;
}

bool PersistenceDataSystem::IsSaving() const {
    return std::ranges::any_of(_persistentDatas, [](const auto& data) { return data->IsSaving(); });
}

// While the game starts, many records change; they are written together afterwards.
bool PersistenceDataSystem::IsStartOver() {
    if (!_canSaveDatas) _canSaveDatas = Clock::RealSinceStart() - _systemsReadyTimestamp > _firstSaveDealy;
    return _canSaveDatas;
}

// Then this run saves nothing: what it holds was begun without what is on the disk, and would not fit to it.
bool PersistenceDataSystem::IsAnyUnreadable() const {
    return std::ranges::any_of(_persistentDatas, [](const auto& data) { return data->FilePath().empty(); });
}
