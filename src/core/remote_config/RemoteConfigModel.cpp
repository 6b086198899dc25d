#include "core/remote_config/RemoteConfigModel.h"

#include "engine/assets/Files.h"
#include "engine/assets/Web.h"

namespace fs = std::filesystem;

namespace {
constexpr double kTimeout = 3;

std::string SheetName(const std::string& file) { return file.substr(0, file.rfind(".json")); }
std::string PackagedName(const std::string& file) {
    return std::string(RemoteConfigModelPaths::LocalAssetPath) + SheetName(file);
}
}  // namespace

void RemoteConfigModel::Init(OnCompleted onComplete, const std::vector<std::string>& sheetsToLoad) {
    ModelProcessor::InitConfigModelData();  // nobody reads records of an earlier load meanwhile
    _onComplete = std::move(onComplete);
    _adminData = Assets::Get<ConfigAdminData>("RemoteConfigModel/ConfigAdminData");
    FileNames files = _adminData ? _adminData->GetDefaultSheets() : FileNames();
    files.insert(files.end(), sheetsToLoad.begin(), sheetsToLoad.end());
    for (std::string& file : files) file += ".json";
    Load(std::move(files));
}

Task<> RemoteConfigModel::Load(FileNames files) {
    co_await NextFrame();  // the systems after this one must have begun when it is ready
    try {
        if (_adminData) co_await UpdateData(files);
    } catch (const std::exception& error) {
        Log::Error(fmt::format("can't update the remote configuration: {}", error.what()));
    }
    LoadTheModel(files);
}

// --- what is on the device

Task<> RemoteConfigModel::UpdateData(FileNames files) {
    std::string indexText;
    if (_adminData->HasHost()) {
        EnsureCachedDataExists(files);
        indexText = co_await GetURLHelper(_adminData->GetS3IndexFile());
    }
    std::optional<Index> cloud = ReadIndex(indexText);
    if (!cloud) {
        const auto say = _adminData->HasHost() ? Log::Warning : Log::Info;  // nothing is wrong with a game without one
        say(fmt::format("No S3 Bucket defined or broken index file.  Checked [url={}] Using only local settings!",
                        _adminData->GetS3Path()));
        co_return;
    }
    const FileNames changed = FindChanged(files, *cloud);
    std::vector<Task<bool>> downloads;
    for (const std::string& file : changed)
        downloads.push_back(GetSheetData(_adminData->GetS3Path() + file, _adminData->GetCachedPath() / file));

    // A sheet that didn't arrive must not count as up to date.
    bool areAllHere = true;
    for (std::size_t i = 0; i < changed.size(); ++i) {
        const bool isHere = co_await downloads[i];
        if (!isHere) cloud->stable_erase(SheetName(changed[i]));
        areAllHere &= isHere;
    }
    Files::Replace(_adminData->GetCachedIndexFile(), areAllHere ? indexText : ToText(*cloud));
}

void RemoteConfigModel::EnsureCachedDataExists(const FileNames& files) const {
    fs::create_directories(_adminData->GetCachedPath());
    for (const std::string& file : files)
        if (!fs::exists(_adminData->GetCachedPath() / file)) CopyLocalDataToCache(file);
}

// Not flushed to the disk: that takes too long for all of them, and a torn copy is replaced by what is packaged.
void RemoteConfigModel::CopyLocalDataToCache(const std::string& file) const {
    const fs::path packaged = Assets::FileOf(PackagedName(file), {".json"});
    if (packaged.empty()) return;
    const fs::path cached = _adminData->GetCachedPath() / file, copy = cached.string() + ".new";
    fs::copy_file(packaged, copy, fs::copy_options::overwrite_existing);
    fs::rename(copy, cached);
}

std::string RemoteConfigModel::GetModelDataFromCache(const std::string& file) const {
    return Files::Read(_adminData->GetCachedPath() / file).value_or("");
}

std::optional<RemoteConfigModel::Index> RemoteConfigModel::ReadIndex(std::string_view text) {
    const auto index = ParseJson(text);
    if (!index || !index->is_object()) return std::nullopt;
    for (const auto& [sheet, hash] : index->get_object())
        if (!hash.is_string()) return std::nullopt;
    return index->get_object();
}

RemoteConfigModel::FileNames RemoteConfigModel::FindChanged(const FileNames& files, const Index& cloud) const {
    const Index local = ReadIndex(Files::Read(_adminData->GetCachedIndexFile()).value_or("")).value_or(Index());
    FileNames changed;
    for (const std::string& file : files) {
        const json::value* wanted = cloud.if_contains(SheetName(file));
        const json::value* known = local.if_contains(SheetName(file));
        const bool isCurrent = known && wanted && *known == *wanted && fs::exists(_adminData->GetCachedPath() / file);
        if (wanted && !isCurrent) changed.push_back(file);
    }
    return changed;
}

Task<std::string> RemoteConfigModel::GetURLHelper(std::string url) {
    const WebAnswer answer = co_await Web::Get(url, kTimeout);
    if (answer.IsGood()) co_return answer.body;
    const auto flag = [](bool value) { return value ? "True" : "False"; };
    Log::Warning(fmt::format("URL error: url={} error:Network = {} http = {}", url, flag(answer.networkError),
                             flag(answer.httpError)));
    co_return "";
}

Task<bool> RemoteConfigModel::GetSheetData(std::string url, fs::path path) {
    const std::string text = co_await GetURLHelper(url);
    if (text.empty()) co_return false;
    std::string problem;
    if (!ParseJson(text, &problem)) {
        ShowError(url, problem);
        co_return false;
    }
    Files::Replace(path, text);
    co_return true;
}

// --- records

void RemoteConfigModel::LoadTheModel(const FileNames& files) {
    const bool isCached = _adminData && _adminData->HasHost();
    // Readers rely on what a record refers to, and the packaged sheets fit together.
    if (!ReadSheets(files, isCached) && isCached) ReadSheets(files, false);
    _initialised = true;
    if (_onComplete) _onComplete();
}

bool RemoteConfigModel::ReadSheets(const FileNames& files, bool isCached) const {
    ModelProcessor::InitConfigModelData();
    for (const std::string& file : files) {
        if (isCached && Process(file, GetModelDataFromCache(file))) continue;
        Process(file, Assets::ReadText(PackagedName(file)));
    }
    const std::string error = ModelProcessor::ValidateModelReferences();
    if (!error.empty()) ShowError("the sheets together", error);
    return error.empty();
}

bool RemoteConfigModel::Process(const std::string& file, const std::string& text) {
    try {
        const std::string error = ModelProcessor::ProcessConfigModelData(text);
        if (!error.empty()) ShowError(file, error);
        return error.empty();
    } catch (const std::exception& error) {
        Log::Error(fmt::format("{}: {}", file, error.what()));
        return false;
    }
}

void RemoteConfigModel::ShowError(std::string_view file, std::string_view error) {
    Log::Warning(fmt::format("{}: {}", file, error));
}
