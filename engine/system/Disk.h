#pragma once

#include <string>

namespace engine {

/// Waits until a written file, or the names in a folder, are on the disk itself: a phone may lose its power at any time. Callable
/// from any thread.
bool saveToDisk(const std::string& path);

/// Whether a file is there, and was not emptied by a power cut.
bool hasContent(const std::string& path);

}  // namespace engine
