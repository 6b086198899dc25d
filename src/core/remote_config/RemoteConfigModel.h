#pragma once
#include <future>

#include "core/remote_config/ConfigAdminData.h"
#include "core/remote_config/ModelProcessor.h"
#include "engine/tasks/Task.h"

// Loads the remote configuration: keeps a copy of every sheet on the device, fetches those that changed on the file
// host, and makes records of all of them. New sheets count only if all of them fit together, else those that fitted
// last go on. Whatever is wrong with the net or a sheet, the load ends.
class RemoteConfigModel {
public:
    using OnCompleted = std::function<void()>;

    // Returns at once and calls back once, on a later frame.
    void Init(OnCompleted onComplete, const std::vector<std::string>& sheetsToLoad = {});
    bool Initialised() const { return _initialised; }

    template <class T>
    ConfigRecords<T> GetConfigModel() const {
        return ModelProcessor::GetConfigModel<T>();
    }

private:
    using FileNames = std::vector<std::string>;
    using Index = json::object;                                              // hashes by the names of their sheets
    using TextSource = std::function<std::string(const std::string& file)>;  // empty for what it doesn't have

    Task<> Load(FileNames files);
    Task<> UpdateData(FileNames files);
    void EnsureCachedDataExists(const FileNames& files) const;
    void CopyLocalDataToCache(const std::string& file) const;
    std::string GetModelDataFromCache(const std::string& file) const;  // empty when it isn't there, or damaged
    Task<> KeepNewSheets();
    static std::optional<Index> ReadIndex(std::string_view text);
    FileNames FindChanged(const FileNames& files, const Index& cloud) const;

    static Task<std::string> GetURLHelper(std::string url);
    Task<bool> GetSheetData(std::string file);

    void LoadTheModel(const FileNames& files);
    static bool ReadSheets(const FileNames& files,
                           const std::vector<TextSource>& sources);  // whether they fit together
    static bool Process(const std::string& file, const std::string& text);
    static void ShowError(std::string_view file, std::string_view error);

    const ConfigAdminData* _adminData = nullptr;
    OnCompleted _onComplete;
    bool _initialised = false;

    std::map<std::string, std::string> _newSheets;  // arrived in this load, by their files
    Index _newIndex;
    std::future<void> _keeping;
};
