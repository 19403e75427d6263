/*
 * Unpacks a zip archive into a directory in two passes over its entries. The first checks names
 * and claimed sizes and writes nothing; the second runs only if the whole list has passed. Either
 * pass ends at the first entry that fails, and the log names it. Files written before a failure in
 * the second pass stay where they are.
 */
#include "engine/system/Zip.h"

#include "engine/system/Disk.h"

#include <filesystem>
#include <fstream>
#include <minizip/unzip.h>

namespace engine {

namespace {

namespace filesystem = std::filesystem;

struct Close {
    void operator()(void* archive) const { unzClose(archive); }
};
using Archive = std::unique_ptr<void, Close>;

constexpr uint64_t mostBytes = 512 << 20;  // that an archive may unpack to
constexpr uint64_t diskBlock = 4096;       // which also the smallest file takes

/// Calls a function with each entry's name and size while it returns true. Returns whether all were seen.
template <class Visit>
bool visitEntries(const Archive& archive, Visit visit) {
    if (!archive) return false;
    int state = unzGoToFirstFile(archive.get());
    for (; state == UNZ_OK; state = unzGoToNextFile(archive.get())) {
        unz_file_info64 info;
        std::string name;
        // Called twice: with the empty name it tells the name's length, and once the name has that
        // length it fills in the characters.
        auto readInfo = [&] {
            return unzGetCurrentFileInfo64(archive.get(), &info, name.data(), name.size(), nullptr, 0, nullptr, 0);
        };
        if (readInfo() != UNZ_OK) return false;
        name.resize(info.size_filename);
        if (readInfo() != UNZ_OK) return false;
        if (!visit(name, info.uncompressed_size)) return false;
    }
    return state == UNZ_END_OF_LIST_OF_FILE;
}

// Judges the name after its dots are resolved: `a/../b` becomes `b` and passes, while `a/../../b`
// becomes `../b` and does not. An absolute name would replace the directory it is joined to.
bool leadsOut(const std::string& name) {
    auto path = filesystem::path(name).lexically_normal();
    return path.is_absolute() || path.empty() || *path.begin() == ".." || name.find('\0') != std::string::npos;
}

bool unpackEntry(const Archive& archive, const filesystem::path& path) {
    std::error_code ignored;
    // For `a/b/` the parent path is `a/b`, so this makes the folder itself. An error shows below,
    // when the folder is missing or the file can't be opened.
    filesystem::create_directories(path.parent_path(), ignored);
    bool isFolder = !path.has_filename();  // its name ends in a slash
    if (isFolder) return filesystem::is_directory(path.parent_path());

    std::ofstream file(path, std::ios::binary);
    if (!file || unzOpenCurrentFile(archive.get()) != UNZ_OK) return false;
    std::vector<char> buffer(64 * 1024);
    uint64_t size = 0;
    int count;
    while ((count = unzReadCurrentFile(archive.get(), buffer.data(), unsigned(buffer.size()))) > 0) {
        file.write(buffer.data(), count);
        size += uint64_t(count);
    }
    unz_file_info64 info;
    // A count of 0 means the end of the entry, a negative one an error.
    bool isWhole = count == 0 && unzGetCurrentFileInfo64(archive.get(), &info, nullptr, 0, nullptr, 0, nullptr, 0) == UNZ_OK &&
                   info.uncompressed_size == size;
    bool isIntact = unzCloseCurrentFile(archive.get()) == UNZ_OK;  // compares the checksum, of whole files only
    file.close();
    return isWhole && isIntact && file.good() && saveToDisk(path);
}

}  // namespace

bool unpackZip(const std::string& archivePath, const std::string& directory) {
    Archive archive(unzOpen64(archivePath.c_str()));
    std::string failed;
    auto note = [&failed](bool isFine, const std::string& name) {
        if (!isFine) failed = name;
        return isFine;
    };
    uint64_t total = 0;
    bool isSafe = visitEntries(archive, [&](const std::string& name, uint64_t size) {
        // The size is compared before it is added, so the sum can't overflow. An entry of 10 bytes
        // counts as 4096, which also limits how many small files pass: 131072 at most.
        bool fits = size <= mostBytes && (total += std::max(size, diskBlock)) <= mostBytes;
        return note(fits && !leadsOut(name), name);
    });
    // No entry gives more bytes than it has claimed.
    bool isDone = isSafe && visitEntries(archive, [&](const std::string& name, uint64_t) {
                      return note(unpackEntry(archive, filesystem::path(directory) / name), name);
                  });
    if (!isDone) logError("cannot unpack {}{}{}", archivePath, failed.empty() ? "" : ", because of ", failed);
    return isDone;
}

}  // namespace engine
