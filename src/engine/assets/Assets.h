#pragma once
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/scene/DataAsset.h"

// Everything under assets/ by its name: one shared object for each, made on first use and kept for the whole run. A
// name is looked up in the catalogue of what was packaged and never opened as a path, so it may come from anywhere.
//
// "screens/Shop" is the file assets/screens/Shop.json or Shop.png; pictures and fonts from packages answer without
// their first folder: "emoji/1f381", and also to the name in the list beside it: "emoji/gift".
class Assets {
public:
    // None, with one line in the log, when there is no such asset or it can't be read.
    template <std::derived_from<DataAsset> T>
    static T* Get(std::string_view name) {
        DataAsset* asset = Find(typeid(T), name);
        T* wanted = dynamic_cast<T*>(asset);
        if (asset && !wanted) SayWrongClass(*asset, TypeName<T>());
        return wanted;
    }
    // All that can be read of a folder, in the order of their names.
    template <std::derived_from<DataAsset> T>
    static std::vector<T*> GetAll(std::string_view folder) {
        std::vector<T*> all;
        for (const std::string& name : NamesIn(folder))
            if (T* asset = Get<T>(name)) all.push_back(asset);
        return all;
    }
    static DataAsset* Find(const std::type_info& type, std::string_view name);
    static bool Exists(std::string_view name);
    static std::vector<std::string> NamesIn(std::string_view folder);  // and below it, in their order; all of ""

    static std::string ReadText(std::string_view name);                 // empty when there is none
    static std::optional<json::value> ReadJson(std::string_view name);  // none, with one line in the log
    // The members of all JSON files in a folder side by side: a table that each feature adds its own file to.
    static json::object ReadTable(std::string_view folder);

    // The file behind a name, by its ending (".png"), or empty: for those who make pictures, fonts and sounds of it.
    static std::filesystem::path FileOf(std::string_view name, std::initializer_list<std::string_view> endings);

    // Names the classes that data assets may have: REGISTER_ASSET(GameSettings) in the .cpp file. An asset file is
    // {"class": "GameSettings", …fields}.
    template <std::derived_from<DataAsset> T>
    static bool AddClass() {
        return AddClass(TypeName<T>(),
                        {[]() -> DataAsset* { return new T; }, []() -> const FieldTable& { return FieldsOf<T>(); }});
    }
    // Classes that aren't read from such a file, like pictures and sounds, are made by a function of their own. It
    // answers none, after saying why, when it can't.
    using Maker = std::unique_ptr<DataAsset> (*)(const std::string& name);
    template <std::derived_from<DataAsset> T>
    static bool AddMaker(Maker maker) {
        return AddMaker(typeid(T), maker);
    }

    // For a device that runs out of memory: lets go of the pixels and sounds that can be made again. What is on the
    // screen comes back with the next frame.
    static void FreeMemory();

    // What is wrong with a file, said once a run however often it is used.
    static void Complain(const std::string& problem);

    // --- for the engine
    static void Open(const std::filesystem::path& folder);
    static void Close();  // tells every asset, newest first, then frees them

private:
    struct AssetClass {
        DataAsset* (*make)();
        const FieldTable& (*fields)();
    };
    class Reading;

    static std::unique_ptr<DataAsset> MakeFromFile(const std::string& name, json::value& fields);
    static void ReadFields(DataAsset& asset, const json::value& fields);
    static void EnableRead();
    static void SayWrongClass(const DataAsset& asset, const std::string& wanted);
    static bool AddClass(const std::string& name, AssetClass description);
    static bool AddMaker(std::type_index type, Maker maker);
    static std::map<std::string, AssetClass, std::less<>>& Classes();
};

#define REGISTER_ASSET(Class) [[maybe_unused]] static const bool isRegistered##Class = Assets::AddClass<Class>()
#define REGISTER_ASSET_MAKER(Class, maker) \
    [[maybe_unused]] static const bool isRegistered##Class = Assets::AddMaker<Class>(maker)
