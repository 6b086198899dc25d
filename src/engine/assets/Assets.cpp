#include "engine/assets/Assets.h"

#include <fstream>
#include <set>

#include "engine/assets/FieldReader.h"
#include "engine/assets/Files.h"
#include "engine/base/Guard.h"

namespace fs = std::filesystem;

namespace {
struct AssetEntry {
    std::vector<fs::path> files;                 // one name, several endings
    std::map<std::type_index, DataAsset*> made;  // none for what was tried in vain
};

struct AssetCatalogue {
    fs::path folder;
    std::map<std::string, AssetEntry, std::less<>> entries;
    std::map<std::string, std::string, std::less<>> otherNames;
    std::vector<std::unique_ptr<DataAsset>> assets;
    std::vector<DataAsset*> waitForEnable, enabled;
    int readings = 0;
    std::set<std::string> complaints;

    void AddFiles();
    void AddOtherNames(const std::string& packaged);
    auto Find(std::string_view name) {
        const auto other = otherNames.find(name);
        return entries.find(other == otherNames.end() ? name : other->second);
    }
    std::string Shown(const fs::path& file) const { return "assets/" + file.lexically_relative(folder).string(); }
};

AssetCatalogue& Catalogue() {
    static AssetCatalogue catalogue;
    return catalogue;
}

std::map<std::type_index, Assets::Maker>& Makers() {
    static std::map<std::type_index, Assets::Maker> makers;
    return makers;
}

constexpr std::string_view kPackages = "packages/";
}  // namespace

std::map<std::string, Assets::AssetClass, std::less<>>& Assets::Classes() {
    static std::map<std::string, AssetClass, std::less<>> classes;
    return classes;
}

bool Assets::AddClass(const std::string& name, AssetClass description) {
    const bool isNew = Classes().emplace(name, description).second;
    if (!isNew) Log::Error("two kinds of asset are registered as " + name);
    return isNew;
}

bool Assets::AddMaker(std::type_index type, Maker maker) { return Makers().emplace(type, maker).second; }

// --- the catalogue

void AssetCatalogue::AddFiles() {
    std::error_code problem;
    std::vector<fs::path> files;
    for (auto it = fs::recursive_directory_iterator(folder, problem);
         !problem && it != fs::recursive_directory_iterator(); it.increment(problem))
        if (it->is_regular_file()) files.push_back(it->path());
    std::sort(files.begin(), files.end());
    for (const fs::path& file : files) {
        std::string name = file.lexically_relative(folder).replace_extension().generic_string();
        if (name.starts_with(kPackages)) name.erase(0, kPackages.size());
        entries[name].files.push_back(file);
    }
}

// emoji.txt gives the files of packages/emoji names that people can read: "1f381 gift".
void AssetCatalogue::AddOtherNames(const std::string& packaged) {
    std::ifstream list(folder / (packaged + ".txt"));
    for (std::string file, name; list >> file >> name;)
        otherNames.emplace(packaged + "/" + name, packaged + "/" + file);
}

void Assets::Open(const fs::path& folder) {
    Close();
    Catalogue().folder = folder;
    Catalogue().AddFiles();
    Catalogue().AddOtherNames("emoji");
    if (Catalogue().entries.empty()) Log::Error(fmt::format("there are no assets in {}", folder.string()));
}

void Assets::Close() {
    auto& enabled = Catalogue().enabled;
    while (!enabled.empty()) {
        DataAsset* newest = enabled.back();
        enabled.pop_back();
        Guard(TypeNameOf(*newest), [newest] { newest->OnDisable(); });
    }
    Catalogue() = {};
}

void Assets::FreeMemory() {
    for (const auto& asset : Catalogue().assets) asset->FreeMemory();
}

void Assets::Complain(const std::string& problem) {
    if (Catalogue().complaints.insert(problem).second) Log::Error(problem);
}

bool Assets::Exists(std::string_view name) { return Catalogue().Find(name) != Catalogue().entries.end(); }

std::vector<std::string> Assets::NamesIn(std::string_view folder) {
    const std::string start = folder.empty() ? "" : std::string(folder) + "/";
    const auto& entries = Catalogue().entries;
    std::vector<std::string> names;
    for (auto it = entries.lower_bound(start); it != entries.end() && it->first.starts_with(start); ++it)
        names.push_back(it->first);
    return names;
}

fs::path Assets::FileOf(std::string_view name, std::initializer_list<std::string_view> endings) {
    const auto entry = Catalogue().Find(name);
    if (entry == Catalogue().entries.end()) return {};
    for (const std::string_view ending : endings)
        for (const fs::path& file : entry->second.files)
            if (file.extension() == ending) return file;
    return {};
}

