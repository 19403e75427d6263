#pragma once

#include "assets/packer/Output.h"

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace packer {

/// A line in a file of texts: "repairWall: 102339=Repair". A text without a name is found by its key alone.
struct Text {
    std::string name;  // for the code and the layouts
    std::string key;
    std::string reading;
};

/// The texts of one file, without comments and blank lines.
std::vector<Text> textsIn(const std::filesystem::path& file);

/// Joins the texts of all features, each under its key.
void joinTexts(const std::filesystem::path& folder, const std::string& name, Output& output);

/// The names that the code and the layouts have for the texts.
class TextNames {
public:
    /// Reads the texts of a folder.
    explicit TextNames(const std::filesystem::path& folder);

    /// A layout as the program reads it, where a text's key stands for its name: "@questsTitle" becomes "@107500".
    std::string withKeys(const std::filesystem::path& layout) const;

private:
    std::map<std::string, std::string> m_keys;  // by name
};

}  // namespace packer
