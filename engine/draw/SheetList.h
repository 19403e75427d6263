#pragma once

#include <string>
#include <string_view>

namespace engine {

class Dictionary;

/// What the property list of a sheet says, which `FrameCache` describes. Screens load and release their sheets all the time:
/// the lists that came with the program are read only once.
Dictionary* readSheetList(std::string_view path);
/// The picture that a sheet's frames are parts of.
std::string pictureOfSheet(std::string_view path);

}  // namespace engine