std::string Assets::ReadText(std::string_view name) {
    const auto entry = Catalogue().Find(name);
    if (entry == Catalogue().entries.end()) return {};
    return Files::Read(entry->second.files.front()).value_or("");
}

std::optional<json::value> Assets::ReadJson(std::string_view name) {
    const fs::path file = FileOf(name, {".json"});
    const auto text = file.empty() ? std::nullopt : Files::Read(file);
    if (!text) {
        Complain(fmt::format("there is no asset file {}.json", name));
        return std::nullopt;
    }
    std::string problem;
    auto value = ParseJson(*text, &problem);
    if (!value) Complain(fmt::format("{}: {}", Catalogue().Shown(file), problem));
    return value;
}

json::object Assets::ReadTable(std::string_view folder) {
    json::object table;
    for (const std::string& name : NamesIn(folder)) {
        if (FileOf(name, {".json"}).empty()) continue;
        const auto part = ReadJson(name);
        if (!part) continue;
        if (!part->is_object()) {
            Complain(fmt::format("assets/{}.json isn't a table", name));
            continue;
        }
        for (const auto& [key, value] : part->get_object())
            if (!table.emplace(key, value).second)
                Complain(fmt::format("assets/{}.json: \"{}\" is already in another file", name, std::string_view(key)));
    }
    return table;
}

// --- the objects

// While one asset is read it may ask for others, also in a circle. They are enabled together, when all of them are
// read.
class Assets::Reading {
public:
    Reading() { ++Catalogue().readings; }
    ~Reading() {
        if (--Catalogue().readings == 0) EnableRead();
    }
};

void Assets::EnableRead() {
    auto& waiting = Catalogue().waitForEnable;
    while (!waiting.empty() && Catalogue().readings == 0) {
        DataAsset* asset = waiting.front();
        waiting.erase(waiting.begin());
        Catalogue().enabled.push_back(asset);
        Guard(TypeNameOf(*asset), [asset] { asset->OnEnable(); });
    }
}

DataAsset* Assets::Find(const std::type_info& type, std::string_view name) {
    const auto entry = Catalogue().Find(name);
    if (entry == Catalogue().entries.end()) {
        Complain(fmt::format("there is no asset \"{}\"", name));
        return nullptr;
    }
    const auto maker = Makers().find(type);
    const bool isFromFile = maker == Makers().end();
    const auto [made, isNew] = entry->second.made.try_emplace(isFromFile ? typeid(DataAsset) : type, nullptr);
    if (!isNew) return made->second;

    Reading reading;
    Guard(entry->first, [&, made = made] {
        json::value fields;
        std::unique_ptr<DataAsset> asset =
            isFromFile ? MakeFromFile(entry->first, fields) : maker->second(entry->first);
        if (!asset) return;
        DataAsset& shared = *asset;
        made->second = &shared;
        Catalogue().assets.push_back(std::move(asset));
        shared.SetAssetPath(entry->first);
        isFromFile ? ReadFields(shared, fields) : shared.ReadContents();
        Catalogue().waitForEnable.push_back(&shared);
    });
    return made->second;
}

std::unique_ptr<DataAsset> Assets::MakeFromFile(const std::string& name, json::value& fields) {
    auto value = ReadJson(name);
    if (!value) return nullptr;
    const json::value* className = FindMember(*value, "class");
    const auto found = className && className->is_string() ? Classes().find(std::string_view(className->get_string()))
                                                           : Classes().end();
    if (found == Classes().end()) {
        Complain(
            fmt::format("assets/{}.json: there is no asset class {}", name, className ? ToText(*className) : "in it"));
        return nullptr;
    }
    fields = std::move(*value);
    return std::unique_ptr<DataAsset>(found->second.make());
}

void Assets::ReadFields(DataAsset& asset, const json::value& file) {
    json::object fields = file.get_object();
    const AssetClass& assetClass = Classes().find(std::string_view(fields.at("class").get_string()))->second;
    fields.stable_erase("class");
    void* start = dynamic_cast<void*>(&asset);
    FieldReader("assets/" + asset.AssetPath() + ".json").Read(assetClass.fields(), start, fields);
}

void Assets::SayWrongClass(const DataAsset& asset, const std::string& wanted) {
    Complain(fmt::format("the asset {} is a {}, not a {}", asset.AssetPath(), TypeNameOf(asset), wanted));
}
