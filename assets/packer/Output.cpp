/*
 * Keeps the output folder equal to what one run makes. Each file is first claimed by its name
 * within the folder, then written only if its content or, for copies, its time differs.
 * removeUnclaimed must come last, as it deletes every regular file that has no claim by then.
 */
#include "assets/packer/Output.h"

#include "assets/packer/Sources.h"

#include <fstream>
#include <stdexcept>
#include <vector>

namespace packer {

namespace filesystem = std::filesystem;

filesystem::path Output::claim(const std::string& name, const std::string& source) {
    // emplace leaves an earlier entry as it is, so the message can name both sources.
    auto [known, isNew] = m_sources.emplace(name, source);
    if (!isNew) throw std::runtime_error("both " + known->second + " and " + source + " become " + name);
    auto path = m_folder / name;
    filesystem::create_directories(path.parent_path());
    return path;
}

void Output::replace(const filesystem::path& path, std::string_view content) {
    if (filesystem::exists(path) && readFile(path) == content) return;
    // The flush brings a failed write to light before the stream's state is turned into the
    // result.
    replaceBy(path, [=](auto& aside) { return bool(std::ofstream(aside, std::ios::binary) << content << std::flush); });
}

void Output::replaceBy(const filesystem::path& path, const std::function<bool(const filesystem::path& aside)>& write) {
    auto aside = path;
    // The file aside stays in the same folder, so that the rename can simply replace the old one.
    // If a failed run leaves it behind, removeUnclaimed takes it away later, as nobody claims it.
    aside += ".new";
    if (!write(aside)) throw std::runtime_error("cannot write " + path.string());
    filesystem::rename(aside, path);
}

void Output::copy(const filesystem::path& file, const std::string& name) {
    auto path = claim(name, file.string());
    if (filesystem::exists(path) && filesystem::last_write_time(file) == filesystem::last_write_time(path)) return;
    replaceBy(path, [&](auto& aside) {
        bool isCopied = filesystem::copy_file(file, aside, filesystem::copy_options::overwrite_existing);
        // The copy takes over the time of its source, which is what the test above compares in the
        // next run.
        filesystem::last_write_time(aside, filesystem::last_write_time(file));
        return isCopied;
    });
}

void Output::removeUnclaimed() const {
    // Gathered first, so that the folder does not change while it is being walked.
    std::vector<filesystem::path> old;
    for (auto& entry : filesystem::recursive_directory_iterator(m_folder)) {
        // Names are compared as text: a claim spelled otherwise, such as with "./" in front, would
        // not protect its file.
        auto name = entry.path().lexically_relative(m_folder).string();
        if (entry.is_regular_file() && !m_sources.contains(name)) old.push_back(entry.path());
    }
    for (auto& path : old) filesystem::remove(path);
}

}  // namespace packer
