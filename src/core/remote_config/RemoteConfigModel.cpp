#include "core/remote_config/RemoteConfigModel.h"

#include "engine/assets/Files.h"
#include "engine/assets/Web.h"
#include "engine/base/Clock.h"

namespace fs = std::filesystem;

namespace {
constexpr double kTimeout = 3;

std::string SheetName(const std::string& file) { return file.substr(0, file.rfind(".json")); }
std::string PackagedName(const std::string& file) {
    return std::string(RemoteConfigModelPaths::LocalAssetPath) + SheetName(file);
}

bool IsSheet(const std::string& file, const std::string& text) {
    const json::value parsed = ParseJson(text).value_or(nullptr);
    return parsed.is_array() && std::ranges::any_of(parsed.get_array(), [&](const json::value& sheet) {
               const json::value* name = FindMember(sheet, "name");
               return name && *name == json::value(SheetName(file));
           });
}
}  // namespace

void RemoteConfigModel::Init(OnCompleted onComplete, const std::vector<std::string>& sheetsToLoad) {
    ModelProcessor::InitConfigModelData();  // nobody reads records of an earlier load meanwhile
    _newSheets.clear();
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
    for (const std::string& file : changed) downloads.push_back(GetSheetData(file));

    // A sheet that didn't arrive must not count as up to date.
    for (std::size_t i = 0; i < changed.size(); ++i)
        if (!co_await downloads[i]) cloud->stable_erase(SheetName(changed[i]));
    _newIndex = std::move(*cloud);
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
    const std::string text = Files::Read(_adminData->GetCachedPath() / file).value_or("");
    return IsSheet(file, text) ? text : "";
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
        const bool isCurrent = known && wanted && *known == *wanted && !GetModelDataFromCache(file).empty();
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

Task<bool> RemoteConfigModel::GetSheetData(std::string file) {
    std::string text = co_await GetURLHelper(_adminData->GetS3Path() + file);
    if (text.empty()) co_return false;
    if (!IsSheet(file, text)) {  // a host may answer with a page of its own and say that all is well
        ShowError(file, "what the host sent isn't this sheet");
        co_return false;
    }
    if (!Process(file, text)) co_return false;
    _newSheets[file] = std::move(text);
    co_return true;
}

// --- records

void RemoteConfigModel::LoadTheModel(const FileNames& files) {
    const TextSource arrived = [this](const std::string& file) {
        const auto found = _newSheets.find(file);
        return found == _newSheets.end() ? "" : found->second;
    };
    const TextSource cached = [this](const std::string& file) { return GetModelDataFromCache(file); };
    const TextSource packaged = [](const std::string& file) { return Assets::ReadText(PackagedName(file)); };

    const bool hasHost = _adminData && _adminData->HasHost();
    if (!_newSheets.empty() && ReadSheets(files, {arrived, cached, packaged}))
        KeepNewSheets();
    else if (!hasHost || !ReadSheets(files, {cached, packaged}))
        ReadSheets(files, {packaged});
    _initialised = true;
    if (_onComplete) _onComplete();
}

bool RemoteConfigModel::ReadSheets(const FileNames& files, const std::vector<TextSource>& sources) {
    ModelProcessor::InitConfigModelData();
    for (const std::string& file : files)
        for (const TextSource& source : sources) {
            const std::string text = source(file);
            const bool isLast = &source == &sources.back();
            if ((!text.empty() || isLast) && Process(file, text)) break;
        }
    const std::string error = ModelProcessor::ValidateModelReferences();
    if (!error.empty()) ShowError("the sheets together", error);
    return error.empty();
}

// Beside the game, since the disk takes a while for so many files. If it fails, the next start fetches them again.
Task<> RemoteConfigModel::KeepNewSheets() {
    std::vector<Files::NewText> files{{_adminData->GetCachedIndexFile(), ToText(_newIndex)}};
    for (const auto& [file, text] : _newSheets) files.push_back({_adminData->GetCachedPath() / file, text});
    _keeping = std::async(std::launch::async, [files = std::move(files)] { Files::ReplaceTogether(files); });
    const auto isKept = [this] { return _keeping.wait_for(std::chrono::seconds(0)) == std::future_status::ready; };
    if (!Clock::IsSimulated()) co_await Until(isKept);
    _keeping.get();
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
