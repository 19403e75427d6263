// Turns the source folder of the assets into the folder that the program reads.

#include "assets/packer/Effects.h"
#include "assets/packer/Maps.h"
#include "assets/packer/Sheets.h"
#include "assets/packer/Sources.h"
#include "assets/packer/Tables.h"
#include "assets/packer/Texts.h"

#include <cstdio>
#include <exception>
#include <set>

namespace {

namespace filesystem = std::filesystem;

/// A layout gets the keys of the texts that it names; all else stays as it is.
void copy(const filesystem::path& file, const std::string& name, const packer::TextNames& texts, packer::Output& output) {
    bool isLayout = file.extension() == ".ccbi" || file.extension() == ".csb";
    if (isLayout) output.write(name, texts.withKeys(file), file.string());
    else output.copy(file, name);
}

/// Layouts are kept by feature; the program finds each by its name alone.
void copyLayouts(const filesystem::path& folder, const packer::TextNames& texts, packer::Output& output) {
    for (auto& file : packer::filesIn(folder, ".ccbi")) copy(file, "ccbi/" + file.filename().string(), texts, output);
    for (auto& file : packer::filesIn(folder, ".csb")) copy(file, file.filename().string(), texts, output);
}

/// Copies all the rest: figures, shaders, server replies, layouts that the program reads in folders.
void copyRest(const filesystem::path& source, const packer::TextNames& texts, packer::Output& output) {
    const std::set<std::string> worked{"art", "database", "effects", "layouts", "texts", "packer", "CMakeLists.txt", "README.md"};
    for (filesystem::recursive_directory_iterator entry(source), end; entry != end; ++entry) {
        auto name = entry->path().lexically_relative(source);
        if (entry->path().filename().string().starts_with('.') || worked.contains(name.string())) {
            entry.disable_recursion_pending();
            continue;
        }
        if (entry->is_regular_file()) copy(entry->path(), name.string(), texts, output);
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
        packer::TextNames texts(source / "texts");
        packer::Output output(arguments[2]);
        packer::packSheets(source / "art", output);
        packer::joinTables(source / "database", "local/database.local.xml", output);
        packer::joinTexts(source / "texts", "local/text_zh_TW.ini", output);
        packer::writeEffects(source / "effects", output);
        packer::makeMaps(output);
        copyLayouts(source / "layouts", texts, output);
        copyRest(source, texts, output);
        output.removeUnclaimed();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "error: %s\n", error.what());
        return 1;
    }
}
