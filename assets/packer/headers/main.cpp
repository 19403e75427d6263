// Writes a header for each file of texts, with the names by which the code asks for them.

#include "assets/packer/Output.h"
#include "assets/packer/Sources.h"
#include "assets/packer/Texts.h"

#include <cstdio>
#include <exception>

namespace {

namespace filesystem = std::filesystem;

// "repairWall: 102339=Repair" becomes a constant repairWall with the value "102339": code gets the
// key, not the reading. Texts without a name are left out, as there is nothing to call them.
std::string namesOf(const filesystem::path& texts) {
    std::string code = "#pragma once\n\nnamespace Text {\n\n";
    for (auto& text : packer::textsIn(texts))
        if (!text.name.empty()) code += "inline constexpr const char* " + text.name + " = \"" + text.key + "\";\n";
    return code + "\n}  // namespace Text\n";
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::fprintf(stderr, "usage: %s TEXTS-FOLDER HEADERS-FOLDER\n", arguments[0]);
        return 2;
    }
    try {
        filesystem::path folder = arguments[1];
        packer::Output headers(arguments[2]);
        // The path below the texts folder is kept: city/walls.ini gives city/walls.h.
        for (auto& texts : packer::filesIn(folder, ".ini"))
            headers.write(texts.lexically_relative(folder).replace_extension("h"), namesOf(texts), texts.string());
        // Reached only after every write has returned, since an exception leaves the block.
        headers.removeUnclaimed();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "error: %s\n", error.what());
        return 1;
    }
}
