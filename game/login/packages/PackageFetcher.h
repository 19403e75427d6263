#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

/// Whether a name from outside may become part of a path or an address: letters, digits, "_", "-" and points, none in front.
bool isPlainName(std::string_view name);

/// The lines KEY=VALUE of a file, in which packages say what they are. Other lines are passed over.
using FileEntries = std::map<std::string, std::string, std::less<>>;
FileEntries readEntries(const std::string& path);
std::string entryLines(const FileEntries& entries);

/// Brings one archive at a time from the web into the writable directory. The work is done on other threads; everything is
/// called, and calls back, on the main thread. Nothing calls back once the fetcher is gone, and a callback may end it.
class PackageFetcher {
public:
    using Done = std::function<void(bool succeeded)>;

    /// Which files of an archive are taken, by their paths below the writable directory; the rest is left. Null takes all.
    using IsWanted = bool (*)(std::string_view file);

    struct Archive {
        std::string path;
        std::optional<std::string> checksum;  // its MD5, where the server names one
        IsWanted isWanted = nullptr;
        /// Where the device remembers the installed version. That is forgotten before the first file is replaced, so that a game
        /// which ends meanwhile takes no mixture of old and new for either; who unpacks writes it anew.
        std::string versionKey = {};
    };

    PackageFetcher() = default;
    ~PackageFetcher();
    PackageFetcher(const PackageFetcher&) = delete;

    void download(const std::string& address, const std::string& path, Done done,
                  std::function<void(int percent)> onProgress = {});
    /// Unpacks an archive. No installed file is touched before all new ones lie ready, and then all are replaced between two
    /// frames. An archive that fails is deleted.
    void unpack(Archive archive, Done done);
    bool isBusy() const { return m_request != 0 || m_unpacking; }

private:
    struct Unpacking {
        Archive archive;
        Done done;
    };

    uint64_t m_request = 0;
    std::shared_ptr<Unpacking> m_unpacking;
};

enum class FetchEnd { Installed, Damaged, NotArrived };

/// Keeps those who ask again and again for a missing file from fetching the same archive again and again.
class FetchPauses {
public:
    bool isResting(const std::string& archive) const;
    /// Begins the pause before the next attempt. What did not arrive is soon tried again. What came and still lacks the file, or
    /// is damaged, won't be better the next time. Each failure doubles the pause.
    void rest(const std::string& archive, FetchEnd end);
    /// Cuts the pause down to the shortest, for a player who waits himself.
    void shorten(const std::string& archive);

private:
    struct Pause {
        double begin = 0, end = 0;
        double failurePause = 0;  // how long the last failure has made it; 0 after a success
    };

    std::map<std::string, Pause> m_pauses;
};
