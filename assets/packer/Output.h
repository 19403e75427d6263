#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace packer {

/// The folder that the program reads. It is written where it must change only, and in the end holds nothing old.
class Output {
public:
    explicit Output(std::filesystem::path folder) : m_folder(std::move(folder)) {}

    void write(const std::string& name, std::string_view content, const std::string& source) {
        replace(claim(name, source), content);
    }
    void copy(const std::filesystem::path& file, const std::string& name);
    /// Says that a file belongs here and who made it; its path, for those who write it themselves.
    std::filesystem::path claim(const std::string& name, const std::string& source);
    void removeUnclaimed() const;

    /// Writes a claimed file unless it holds just this already.
    static void replace(const std::filesystem::path& path, std::string_view content);
    /// Has a claimed file written aside, which then takes its place: a game that runs meanwhile reads the old one or the new one,
    /// never a part. `write` says whether it could.
    static void replaceBy(const std::filesystem::path& path,
                          const std::function<bool(const std::filesystem::path& aside)>& write);

private:
    std::filesystem::path m_folder;
    std::map<std::string, std::string> m_sources;  // by the file's name
};

}  // namespace packer
