#pragma once

#include <string>

namespace engine {

/// Unpacks a whole archive into a directory, over what is there. An archive with a name that leads out of the directory is
/// refused as a whole, and so is one that would fill the disk. The files are safe from a power cut. False, with a line in the
/// log, when anything fails. Callable from any thread.
bool unpackZip(const std::string& archivePath, const std::string& directory);

}  // namespace engine
