#pragma once

#include "engine/base/Values.h"

#include <string_view>

/// The rows of one of the city's own tables, such as "common"; none, with `step` in the log, when it can't be read.
engine::Array* readCityTable(std::string_view name, std::string_view step);
