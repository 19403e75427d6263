#pragma once

#include "engine/base/Values.h"

#include <string_view>

namespace engine {

/// Reads a property list (XML) through the search paths: sheets and particles describe themselves so.
/// An empty dictionary when the file is missing or broken.
Dictionary* readPropertyList(std::string_view path);
Dictionary* parsePropertyList(std::string_view text);

}  // namespace engine
