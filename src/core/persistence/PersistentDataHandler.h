#pragma once
#include <functional>
#include <memory>

#include "core/persistence/JsonComposedPersistentData.h"
#include "core/persistence/PersistenceDataSystem.h"

// The saved file of one system or feature: made by it when it is needed, loaded, and from then on kept on the disk.
class PersistentDataHandler {
public:
    using DataCreationDelegate = std::function<std::shared_ptr<JsonComposedPersistentData>()>;

    PersistentDataHandler(PersistenceDataSystem& persistenceDataSystem, DataCreationDelegate create)
        : _persistenceDataSystem(&persistenceDataSystem), _creationDelegate(std::move(create)) {}

    void InitAndLoad();
    void ResetData();

    // None as long as there is none; one of another class is an error.
    template <std::derived_from<JsonComposedPersistentData> T>
    T* GetData() const {
        return _data ? &dynamic_cast<T&>(*_data) : nullptr;
    }

private:
    std::shared_ptr<JsonComposedPersistentData> _data;
    Link<PersistenceDataSystem> _persistenceDataSystem;
    DataCreationDelegate _creationDelegate;
};
