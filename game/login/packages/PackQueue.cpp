/*
 * Works through a queue whose first pack is the one in progress. `popFromQueue` checks the room on
 * the device, then unpacks an archive that is already here or downloads one first. Both ways end
 * in `finishAndtryNext`, which removes the pack and begins with the next. `m_end` carries the
 * result from the step that knows it to that end, where it decides on the pause and the news.
 * Until then `current()` has to stay the same pack, since the callbacks ask for it anew.
 */
#include "game/login/packages/PackQueue.h"

#include "engine/scene/Scheduler.h"
#include "engine/system/Files.h"
#include "game/base/java/CCDevice.h"
#include "game/base/News.h"
#include "game/base/Settings.h"
#include "game/login/DynamicResourceController.h"
#include "game/login/News.h"
#include "game/login/ServerAccount.h"

using namespace engine;

namespace {

constexpr float pauseBetweenPacks = 2;

std::string archiveOf(const DynamicResource& pack) { return Files::shared().getWritablePath() + "tmpZR_" + pack.name + ".zip"; }
// The checksum is part of the identity, so a pack with new content is not held back by the pause
// of its predecessor.
std::string identityOf(const DynamicResource& pack) { return pack.name + pack.md5; }

/// A pack brings pictures, layouts and sounds. It is no way in for scripts, tables or settings.
bool isOfPacks(std::string_view file) { return file.starts_with("dresource/") || file.starts_with("sounds/"); }

std::string addressOf(const DynamicResource& pack) {
    // The host of the stored account goes first, then the one from the settings. With neither, the
    // address is empty and `startDownload` gives the pack up at once.
    auto host = ServerAccount::stored().ip;
    if (host.empty()) host = Settings::shared().resourcePackHost;
    logDebug("lua_host_url [{}]", host);
    if (host.empty()) return {};
    return fmt::format("http://{}:{}/gameservice/getfile?drVersion={}{}{}", host, Settings::shared().resourcePackPort, pack.name,
                       pack.packType == DynamicResource::ByVersion ? pack.version : "", pack.withPlatform ? "_android" : "");
}

}  // namespace

void PackQueue::add(const DynamicResource& pack) {
    if (has(pack.name) || m_pauses.isResting(identityOf(pack))) return;
    // The name becomes part of a path and of an address, and the version part of an address. An
    // empty version is refused as well.
    if (!expect(isPlainName(pack.name) && isPlainName(pack.version), "a pack has a plain name and version")) return;
    logDebug("mQueue.push_back::{}", pack.name);
    m_queue.push_back(pack);
    // A size of 1 means that nothing was in progress. Otherwise `finishAndtryNext` comes to this
    // pack in its turn.
    if (m_queue.size() == 1) popFromQueue();
}

void PackQueue::shortenPause(const DynamicResource& pack) { m_pauses.shorten(identityOf(pack)); }

bool PackQueue::has(std::string_view name) const { return std::ranges::count(m_queue, name, &DynamicResource::name) > 0; }

void PackQueue::popFromQueue() {
    // Set anew for each pack, or one that ends early would inherit the result of the pack before
    // it.
    m_end = FetchEnd::NotArrived;
    if (!CCDevice::hasEnoughSpace(current().size)) {
        logError("Do not has enough space to unzip DynamicResource file!");
        return finishAndtryNext();
    }
    if (m_versions.isWaiting(current())) unpackWaitingArchive();
    else startDownload();
}

void PackQueue::unpackWaitingArchive() {
    logDebug("zip::{}", archiveOf(current()));
    // After a failure the archive and its note are already gone, so the pack is downloaded in the
    // same turn.
    unZipFile([this](bool succeeded) {
        if (succeeded) finishAndtryNext();
        else startDownload();
    });
}

void PackQueue::startDownload() {
    logDebug("download::{}", current().name);
    // A waiting archive that failed has left `Damaged` here. If the download then fails too, it
    // should count as not arrived, which has the shorter pause.
    m_end = FetchEnd::NotArrived;
    auto address = addressOf(current());
    if (address.empty()) return finishAndtryNext();
    logInfo("DynamicResource_package_url [{}]", address);
    m_fetcher.download(address, archiveOf(current()), [this](bool arrived) {
        if (!arrived) return finishLater();
        // Noted before the unpacking: if the game ends in between, the next run finds the archive
        // waiting and needs no download.
        m_versions.saveDownloadVersion(current());
        unZipFile([this](bool) { finishLater(); });
    });
}

void PackQueue::unZipFile(PackageFetcher::Done done) {
    m_fetcher.unpack({.path = archiveOf(current()),
                      .checksum = current().md5,
                      .isWanted = isOfPacks,
                      .versionKey = PackVersions::clientKey(current())},
                     [this, done](bool succeeded) {
                         // The result, the versions and the removal of the archive come before
                         // `done`, which may take the pack out of the queue and so change what
                         // `current()` means.
                         m_end = succeeded ? FetchEnd::Installed : FetchEnd::Damaged;
                         if (succeeded) putInUse();
                         else m_versions.forgetDownloadVersion(current());
                         std::remove(archiveOf(current()).c_str());
                         done(succeeded);
                     });
}

/// Notes that the pack is in use, and drops the pictures of an older version from memory: whatever is shown from now on comes
/// from this one.
void PackQueue::putInUse() {
    m_versions.saveClientVersion(current());
    resourcePacks().loadNameTypeResource(current().name, true);
}

void PackQueue::finishLater() { Scheduler::shared().scheduleOnce(this, &PackQueue::finishAndtryNext, pauseBetweenPacks); }

/// Takes the finished pack out of the queue, and begins with the next. The news come last: those who hear them may add another.
void PackQueue::finishAndtryNext(float) {
    // A copy, because `pop_front` destroys the element to which `current()` refers.
    auto pack = current();
    // Read before the next pack begins, since `popFromQueue` overwrites `m_end`.
    bool succeeded = m_end == FetchEnd::Installed;
    m_pauses.rest(identityOf(pack), m_end);
    m_queue.pop_front();
    if (!m_queue.empty()) popFromQueue();
    if (succeeded) post(News::packageCame, TextValue::create(pack.name));
}
