#pragma once
#include <string>

#include "engine/base/Log.h"

// One line that the program said, as the publisher's tools keep it.
struct LogMessage {
    double Time = 0;  // seconds since the start
    std::string Condition, Trace;
    LogKind LogType = LogKind::Info;
};
