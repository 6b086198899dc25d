#pragma once
#include <map>
#include <vector>

#include "engine/data/FieldTable.h"

// A map that assets and templates can hold. It is written as two lists, the keys and the values that belong to them.
template <class Key, class Value>
class EngineSerializedDictionary : public std::map<Key, Value> {
public:
    using std::map<Key, Value>::map;

    void BeforeWrite() {
        keyData.clear();
        valueData.clear();
        for (const auto& [key, value] : *this) {
            keyData.push_back(key);
            valueData.push_back(value);
        }
    }
    void AfterRead() {
        this->clear();
        for (std::size_t i = 0; i < std::min(keyData.size(), valueData.size()); ++i)
            this->insert_or_assign(keyData[i], valueData[i]);
    }

    FIELDS(keyData, valueData)

private:
    std::vector<Key> keyData;
    std::vector<Value> valueData;
};
