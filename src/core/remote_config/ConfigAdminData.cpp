#include "core/remote_config/ConfigAdminData.h"

#include "engine/assets/Files.h"

REGISTER_ASSET(ConfigAdminData);

std::vector<std::string> ConfigAdminData::GetDefaultSheets() const {
    std::vector<std::string> names;
    for (const ConfigSheet& sheet : Sheets)
        if (sheet.LoadByDefault) names.push_back(sheet.ID);
    return names;
}

std::filesystem::path ConfigAdminData::GetCachedPath() const {
    return Files::DataFolder() / "RemoteConfigModel/Cache" / std::to_string(Version);
}

std::filesystem::path ConfigAdminData::GetCachedIndexFile() const {
    return GetCachedPath() / RemoteConfigModelPaths::IndexFileName;
}

std::string ConfigAdminData::GetS3Path() const {
    const bool isForPlayers = !DEBUG_BUILD || Debug_TestProdCDN;
    const std::string_view scheme = HasHost() && S3Path.find("://") == std::string::npos ? "https://" : "";
    return fmt::format("{}{}/{}/{}/", scheme, S3Path, isForPlayers ? "prod" : "dev", Version);
}

std::string ConfigAdminData::GetS3IndexFile() const {
    return GetS3Path() + std::string(RemoteConfigModelPaths::IndexFileName);
}
