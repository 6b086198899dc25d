#include "core/remote_config/ModelProcessor.h"

#include <stdexcept>

namespace {
struct ConfigModelConstants {
    static constexpr char CommentSymbol = '#';
    static constexpr std::string_view IdKey = "id", NameKey = "name", StructureKey = "structure", ItemsKey = "items";
};

constexpr std::string_view kClassPrefix = "Tamber.Data.Remote.Config.Model.RCM_";

struct Model {
    std::map<std::string, ConfigTable, std::less<>> tables;
    std::vector<const std::string*> order;  // names of the classes as their sheets came
};
Model model;

bool IsComment(const json::value& row) {
    const json::value* id = FindMember(row, ConfigModelConstants::IdKey);
    return id && id->is_string() && id->get_string().starts_with(ConfigModelConstants::CommentSymbol);
}

// "RCM_Product" is the sheet Product.
std::string SheetOf(const IConfigModel& record) {
    const std::string& name = ShortTypeNameOf(record);
    const std::size_t start = name.find('_') + 1;
    return name.substr(start, name.find('_', start) - start);
}

std::string ReferenceError(const std::string& value, const IConfigModel& record, std::string_view column) {
    return fmt::format("Missing reference \"{}\" in Sheet: {} Column: {} Entry: {}", value, SheetOf(record), column,
                       record.Id());
}
}  // namespace

const IConfigModel* ConfigTable::Find(std::string_view id) const {
    const auto found = _byId.find(id);
    return found == _byId.end() ? nullptr : found->second;
}

bool ConfigTable::AddRow(const json::object& row) {
    if (!row.contains(ConfigModelConstants::IdKey)) throw std::invalid_argument("it has no id");
    std::unique_ptr<IConfigModel> record = _class->make();
    std::vector<Reference> references;
    for (const ConfigColumn& column : _class->columns) {
        const json::value* cell = row.if_contains(column.name);
        if (!cell) continue;
        if (column.link)
            references.push_back({record.get(), &column, *cell});
        else
            column.read(column.In(*record), *cell);
    }
    if (record->Id().empty()) return true;  // read, but nobody could ask for it
    if (!_byId.try_emplace(record->Id(), record.get()).second) return false;
    _records.push_back(std::move(record));
    std::ranges::move(references, std::back_inserter(_references));
    return true;
}

std::string ConfigTable::ProcessConfigModelItemReferences() {
    std::string firstProblem;
    for (const auto& [from, column, cell] : _references) {
        const auto missing = column->link(column->In(*from), cell);
        if (missing && firstProblem.empty()) firstProblem = ReferenceError(*missing, *from, column->name);
    }
    _references.clear();
    return firstProblem;
}

void ModelProcessor::InitConfigModelData() { model = {}; }

std::string ModelProcessor::ProcessConfigModelData(std::string_view text) {
    if (text.empty()) return "No data to process";
    std::string problem;
    const auto sheets = ParseJson(text, &problem);
    if (!sheets) throw std::runtime_error(problem);
    if (sheets->is_null()) return "Data to process empty or invalid";
    if (!sheets->is_array()) throw std::runtime_error("it isn't a list of sheets");

    for (const json::value& sheet : sheets->get_array())
        if (std::string error = ProcessSheet(sheet); !error.empty()) return error;
    return {};
}

std::string ModelProcessor::ProcessSheet(const json::value& sheet) {
    if (!sheet.is_object()) return "ConfigModelItem is not Dictionary<string, object>";
    const json::value* name = FindMember(sheet, ConfigModelConstants::NameKey);
    const json::value* structure = FindMember(sheet, ConfigModelConstants::StructureKey);
    const json::value* items = FindMember(sheet, ConfigModelConstants::ItemsKey);
    if (!name || !structure || !items) return "ConfigModelItemDictionary does not contain name, structure or items";
    if (!name->is_string() || name->get_string().empty()) return "ConfigModelItemName is null or empty";
    if (!structure->is_object() || !items->is_array())
        return "ConfigModelItemDictionary structure or items are not right type";
    return ProcessConfigModelItem(name->get_string(), items->get_array());
}

std::string ModelProcessor::ProcessConfigModelItem(std::string_view sheetName, const json::array& rows) {
    const std::string className = fmt::format("{}{}", kClassPrefix, sheetName);
    const RecordClass* recordClass = RecordClass::Find(className);
    if (!recordClass) return className + " class is missing";

    ConfigTable table(*recordClass);
    int number = 0;
    for (const json::value& row : rows) {
        if (IsComment(row)) continue;
        if (row.is_null()) return fmt::format(" missing data in {}, row {}", sheetName, number);
        try {
            if (!table.AddRow(row.as_object())) return " duplicated item " + IdOf(row.at(ConfigModelConstants::IdKey));
        } catch (const std::exception& error) {
            throw std::runtime_error(fmt::format("{}, row {}: {}", sheetName, number, error.what()));
        }
        ++number;
    }
    const auto [entry, isNew] = model.tables.insert_or_assign(className, std::move(table));
    if (isNew) model.order.push_back(&entry->first);
    return {};
}

std::string ModelProcessor::ValidateModelReferences() {
    std::string firstProblem;
    for (const std::string* className : model.order) {
        std::string problem = model.tables.find(*className)->second.ProcessConfigModelItemReferences();
        if (firstProblem.empty()) firstProblem = std::move(problem);
    }
    return firstProblem;
}

const ConfigTable* ModelProcessor::FindTable(std::string_view className) {
    const auto found = model.tables.find(className);
    return found == model.tables.end() ? nullptr : &found->second;
}

const IConfigModel* ModelProcessor::GetConfigModelObject(std::string_view className, std::string_view id) {
    const ConfigTable* table = FindTable(className);
    return table && !id.empty() ? table->Find(id) : nullptr;
}
