/*
 * Finds and reads source files, words their errors and refuses names that are defined twice.
 */
#include "assets/packer/Sources.h"

#include <algorithm>
#include <fstream>
#include <iterator>

namespace packer {

namespace filesystem = std::filesystem;

std::vector<filesystem::path> filesIn(const filesystem::path& folder, std::string_view extension) {
    std::vector<filesystem::path> files;
    // A missing folder gives an empty list; the iterator would throw.
    if (filesystem::exists(folder))
        for (auto& entry : filesystem::recursive_directory_iterator(folder))
            if (entry.path().extension() == extension) files.push_back(entry.path());
    // Directories are walked in no fixed order; sorting makes results repeatable, and the full
    // path settles ties.
    std::ranges::sort(files, {}, [](const filesystem::path& file) { return std::pair(file.filename(), file); });
    return files;
}

std::string readFile(const filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

std::runtime_error errorAt(const filesystem::path& file, int line, const std::string& message) {
    return std::runtime_error(file.string() + ":" + std::to_string(line) + ": " + message);
}

void Names::add(const std::string& name, const std::string& file) {
    // A known name stays as it was, so known->second is the file that defined it first.
    auto [known, isNew] = m_files.emplace(name, file);
    if (!isNew) throw std::runtime_error(m_kind + " \"" + name + "\" stands in " + known->second + " and in " + file);
}

}  // namespace packer
