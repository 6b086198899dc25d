#include "core/services/BreadcrumbsLogger.h"

#include "core/services/FirebaseCrashlyticsWrapper.h"

void BreadcrumbsLogger::Log(std::string_view message) { FirebaseCrashlyticsWrapper::Log(message); }

void BreadcrumbsLogger::SetCrashlyticsKey(std::string_view key, std::string_view value) {
    FirebaseCrashlyticsWrapper::SetCustomKey(key, value);
}
