#pragma once
#include <unordered_map>

#include "core/remote_config/RecordClass.h"

// All records of one sheet, in the order of its rows.
class ConfigTable {
public:
    explicit ConfigTable(const RecordClass& rows) : _class(&rows) {}

    const IConfigModel* Find(std::string_view id) const;
    const std::vector<std::unique_ptr<IConfigModel>>& Records() const { return _records; }

    // Throws std::invalid_argument for a row that can't be read; false for an id that is taken.
    bool AddRow(const json::object& row);

    // Fills in the columns that refer to other records. Answers the first reference to a record that doesn't exist.
    std::string ProcessConfigModelItemReferences();

private:
    struct Reference {  // waits until all sheets are loaded
        IConfigModel* from;
        const ConfigColumn* column;
        json::value cell;
    };

    const RecordClass* _class;
    std::vector<std::unique_ptr<IConfigModel>> _records;
    std::unordered_map<std::string_view, IConfigModel*> _byId;
    std::vector<Reference> _references;
};

// The records of one class by id, and all of them in the order of their rows. False when no sheet held any.
template <class T>
class ConfigRecords {
public:
    explicit ConfigRecords(const ConfigTable* table) : _table(table) {}

    explicit operator bool() const { return _table != nullptr; }
    const T* Find(std::string_view id) const { return _table ? static_cast<const T*>(_table->Find(id)) : nullptr; }
    std::vector<const T*> All() const {
        std::vector<const T*> all;
        if (!_table) return all;
        for (const auto& record : _table->Records()) all.push_back(static_cast<const T*>(record.get()));
        return all;
    }

private:
    const ConfigTable* _table;
};

// Turns the texts of sheets into records. There is one model for the whole program: clear it, process every sheet, then
// link the records with each other.
//
// A sheet file is a list of sheets: [{"name": "Reward", "structure": {}, "items": [{"id": "coins_50", …}, …]}]. Rows
// whose id begins with # are comments.
class ModelProcessor {
public:
    static void InitConfigModelData();

    // An empty text, or what is wrong with the sheet. Throws std::runtime_error for what can't be read at all.
    static std::string ProcessConfigModelData(std::string_view text);

    // An empty text, or the first reference to a record that doesn't exist. All others are linked all the same.
    static std::string ValidateModelReferences();

    template <class T>
    static ConfigRecords<T> GetConfigModel() {
        static const std::string& name = TypeName<T>();
        return ConfigRecords<T>(FindTable(name));
    }
    static const IConfigModel* GetConfigModelObject(std::string_view className, std::string_view id);

private:
    static const ConfigTable* FindTable(std::string_view className);
    static std::string ProcessSheet(const json::value& sheet);
    static std::string ProcessConfigModelItem(std::string_view sheetName, const json::array& rows);
};
