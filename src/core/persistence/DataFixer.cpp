#include "core/persistence/DataFixer.h"

bool DataFixer::FixDataToFile(std::string_view currentUserId) const {
    bool isFixed = false;
    for (const auto& fixer : _versionFixer) isFixed |= fixer->Fix(currentUserId);
    return isFixed;
}

std::optional<std::string> DataFixer::GatherData() const {
    for (const auto& fixer : _versionFixer)
        if (auto text = fixer->GatherData()) return text;
    return std::nullopt;
}
