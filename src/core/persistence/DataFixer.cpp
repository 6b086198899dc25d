#include "core/persistence/DataFixer.h"

bool DataFixer::FixDataToFile(std::string_view currentUserId) const {
    bool isFixed = false;
    for (const auto& fixer : _versionFixer) isFixed |= fixer->Fix(currentUserId);
    return isFixed;
}
