// How cells become fields. Sheets are written by people and tools, so numbers and flags may also stand as texts, and a
// list of one as its element. Part of RecordClass.h.
void ReadCell(bool& field, const json::value& cell);
void ReadCell(int& field, const json::value& cell);
void ReadCell(float& field, const json::value& cell);
void ReadCell(std::string& field, const json::value& cell);

template <class T>
void ReadCell(std::vector<T>& field, const json::value& cell) {
    const json::value* first = cell.is_array() ? cell.get_array().data() : &cell;
    field.resize(cell.is_array() ? cell.get_array().size() : 1);
    for (std::size_t i = 0; i < field.size(); ++i) ReadCell(field[i], first[i]);
}

const IConfigModel* FindRecord(const std::string& className, const json::value& id);
std::string IdOf(const json::value& cell);

template <class T>
std::optional<std::string> LinkCell(const T*& field, const json::value& cell) {
    field = cell.is_string() ? static_cast<const T*>(FindRecord(TypeName<T>(), cell)) : nullptr;
    return field ? std::nullopt : std::optional(IdOf(cell));
}

template <class T>
std::optional<std::string> LinkCell(std::vector<const T*>& field, const json::value& cell) {
    const json::value* first = cell.is_array() ? cell.get_array().data() : &cell;
    const std::size_t count = cell.is_array() ? cell.get_array().size() : 1;
    field.clear();
    std::optional<std::string> missing;
    for (std::size_t i = 0; i < count; ++i) {
        if (const IConfigModel* record = FindRecord(TypeName<T>(), first[i]))
            field.push_back(static_cast<const T*>(record));
        else if (!missing)
            missing = IdOf(first[i]);
    }
    return missing;
}

struct ConfigColumnsBuilder {
    std::vector<ConfigColumn>& columns;
    const char* start;

    template <class Field>
    void operator()(std::string_view name, Field& field) {
        ConfigColumn column{name, std::size_t(reinterpret_cast<const char*>(&field) - start)};
        if constexpr (requires(const json::value& cell) { LinkCell(field, cell); })
            column.link = [](void* in, const json::value& cell) { return LinkCell(*static_cast<Field*>(in), cell); };
        else
            column.read = [](void* in, const json::value& cell) { ReadCell(*static_cast<Field*>(in), cell); };
        columns.push_back(column);
    }
};

template <class T>
bool RecordClass::Add() {
    RecordClass added{[]() -> std::unique_ptr<IConfigModel> { return std::make_unique<T>(); }, {}};
    T sample;
    ConfigColumnsBuilder builder{added.columns, reinterpret_cast<const char*>(static_cast<IConfigModel*>(&sample))};
    FieldAccess::Each(sample, builder);
    return All().emplace(TypeName<T>(), std::move(added)).second;
}
