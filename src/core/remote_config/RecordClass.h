#pragma once
#include <map>
#include <memory>
#include <optional>

#include "core/remote_config/IConfigModel.h"
#include "engine/base/TypeName.h"
#include "engine/data/Json.h"

// How the cells of one column become a field of the record.
struct ConfigColumn {
    std::string_view name;
    std::size_t offset;

    // Throws std::invalid_argument for a cell that doesn't fit.
    void (*read)(void* field, const json::value& cell) = nullptr;

    // Finds the records that a cell names, when all sheets are loaded. Answers the first id that no record has, and
    // still fills in the others. Only columns that refer to records have it; they are filled by it alone.
    std::optional<std::string> (*link)(void* field, const json::value& cell) = nullptr;

    void* In(IConfigModel& record) const { return reinterpret_cast<char*>(&record) + offset; }
};

// What a sheet needs to know of the class of its rows. Each class is named beside its own code with REGISTER_RECORD.
struct RecordClass {
    std::unique_ptr<IConfigModel> (*make)();
    std::vector<ConfigColumn> columns;  // in their order

    template <class T>
    static bool Add();
    static const RecordClass* Find(std::string_view name);  // "Tamber.Data.Remote.Config.Model.RCM_Reward"
    static std::map<std::string, RecordClass, std::less<>>& All();
};

#define REGISTER_RECORD(Class) [[maybe_unused]] static const bool isRegistered##Class = RecordClass::Add<Class>()

#include "core/remote_config/RecordClass.inl"
