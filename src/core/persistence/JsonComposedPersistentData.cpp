#include "core/persistence/JsonComposedPersistentData.h"

#include "core/messages/GlobalGameMessages.h"
#include "core/persistence/DataFixer.h"
#include "core/services/BreadcrumbsLogger.h"
#include "engine/assets/Files.h"
#include "engine/base/Clock.h"
#include "engine/streams/Broker.h"

void JsonComposedPersistentData::InitAndLoad(std::string_view userId, std::string_view version) {
    _userId = userId;
    _version = version;
    _filePath = Files::DataFolder() / fmt::format("{}_{}_{}.json", _userId, _fileName, _version);
    Load();
}

void JsonComposedPersistentData::Load() {
    bool isInFile = false;
    try {
        isInFile = IsDataInFile();
    } catch (const std::exception& error) {
        // What older versions left can't be brought over now, on a full disk for example. Nothing is saved in this run,
        // so that the next one finds it all again.
        Log::Error(fmt::format("{} can't be made from older files: {}", _filePath.string(), error.what()));
        _filePath.clear();
    }
    if (isInFile)
        LoadFromFile();
    else
        Reset();
}

bool JsonComposedPersistentData::IsDataInFile() const {
    std::error_code problem;  // a folder without access may well hold the file
    return std::filesystem::exists(_filePath, problem) || problem || (Fixer() && Fixer()->FixDataToFile(_userId));
}

std::string JsonComposedPersistentData::LoadFromFile() {
    std::string text = GetDataFile();
    try {
        const std::string lost = ReadText(text);
        if (!lost.empty()) Files::SetAside(_filePath, lost);
        Loaded();
    } catch (const std::exception& error) {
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
    Files::SetAside(_filePath, reason);

    if (text.empty()) text = "No JSON content found";
    Broker::Publish(GlobalGameMessages::BrokenDataMessage{.FilePath = _filePath.string(), .JsonData = text});
    return text;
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

void JsonComposedPersistentData::StartSaving() {
    if (_filePath.empty()) return;
    FinishSaving();
    try {
        _writing =
            std::async(std::launch::async, [file = _filePath, text = ToFileText()] { Files::Replace(file, text); });
        Saved();
    } catch (const std::exception& error) {
        OnSaveFailed(error);
    }
}

void JsonComposedPersistentData::FinishSaving() {
    if (!_writing.valid()) return;
    try {
        _writing.get();
    } catch (const std::exception& error) {
        OnSaveFailed(error);
    }
}

void JsonComposedPersistentData::OnSaveFailed(const std::exception& error) {
    Log::Error(fmt::format("{} isn't saved: {}", _fileName, error.what()));
    _nextTry = Clock::RealSinceStart() + 1;
    SetDirty();
}

bool JsonComposedPersistentData::IsSaving() const {
    return _writing.valid() && _writing.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}

bool JsonComposedPersistentData::IsSaveDue() const {
    return IsDirty() && !_filePath.empty() && Clock::RealSinceStart() >= _nextTry;
}
