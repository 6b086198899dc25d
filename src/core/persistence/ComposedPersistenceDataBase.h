#pragma once
#include <vector>

#include "core/persistence/PersistentBaseData.h"

// A saved record made of others. It owns them through its own fields; here it only knows them in their order.
class ComposedPersistenceDataBase : public PersistentBaseData {
public:
    void AddData(PersistentBaseData& data);
    void RemoveData(PersistentBaseData& data);

    void InternalReset() override;
    void Loaded() override;
    void Saved() override;

protected:
    void ForgetAllData() { _datas.clear(); }  // when a file has replaced them

private:
    std::vector<PersistentBaseData*> _datas;
};
