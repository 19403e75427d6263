#pragma once

#include <string>

namespace engine {

/// Waits until a written file, or the names in a folder, are on the disk
/// itself: a phone may lose its power at any time. Callable from any thread.
bool saveToDisk(const std::string& path);

}  // namespace engine
