#pragma once
#include <string>
#include <vector>

#include "engine/data/Fields.h"

// A record of the remote configuration: one row of the sheet that its class is named after. It never changes once it is
// loaded, and belongs to the model; others may keep a pointer to it.
class IConfigModel {
public:
    virtual ~IConfigModel() = default;
    const std::string& Id() const { return id; }

protected:
    FIELDS(id)

private:
    std::string id;
};

// COLUMNS((int, amount, Amount), …) inside a record class lists its type, its name in the sheet and its name in the
// code for every column after the id, in their order. A column may be a text, a number, a flag, a pointer to another
// record, or a list of one of these.
#define COLUMNS(...)                         \
public:                                      \
    FIELDS_X(COLUMNS_DECLARE(__VA_ARGS__))   \
private:                                     \
    friend struct ::FieldAccess;             \
    template <class Visitor>                 \
    void EachField(Visitor& visit) {         \
        IConfigModel::EachField(visit);      \
        FIELDS_X(COLUMNS_VISIT(__VA_ARGS__)) \
    }

// --- how the list unfolds
#define COLUMNS_DECLARE(column, ...) COLUMN_DECLARE column __VA_OPT__(COLUMNS_DECLARE_AGAIN FIELDS_PARENS(__VA_ARGS__))
#define COLUMNS_DECLARE_AGAIN() COLUMNS_DECLARE
#define COLUMN_DECLARE(T, name, Property)      \
public:                                        \
    T const& Property() const { return name; } \
                                               \
private:                                       \
    T name{};
#define COLUMNS_VISIT(column, ...) COLUMN_VISIT column __VA_OPT__(COLUMNS_VISIT_AGAIN FIELDS_PARENS(__VA_ARGS__))
#define COLUMNS_VISIT_AGAIN() COLUMNS_VISIT
#define COLUMN_VISIT(T, name, Property) visit(#name, name);
