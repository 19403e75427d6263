#include "engine/system/Files.h"

#include "engine/system/Disk.h"

#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace engine {

namespace {

bool isFile(const std::string& path) {
    std::error_code ignored;
    return std::filesystem::is_regular_file(path, ignored);
}

/// Writes a file down to the disk itself: a phone may lose its power at any time.
bool writeThrough(const std::string& path, std::string_view content) {
    int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0) return false;
    bool written = true;
    while (written && !content.empty()) {
        auto count = write(file, content.data(), content.size());
        written = count > 0;
        if (written) content.remove_prefix(size_t(count));
    }
    written = written && fsync(file) == 0;
    return close(file) == 0 && written;
}

}  // namespace

std::string directoryOf(std::string_view path) { return std::string(path.substr(0, path.rfind('/') + 1)); }

std::string asDirectory(std::string_view path) {
    std::string directory(path);
    if (!directory.empty() && directory.back() != '/') directory += '/';
    return directory;
}

Files& Files::shared() {
    static Files files;
    return files;
}

void Files::setSearchPaths(std::vector<std::string> paths) {
    m_searchPaths.clear();
    for (auto& path : paths) addSearchPath(path);
}

void Files::addSearchPath(std::string_view path) {
    auto directory = asDirectory(path);
    std::erase(m_searchPaths, directory);
    m_searchPaths.push_back(std::move(directory));
}

void Files::addSearchPathInFront(std::string_view path) {
    auto directory = asDirectory(path);
    std::erase(m_searchPaths, directory);
    m_searchPaths.insert(m_searchPaths.begin(), std::move(directory));
}

std::string Files::fullPath(std::string_view name) const {
    if (name.empty()) return {};
    if (name.front() == '/') return isFile(std::string(name)) ? std::string(name) : std::string();
    for (auto& directory : m_searchPaths) {
        auto path = directory + std::string(name);
        if (isFile(path)) return path;
    }
    return {};
}

std::string Files::beside(const std::string& directory, const std::string& name) const {
    return exists(directory + name) ? directory + name : name;
}

std::optional<std::string> Files::read(std::string_view name) const {
    auto path = fullPath(name);
    return path.empty() ? std::nullopt : readFile(path);
}

/// Sets the folder for files that the game writes, always as an absolute path: a relative one would be looked for in the search
/// paths.
void Files::setWritablePath(std::string_view path) {
    m_writablePath = path.empty() ? "" : asDirectory(std::filesystem::absolute(path).string());
}

std::optional<std::string> readFile(const std::string& fullPath) {
    if (!isFile(fullPath)) return std::nullopt;  // a folder opens, and says that it holds more than any memory
    std::ifstream file(fullPath, std::ios::binary | std::ios::ate);
    if (!file) return std::nullopt;
    std::string content(size_t(file.tellg()), '\0');
    file.seekg(0);
    if (!file.read(content.data(), std::streamsize(content.size()))) return std::nullopt;
    return content;
}

bool writeFile(const std::string& fullPath, std::string_view content) {
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(fullPath).parent_path(), ignored);

    auto draft = fullPath + ".new";
    if (!writeThrough(draft, content) || rename(draft.c_str(), fullPath.c_str()) != 0) {
        int reason = errno;
        logError("{} can't be written: {}", fullPath, std::strerror(reason));
        errno = reason;  // callers have more to say about it
        return false;
    }
    auto directory = directoryOf(fullPath);
    saveToDisk(directory.empty() ? "." : directory);  // only then is the new name safe from a power cut
    return true;
}

}  // namespace engine
