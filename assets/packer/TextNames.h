#pragma once

#include <filesystem>
#include <map>
#include <string>

namespace packer {

/// The names that the code and the layouts have for the texts.
class TextNames {
public:
    /// Reads the headers of a folder.
    explicit TextNames(const std::filesystem::path& folder);

    /// A layout as the program reads it, where a text's key stands for its name: "@questsTitle" becomes "@107500".
    std::string withKeys(const std::filesystem::path& layout) const;

private:
    std::map<std::string, std::string> m_keys;  // by name
};

}  // namespace packer
