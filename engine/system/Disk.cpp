/*
 * Forces files and folders out to the disk and checks that files aren't empty.
 */
#include "engine/system/Disk.h"

#include <fcntl.h>
#include <filesystem>
#include <unistd.h>

namespace engine {

bool saveToDisk(const std::string& path) {
    // Reading is enough for fsync, and a folder can't be opened for writing.
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return false;
    bool isSaved = fsync(file) == 0;
    close(file);
    return isSaved;
}

bool hasContent(const std::string& path) {
    std::error_code error;
    auto size = std::filesystem::file_size(path, error);
    return !error && size > 0;
}

}  // namespace engine
