#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Finds the program's files by short names: downloaded ones before those that came with it, as the search paths say.
/// Main thread only; other threads read by full path with `readFile`.
class Files {
public:
    static Files& shared();

    /// Directories that are looked through in order. The first one that has a file wins.
    void setSearchPaths(std::vector<std::string> paths);
    void addSearchPath(std::string_view path);
    void addSearchPathInFront(std::string_view path);
    const std::vector<std::string>& getSearchPaths() const { return m_searchPaths; }

    /// Where a file lies; empty when no search path has it. Absolute paths are taken as they are.
    std::string fullPath(std::string_view name) const;
    bool exists(std::string_view name) const { return !fullPath(name).empty(); }
    /// What to call a file that another one names: it lies beside that one, in `directory`, or else on the search paths.
    std::string beside(const std::string& directory, const std::string& name) const;
    /// The content of a file, or nothing when it can't be read.
    std::optional<std::string> read(std::string_view name) const;

    /// The directory the program may write to, with a "/" at its end.
    const std::string& getWritablePath() const { return m_writablePath; }
    void setWritablePath(std::string_view path);

private:
    std::vector<std::string> m_searchPaths{"assets/"};
    std::string m_writablePath{"./"};
};

/// All of a path up to its file's name, with the last "/".
std::string directoryOf(std::string_view path);
/// A directory's name with a "/" at its end, unless it is empty.
std::string asDirectory(std::string_view path);

std::optional<std::string> readFile(const std::string& fullPath);
/// Replaces a file in one step, so that a crash leaves the old content or the new one. Makes missing directories.
bool writeFile(const std::string& fullPath, std::string_view content);

}  // namespace engine
