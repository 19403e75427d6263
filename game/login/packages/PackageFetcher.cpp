#include "game/login/packages/PackageFetcher.h"

#include "engine/scene/Scheduler.h"
#include "engine/system/Files.h"
#include "engine/system/HttpClient.h"
#include "engine/system/Tasks.h"
#include "engine/system/Zip.h"
#include "game/base/text/Strings.h"

#include <filesystem>

using namespace engine;
namespace filesystem = std::filesystem;

namespace {

constexpr double pauseAfterFailure = 10, pauseAfterSuccess = 600;  // seconds
constexpr int64_t largestArchive = 256 << 20;

bool isIntact(const PackageFetcher::Archive& archive) {
    auto content = readFile(archive.path);
    if (!content) {
        logError("zip file {} is not exit", archive.path);
        return false;
    }
    if (!archive.checksum) return true;
    auto checksum = CCCommonUtils::md5(*content);
    if (checksum == *archive.checksum) return true;
    logError("zip file {} is not correct. check code [{}], download code [{}]", archive.path, *archive.checksum, checksum);
    return false;
}

/// Folders come first, for making them can still fail on a full disk.
bool moveFiles(const filesystem::path& from, const filesystem::path& to, PackageFetcher::IsWanted isWanted) {
    std::error_code error;
    std::vector<filesystem::path> files;
    for (auto& entry : filesystem::recursive_directory_iterator(from, error)) {
        if (entry.is_directory(error)) continue;
        auto name = entry.path().lexically_relative(from);
        if (isWanted && !isWanted(name.string())) {
            logWarning("{} is not taken", name.string());
            continue;
        }
        files.push_back(name);
        filesystem::create_directories((to / name).parent_path(), error);
        if (!error) continue;
        logError("can not create directory {}", name.parent_path().string());
        return false;
    }
    return !error && std::ranges::all_of(files, [&](auto& name) {
        filesystem::rename(from / name, to / name, error);
        if (error) logError("can not open destination file {}", name.string());
        return !error;
    });
}

bool unpackInto(const std::string& directory, const PackageFetcher::Archive& archive) {
    std::error_code ignored;
    auto staging = archive.path + ".unpacked";
    filesystem::remove_all(staging, ignored);
    logInfo("start uncompressing");
    bool isDone = isIntact(archive) && unpackZip(archive.path, staging) && moveFiles(staging, directory, archive.isWanted);
    filesystem::remove_all(staging, ignored);
    if (isDone) logInfo("end uncompressing");
    else filesystem::remove(archive.path, ignored);
    return isDone;
}

}  // namespace

bool isPlainName(std::string_view name) {
    auto isPlain = [](unsigned char letter) { return std::isalnum(letter) || letter == '_' || letter == '-' || letter == '.'; };
    return !name.empty() && name.front() != '.' && std::ranges::all_of(name, isPlain);
}

FileEntries readEntries(const std::string& path) {
    FileEntries entries;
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
    if (m_request) HttpClient::shared().cancel(m_request);
    if (m_unpacking) finishBackgroundWork();  // or the next fetcher would meet this one in the same files
}

void PackageFetcher::download(const std::string& address, const std::string& path, Done done,
                              std::function<void(int)> onProgress) {
    std::error_code ignored;
    filesystem::create_directories(filesystem::path(path).parent_path(), ignored);
    HttpRequest request{.url = address, .totalMilliseconds = 0, .mostBytes = largestArchive, .file = path};
    if (onProgress) {
        request.onProgress = [onProgress](int64_t received, int64_t expected) {
            onProgress(expected > 0 ? int(std::min(received, expected) * 100 / expected) : 0);
        };
    }
    m_request = HttpClient::shared().send(std::move(request), nullptr, [this, address, done](const HttpAnswer& answer) {
        m_request = 0;
        if (answer.succeeded()) logInfo("succeed downloading package {}", address);
        else logError("error when download package");
        done(answer.succeeded());
    });
}

void PackageFetcher::unpack(Archive archive, Done done) {
    m_unpacking = std::make_shared<Done>(std::move(done));
    auto succeeded = std::make_shared<bool>();
    runInBackground([=, directory = Files::shared().getWritablePath()] { *succeeded = unpackInto(directory, archive); },
                    [this, succeeded, waiting = std::weak_ptr(m_unpacking)] {
                        if (!waiting.expired()) (*std::exchange(m_unpacking, nullptr))(*succeeded);
                    });
}

bool FetchPauses::isResting(const std::string& archive) const {
    auto until = m_until.find(archive);
    return until != m_until.end() && Scheduler::shared().now() < until->second;
}

void FetchPauses::rest(const std::string& archive, bool succeeded) {
    m_until[archive] = Scheduler::shared().now() + (succeeded ? pauseAfterSuccess : pauseAfterFailure);
}
