#include "core/persistence/JsonComposedPersistentData.h"

#include "core/messages/GlobalGameMessages.h"
#include "core/persistence/DataFixer.h"
#include "core/services/BreadcrumbsLogger.h"
#include "engine/assets/Files.h"
#include "engine/streams/Broker.h"

void JsonComposedPersistentData::InitAndLoad(std::string_view userId, std::string_view version) {
    _userId = userId;
    _version = version;
    _filePath = Files::DataFolder() / fmt::format("{}_{}_{}.json", _userId, _fileName, _version);
    Load();
}

void JsonComposedPersistentData::Load() {
    try {
        if (!IsDataInFile()) return Reset();
    } catch (const std::system_error& error) {
        Log::Error(error.what());
        return LoadOlderFiles();
    }
    LoadFromFile();
}

// Their new form had no room on the disk. It is saved like any other change as soon as there is some.
void JsonComposedPersistentData::LoadOlderFiles() {
    ReadText(Fixer()->GatherData().value());
    Loaded();
    SetDirty();
}

bool JsonComposedPersistentData::IsDataInFile() const {
    std::error_code problem;  // a folder without access may well hold the file
    return std::filesystem::exists(_filePath, problem) || problem || (Fixer() && Fixer()->FixDataToFile(_userId));
}

std::string JsonComposedPersistentData::LoadFromFile() {
    std::string text = GetDataFile();
    try {
        const std::string lost = ReadText(text);
        if (!lost.empty()) SetFileAside(lost);
        Loaded();
    } catch (const std::exception& error) {
        Reset();
        Saved();  // a new player's, but nothing that had to be written over the file
        return OnBroken(std::move(text), error.what());
    }
    return text;
}

std::string JsonComposedPersistentData::ReadText(const std::string& text) {
    std::string problem;
    const auto parsed = ParseJson(text, &problem);
    if (!parsed) throw std::runtime_error(problem);
    if (!parsed->is_object()) throw std::runtime_error("not a JSON object");

    if (const json::value* format = FindMember(*parsed, "formatVersion")) Codec<int>::Read(formatVersion, *format, {});
    if (formatVersion > CURRENT_FORMAT_VERSION) problem = "a newer version of the game wrote it";
    SavedFields().Read(dynamic_cast<void*>(this), *parsed,
                       {.bareReactive = formatVersion < CURRENT_FORMAT_VERSION,
                        .report = [&problem](const std::string& misfit) { problem = misfit; },
                        .allowsUnknown = true});
    return problem;
}

std::string JsonComposedPersistentData::OnBroken(std::string text, std::string_view reason) {
    Log::Error(fmt::format("LoadFromFile ERROR:{}", reason));
    BreadcrumbsLogger::Log(fmt::format("LoadFromFile ERROR: {}", reason));
    const std::string file = _filePath.string();
    SetFileAside(reason);

    if (text.empty()) text = "No JSON content found";
    Broker::Publish(GlobalGameMessages::BrokenDataMessage{.FilePath = file, .JsonData = text});
    return text;
}

void JsonComposedPersistentData::SetFileAside(std::string_view reason) {
    if (!Files::SetAside(_filePath, reason)) _filePath.clear();
}

void JsonComposedPersistentData::TakeOver(JsonComposedPersistentData& other) {
    ReadText(other.ToFileText());
    Loaded();
    SetDirty();
}

std::string JsonComposedPersistentData::GetDataFile() const {
    if (_writing.valid()) _writing.wait();
    return Files::Read(_filePath).value_or("");
}

std::string JsonComposedPersistentData::ToFileText() {
    formatVersion = CURRENT_FORMAT_VERSION;
    return ToText(SavedFields().Write(dynamic_cast<void*>(this)));
}

void JsonComposedPersistentData::SaveToFile() {
    if (_filePath.empty()) return;
    FinishSaving();
    Files::Replace(_filePath, ToFileText());
    Saved();
}

void JsonComposedPersistentData::StartSaving(std::span<JsonComposedPersistentData* const> together,
                                             std::vector<Files::NewText> files) {
    for (JsonComposedPersistentData* data : together) {
        data->FinishSaving();
        files.push_back({data->_filePath, data->ToFileText()});
    }
    const std::shared_future<void> writing =
        std::async(std::launch::async, [files = std::move(files)] { Files::ReplaceTogether(files); });
    for (JsonComposedPersistentData* data : together) {
        data->_writing = writing;
        data->Saved();
    }
}

bool JsonComposedPersistentData::FinishSaving() {
    if (!_writing.valid()) return true;
    try {
        std::exchange(_writing, {}).get();
        return true;
    } catch (const std::exception& error) {
        Log::Error(fmt::format("{} isn't saved: {}", _fileName, error.what()));
        SetDirty();
        return false;
    }
}

bool JsonComposedPersistentData::IsSaving() const {
    return _writing.valid() && _writing.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}
