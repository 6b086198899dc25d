#pragma once
#include <filesystem>

#include "core/remote_config/Validator.h"

struct ConfigSheet {
    std::string ID;  // the sheet's name; its file is ID.json
    std::string URL;
    bool LoadByDefault = false;
    FIELDS(ID, URL, LoadByDefault)
};

// Which sheets the game knows, and where they come from: packaged with the game, kept on the device, or served by a
// static file host. Each data version has a folder of its own.
class ConfigAdminData : public DataAsset {
public:
    std::vector<std::string> GetDefaultSheets() const;  // in the order in which they load

    std::filesystem::path GetCachedPath() const;
    std::filesystem::path GetCachedIndexFile() const;
    bool HasHost() const { return !S3Path.empty(); }
    std::string GetS3Path() const;  // ends with a slash
    std::string GetS3IndexFile() const;

    const Validator* GetValidator() const { return _validator.Get(); }

    FIELDS(GoogleSpreadsheetCredentialFileUri, BranchName, StaticAssetsS3LocalPath, PathToGitJsonFiles,
           RemoteConfigModelRepo, Debug_UseLocalConfigModel, Debug_AlwaysDownloadFromCDN, Debug_TestProdCDN, Sheets,
           _validator, S3Path, Version)

private:
    // For the tools that write the sheets.
    std::string GoogleSpreadsheetCredentialFileUri, BranchName, StaticAssetsS3LocalPath, PathToGitJsonFiles,
        RemoteConfigModelRepo;
    bool Debug_UseLocalConfigModel = false, Debug_AlwaysDownloadFromCDN = false;

    bool Debug_TestProdCDN = false;  // debug builds too take what players get
    std::vector<ConfigSheet> Sheets;
    Link<Validator> _validator;
    std::string S3Path;  // https unless it says otherwise
    int Version = 0;
};

struct RemoteConfigModelPaths {
    static constexpr std::string_view IndexFileName = "index.json";
    static constexpr std::string_view LocalAssetPath = "RemoteConfigModel/Data/";  // the sheets packaged with the game
};
