#include "engine/base/Guard.h"

#include "engine/base/Log.h"

namespace {
std::string TextOf(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& e) {
        return e.what();
    } catch (...) {
        return "unknown exception";
    }
}
}  // namespace

void LogException(std::string_view where, std::exception_ptr error) {
    try {
        Log::Error(fmt::format("{}: {}", where, TextOf(error)));
    } catch (...) {  // somebody who listens to the log failed in turn
        std::fprintf(stderr, "error: %s, from a listener of the log\n", TextOf(std::current_exception()).c_str());
    }
}
