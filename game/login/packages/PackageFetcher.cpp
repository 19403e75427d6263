/*
 * Downloads archives and installs them in two stages. On a background thread `layReady` checks the
 * archive, unpacks it into a staging folder and lists the files to take; on the main thread
 * `moveIn` renames them into place. `m_request` and `m_unpacking` show what is in progress, and
 * both are cleared before the caller hears of the end, so that he can begin the next step from his
 * callback. `FetchPauses` stands apart: it keeps the time before which an archive should not be
 * fetched again.
 */
#include "game/login/packages/PackageFetcher.h"

#include "engine/scene/Scheduler.h"
#include "engine/system/Disk.h"
#include "engine/system/Files.h"
#include "engine/system/HttpClient.h"
#include "engine/system/Tasks.h"
#include "engine/system/Zip.h"
#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/text/Strings.h"

#include <array>
#include <filesystem>
#include <fstream>
#include <set>

using namespace engine;
namespace filesystem = std::filesystem;

namespace {

constexpr double shortPause = 10, longPause = 600;  // seconds
// 256 << 20 is 268,435,456 bytes, or 256 MiB.
constexpr int64_t largestArchive = 256 << 20;

/// What a hotel's log-in page sends in an archive's place begins otherwise.
bool beginsLikeArchive(const std::string& path) {
    // Begins as zeros, so a file that is missing or shorter than two bytes does not match.
    std::array<char, 2> signature{};
    std::ifstream(path, std::ios::binary).read(signature.data(), signature.size());
    return signature == std::array{'P', 'K'};
}

bool isIntact(const PackageFetcher::Archive& archive) {
    auto content = readFile(archive.path);
    if (!content) {
        logError("zip file {} is not exit", archive.path);
        return false;
    }
    // Without a checksum it is enough that the file can be read.
    if (!archive.checksum) return true;
    auto checksum = CCCommonUtils::md5(*content);
    if (checksum == *archive.checksum) return true;
    logError("zip file {} is not correct. check code [{}], download code [{}]", archive.path, *archive.checksum, checksum);
    return false;
}

std::string stagingOf(const PackageFetcher::Archive& archive) { return archive.path + ".unpacked"; }

void removeStaging(const PackageFetcher::Archive& archive) {
    std::error_code ignored;
    filesystem::remove_all(stagingOf(archive), ignored);
}

using Names = std::vector<filesystem::path>;

/// The files to move. Their folders are made now, which can still fail on a full disk.
std::optional<Names> prepareMove(const filesystem::path& from, const filesystem::path& to, PackageFetcher::IsWanted isWanted) {
    std::error_code error;
    Names files;
    for (auto& entry : filesystem::recursive_directory_iterator(from, error)) {
        if (entry.is_directory(error)) continue;
        auto name = entry.path().lexically_relative(from);
        // The filter sees the path relative to the staging folder, such as "sounds/a.ogg", which
        // is also its path below the target.
        if (isWanted && !isWanted(name.string())) {
            logWarning("{} is not taken", name.string());
            continue;
        }
        files.push_back(name);
        filesystem::create_directories((to / name).parent_path(), error);
        if (!error) continue;
        logError("can not create directory {}", name.parent_path().string());
        return std::nullopt;
    }
    // A staging folder that can't be opened gives a walk without entries. The error is what tells
    // this from an archive with nothing to take.
    return error ? std::nullopt : std::optional(files);
}

std::optional<Names> layReady(const PackageFetcher::Archive& archive, const std::string& directory) {
    // Files left by an unpacking that was cut short would otherwise be moved in with the new ones.
    removeStaging(archive);
    logInfo("start uncompressing");
    if (!isIntact(archive) || !unpackZip(archive.path, stagingOf(archive))) return std::nullopt;
    return prepareMove(stagingOf(archive), directory, archive.isWanted);
}

bool moveIn(const Names& files, const PackageFetcher::Archive& archive, const filesystem::path& directory) {
    if (!archive.versionKey.empty()) remember(archive.versionKey, "");
    std::set<filesystem::path> folders;
    for (auto& name : files) {
        std::error_code error;
        // A rename replaces an old file in one step, but it can't cross file systems. The archive,
        // beside which the staging folder lies, therefore has to be on the same one as the target.
        filesystem::rename(stagingOf(archive) / name, directory / name, error);
        if (error) {
            logError("can not open destination file {}", name.string());
            // Files that were moved before the failure stay where they are. The version was
            // forgotten above, so the mixture does not pass for an installed one.
            return false;
        }
        folders.insert((directory / name).parent_path());
    }
    // The set holds each folder once, however many files went into it. A folder that can't be
    // saved makes the whole move fail.
    return std::ranges::all_of(folders, [](auto& folder) { return saveToDisk(folder); });
}

}  // namespace

