#pragma once
#include <exception>
#include <string_view>

void LogException(std::string_view where, std::exception_ptr error);

// Calls something that the game must survive: an exception ends that call alone and is logged with its place.
template <class F>
void Guard(std::string_view where, F&& call) {
    try {
        call();
    } catch (...) {
        LogException(where, std::current_exception());
    }
}
