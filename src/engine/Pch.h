#pragma once
// Precompiled into every file: what nearly all of them use and what is slow to read.
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <boost/json.hpp>
#include <chrono>
#include <coroutine>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/DataAsset.h"
#include "engine/scene/SceneObject.h"
