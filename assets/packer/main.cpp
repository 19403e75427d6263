// Turns the source folder of the assets into the folder that the program reads.

#include "assets/packer/Effects.h"
#include "assets/packer/Maps.h"
#include "assets/packer/Sheets.h"
#include "assets/packer/Tables.h"

#include <cstdio>
#include <exception>
#include <set>

namespace {

namespace filesystem = std::filesystem;

/// Layouts are kept by feature; the program finds each by its name alone.
void copyLayouts(const filesystem::path& folder, packer::Output& output) {
    for (auto& file : packer::filesIn(folder, ".ccbi")) output.copy(file, "ccbi/" + file.filename().string());
    for (auto& file : packer::filesIn(folder, ".csb")) output.copy(file, file.filename().string());
}

/// Copies all that needs no work: figures, shaders, server replies.
void copyRest(const filesystem::path& source, packer::Output& output) {
    const std::set<std::string> worked{"art", "database", "effects", "layouts", "texts", "packer", "CMakeLists.txt", "README.md"};
    for (filesystem::recursive_directory_iterator entry(source), end; entry != end; ++entry) {
        auto name = entry->path().lexically_relative(source);
        if (entry->path().filename().string().starts_with('.') || worked.contains(name.string())) {
            entry.disable_recursion_pending();
            continue;
        }
        if (entry->is_regular_file()) output.copy(entry->path(), name.string());
    }
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::fprintf(stderr, "usage: %s SOURCE-FOLDER OUTPUT-FOLDER\n", arguments[0]);
        return 2;
    }
    try {
        filesystem::path source = arguments[1];
        packer::Output output(arguments[2]);
        packer::packSheets(source / "art", output);
        packer::joinTables(source / "database", "local/database.local.xml", output);
        packer::joinTexts(source / "texts", "local/text_zh_TW.ini", output);
        packer::writeEffects(source / "effects", output);
        packer::makeMaps(output);
        copyLayouts(source / "layouts", output);
        copyRest(source, output);
        output.removeUnclaimed();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "error: %s\n", error.what());
        return 1;
    }
}