bool isPlainName(std::string_view name) {
    // `isalnum` is undefined for negative values, which a plain `char` can have beyond ASCII;
    // hence the unsigned parameter.
    auto isPlain = [](unsigned char letter) { return std::isalnum(letter) || letter == '_' || letter == '-' || letter == '.'; };
    // The test for emptiness has to come before `front()`. "Common_7" passes; "../x" fails at its
    // first point, and "a/b" at the slash.
    return !name.empty() && name.front() != '.' && std::ranges::all_of(name, isPlain);
}

FileEntries readEntries(const std::string& path) {
    FileEntries entries;
    // A file that can't be read gives no entries. If a key occurs twice, the later line wins.
    for (auto& line : CCCommonUtils::splitString(readFile(path).value_or(""), "\r\n"))
        if (auto fields = CCCommonUtils::split(line, "="); fields.size() >= 2) entries[fields[0]] = fields[1];
    return entries;
}

std::string entryLines(const FileEntries& entries) {
    std::string lines;
    for (auto& [key, value] : entries) lines += key + "=" + value + "\n";
    return lines;
}

PackageFetcher::~PackageFetcher() {
    // The answer's callback uses this object, so the request must not outlive it.
    if (m_request) HttpClient::shared().cancel(m_request);
    if (!m_unpacking) return;
    finishBackgroundWork();  // or the next fetcher would meet this one in the same files
    // Removed after the background work has ended, since that work writes into the folder.
    removeStaging(m_unpacking->archive);
}

void PackageFetcher::download(const std::string& address, const std::string& path, Done done,
                              std::function<void(int)> onProgress) {
    std::error_code ignored;
    filesystem::create_directories(filesystem::path(path).parent_path(), ignored);
    HttpRequest request{.url = address, .totalMilliseconds = 0, .mostBytes = largestArchive, .file = path};
    if (onProgress) {
        request.onProgress = [onProgress](int64_t received, int64_t expected) {
            // 50 of 200 bytes give 25 percent. More bytes than announced stay at 100, and an
            // unknown length gives 0.
            onProgress(expected > 0 ? int(std::min(received, expected) * 100 / expected) : 0);
        };
    }
    m_request = HttpClient::shared().send(std::move(request), nullptr, [this, address, path, done](const HttpAnswer& answer) {
        // Cleared first, as `done` may start another download or destroy the fetcher. For the same
        // reason no member is touched after `done`.
        m_request = 0;
        bool hasArrived = answer.succeeded() && beginsLikeArchive(path);
        if (hasArrived) logInfo("succeed downloading package {}", address);
        else logError("error when download package");
        if (answer.succeeded() && !hasArrived) std::remove(path.c_str());
        done(hasArrived);
    });
}

void PackageFetcher::unpack(Archive archive, Done done) {
    m_unpacking = std::make_shared<Unpacking>(archive, std::move(done));
    auto ready = std::make_shared<std::optional<Names>>();
    auto directory = Files::shared().getWritablePath();
    // The background part captures copies and no `this`, so it does not depend on the fetcher. Its
    // result reaches the second part through the shared `ready`.
    runInBackground([=] { *ready = layReady(archive, directory); },
                    [=, this, waiting = std::weak_ptr(m_unpacking)] {
                        // `m_unpacking` serves as the sign of life: once the fetcher is gone, the
                        // weak pointer has expired and `this` must not be used.
                        if (waiting.expired()) return;
                        bool isDone = *ready && moveIn(**ready, archive, directory);
                        removeStaging(archive);
                        if (isDone) logInfo("end uncompressing");
                        else std::remove(archive.path.c_str());
                        // The exchange empties the member but keeps the callback alive until it
                        // returns, even if it destroys the fetcher or begins another unpacking.
                        std::exchange(m_unpacking, nullptr)->done(isDone);
                    });
}

bool FetchPauses::isResting(const std::string& archive) const {
    auto* pause = findIn(m_pauses, archive);
    return pause && Scheduler::shared().now() < pause->end;
}

void FetchPauses::rest(const std::string& archive, FetchEnd end) {
    auto& [pauseBegin, pauseEnd, failurePause] = m_pauses[archive];
    // An archive that does not arrive waits 10, 20, 40 seconds and so on; 640 is cut to 600. A
    // damaged one begins at 600 and goes on to 1200 and 2400, without an upper limit.
    double doubled = failurePause * 2;
    switch (end) {
        case FetchEnd::Installed: failurePause = 0; break;
        case FetchEnd::Damaged: failurePause = std::max(doubled, longPause); break;
        case FetchEnd::NotArrived: failurePause = std::clamp(doubled, shortPause, longPause); break;
    }
    pauseBegin = Scheduler::shared().now();
    // After a success `failurePause` is 0, but the long pause still applies: whoever asks again
    // for what has just come would not get more from a second download.
    pauseEnd = pauseBegin + (failurePause > 0 ? failurePause : longPause);
}

void FetchPauses::shorten(const std::string& archive) {
    // Counted from the beginning of the pause: one from 100 to 700 now ends at 110, and is over at
    // once if that time has passed. `failurePause` stays, so the next failure still doubles the
    // full length.
    if (auto* pause = findIn(m_pauses, archive)) pause->end = std::min(pause->end, pause->begin + shortPause);
}
