#pragma once

#include <filesystem>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace packer {

/// The files of one kind in a folder and all below it, in the order of their own names.
std::vector<std::filesystem::path> filesIn(const std::filesystem::path& folder, std::string_view extension);

/// The whole content, or nothing when there is no such file.
std::string readFile(const std::filesystem::path& path);

/// What is wrong in a line of a file.
std::runtime_error errorAt(const std::filesystem::path& file, int line, const std::string& message);

/// Remembers where each name was defined, and refuses a second definition.
class Names {
public:
    explicit Names(std::string kind) : m_kind(std::move(kind)) {}
    void add(const std::string& name, const std::string& file);

private:
    std::string m_kind;
    std::map<std::string, std::string> m_files;
};

}  // namespace packer
