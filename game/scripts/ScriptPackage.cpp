/*
 * Answers whether downloaded scripts and layouts are ready, and fetches what is lacking.
 * readLoginReply stores what the server has; a later question compares that with the installed
 * version and the files on disk. A gap leads through checkUpdate to a download or to an archive
 * that already waits, then through unpack to saveClientVersion. A gold pack's layout goes through
 * updateNewResource and installPack instead. Both ways end in finishInstallation, which writes
 * m_fileCodes to the version file and reports the change, while m_pauses keeps a release from
 * being fetched again at each question.
 */
#include "game/scripts/ScriptPackage.h"

#include "engine/system/Disk.h"
#include "engine/system/Files.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/CCDevice.h"
#include "game/base/Lists.h"
#include "game/base/Settings.h"
#include "game/base/text/Strings.h"
#include "game/login/ServerAccount.h"
#include "game/models/State.h"

#include <filesystem>

using namespace engine;

namespace {

constexpr auto clientKey = "lua_client_version", downloadedKey = "lua_downloaded_version";
constexpr std::array builtInLayouts{"1", "2", "new_recharge", "month", "throne", "equip"};
constexpr std::string_view plainPack = "1";
// The login reply tells no size for a pack, so this fixed one is used.
constexpr int roomForPack = 850;

std::string inScripts(std::string_view file) { return fmt::format("{}/{}", ScriptPackage::getLuaPath(), file); }
std::string versionFile() { return inScripts("luaVersion.bin"); }
// Package and packs use this one file, so each download takes the place of the archive before.
std::string archivePath() { return Files::shared().getWritablePath() + "luaTmp.zip"; }

bool isScriptFile(std::string_view file) { return file.starts_with("lua/"); }

// True for an empty list, which is why the lists from m_fileCodes are first tested for being
// there.
bool allExist(const std::vector<std::string>& files) {
    return std::ranges::all_of(files, [](auto& file) { return hasContent(inScripts(file)); });
}

/// The number in a file's first line; 0 without one.
int64_t getVersionData(const std::string& path) {
    auto lines = CCCommonUtils::splitString(readFile(path).value_or(""), "\r\n");
    return lines.empty() ? 0 : integerOf(lines.front());
}

std::vector<std::string> sheetFiles(const std::string& name) {
    return {"resources/" + name + ".pvr.ccz", "resources/" + name + ".plist"};
}

std::string gameHost() {
    auto host = ServerAccount::stored().ip;
    return host.empty() ? state().getServerIp() : host;
}

}  // namespace

// m_startVersion is copied from m_clientVersion, so the header must keep declaring it after that
// one.
ScriptPackage::ScriptPackage(std::function<void()> onInstalled)
    : m_onInstalled(std::move(onInstalled)),
      m_clientVersion(deviceStore().text(clientKey)),
      m_startVersion(m_clientVersion),
      m_downloadedVersion(deviceStore().text(downloadedKey)) {
    logInfo("lua___client_version: {}", m_clientVersion);
    logInfo("lua___download_version: {}", m_downloadedVersion);
}

std::string ScriptPackage::getLuaPath() { return Files::shared().getWritablePath() + "lua"; }

std::string ScriptPackage::getWebService() {
    return fmt::format("http://{}:{}/gameservice/", gameHost(), Settings::shared().serverListPort);
}

// What the reply leaves out keeps its old value; the sizes begin as 500 and 350.
void ScriptPackage::readLoginReply(const Dictionary* params) {
    if (auto version = params->text("luaVersion"); !version.empty()) m_serverLuaVersion = version;
    params->readIfPresent("luaCode", m_luaCode);
    params->readIfPresent("luaSize", m_luaSize);
    params->readIfPresent("luazipSize", m_luazipSize);
}

bool ScriptPackage::hasOfferLayout(const std::string& layoutId, const std::string& md5, std::string_view packType) {
    // The name goes into paths and an address, so it is tested first. hasScripts comes last
    // because asking it can start a download.
    if (!isPlainName(layoutId) || md5.empty() || std::ranges::count(builtInLayouts, layoutId) || !hasScripts()) return false;
    auto installed = m_fileCodes.find(layoutId);
    // The recorded MD5 must equal the one asked for, and the files must be there too: with "a"
    // recorded and "b" asked for, the pack is fetched again.
    bool isHere = installed != m_fileCodes.end() && installed->second == md5 && hasOfferIcon(layoutId) &&
                  allExist({"ccbi/GoldExchangeAdv" + layoutId + "LuaCell.ccbi"}) && allExist(sheetFiles(layoutId + "adv")) &&
                  (packType == plainPack || allExist({"ccbi/GoldExchangeLuaCell.ccbi", "ccbi/GoldExchangeLuaCell1.ccbi"}));
    if (!isHere) updateNewResource({layoutId, md5});
    return isHere;
}

bool ScriptPackage::hasOfferIcon(const std::string& layoutId) {
    return isPlainName(layoutId) &&
           allExist({"ccbi/GoldExchange" + layoutId + "LuaView.ccbi", "ccbi/GoldExchange" + layoutId + "LuaIcon.ccbi"}) &&
           allExist(sheetFiles(layoutId)) && allExist(sheetFiles(layoutId + "icon"));
}

bool ScriptPackage::hasActivityLayout(const std::string& activityId) {
    auto files = sheetFiles("activity_" + activityId);
    files.push_back("ccbi/Activity" + activityId + "AdLuaCell.ccbi");
    return isPlainName(activityId) && hasScripts() && orFetchPackage(allExist(files));
}

bool ScriptPackage::hasNoticeLayout() {
    return hasScripts() && orFetchPackage(m_fileCodes.contains("noticeFiles") && allExist(listed("noticeFiles")));
}

bool ScriptPackage::hasScripts() {
    // While the fetcher works, files may be half replaced, so the answer is no and no second
    // download starts.
    if (!isLuaOpen() || m_fetcher.isBusy()) return false;
    if (m_fileCodes.empty()) initMD5Info();
    return orFetchPackage(isCurrent() && checkLuaFiles());
}

bool ScriptPackage::orFetchPackage(bool isHere) {
    if (!isHere) checkUpdate();
    return isHere;
}

bool ScriptPackage::checkLuaFiles() const {
    return m_fileCodes.contains("files") &&
           std::ranges::all_of(listed("files"), [](auto& name) { return allExist({name + ".lua"}); });
}

std::vector<std::string> ScriptPackage::listed(std::string_view key) const {
    auto* list = findIn(m_fileCodes, std::string(key));
    return CCCommonUtils::splitString(list ? *list : "", ",");
}

void ScriptPackage::checkUpdate() {
    Release release{m_serverLuaVersion, m_luaCode};
    if (m_pauses.isResting(release.identity())) return;
    logInfo("lua___checkUpdate_____start");
    if (release.name != m_downloadedVersion) return startDownload(release);

    logInfo("lua___checkUpdate_____dV[{}],sV[{}]__isEqual", m_downloadedVersion, release.name);
    // The archive is on the device already, so only the unpacked size counts: 350 by default,
    // against 500 + 350 = 850 in startDownload.
    if (!hasRoom(m_luazipSize, release)) return;
    unpackPackage(release, [this, release] {
        logWarning("lua___checkUpdate_____zipFIle_error");
        startDownload(release);
    });
}

void ScriptPackage::startDownload(const Release& release) {
    auto& packages = Settings::shared().packageAddress;
    // Widened before adding, so that two large sizes can't overflow an int.
    if (packages.empty() || !hasRoom(int64_t(m_luaSize) + m_luazipSize, release)) return;
    auto address = packages + release.name + ".zip";
    logInfo("lua_package_url [{}]", address);
    m_fetcher.download(address, archivePath(), [this, release](bool arrived) {
        if (!arrived) return m_pauses.rest(release.identity(), FetchEnd::NotArrived);
        // Noted before unpacking: if the program ends in between, checkUpdate finds the archive
        // and needs no download.
        saveDownloadVersion(release.name);
        logInfo("lua___download_____end:{},{}", m_clientVersion, m_downloadedVersion);
        // A fresh archive that fails is paused, not fetched again at once, or a damaged one on the
        // server would be loaded in a loop.
        unpackPackage(release, [this, release] { m_pauses.rest(release.identity(), FetchEnd::Damaged); });
    });
}

void ScriptPackage::unpackPackage(const Release& release, std::function<void()> onFailure) {
    unpack(release, [this, release, onFailure](bool succeeded) {
        if (succeeded) return saveClientVersion(release);
        saveDownloadVersion("");
        onFailure();
    });
}

/// Unpacks the scripts. While files are moved in, the device remembers no version. `finishInstallation` ends that.
void ScriptPackage::unpack(const Release& release, PackageFetcher::Done done) {
    m_fetcher.unpack({archivePath(), release.checksum, isScriptFile, clientKey}, [this, done](bool succeeded) {
        // The key may have been emptied during the move. Taking over its value makes isCurrent say
        // no in that case, so the package is fetched again.
        if (!succeeded) m_clientVersion = deviceStore().text(clientKey);
        done(succeeded);
    });
}

void ScriptPackage::saveDownloadVersion(const std::string& version) {
    m_downloadedVersion = version;
    remember(downloadedKey, version);
}

void ScriptPackage::saveClientVersion(const Release& release) {
    // The new version file must be read first, because finishInstallation overwrites it with
    // m_fileCodes. The pauses are cleared before that call as well, since it sets one for this
    // release.
    initMD5Info();
    m_pauses = {};  // another server may want back what has just been replaced
    m_clientVersion = release.name;
    saveDownloadVersion("");
    finishInstallation(release, getVersionData(versionFile()));
}

void ScriptPackage::updateNewResource(const Release& pack) {
    if (m_pauses.isResting(pack.identity()) || !hasRoom(roomForPack, pack)) return;
    auto address = getWebService() + "getfile?luaVersion=" + pack.name;
    logInfo("lua_package_pack_url [{}]", address);
    m_fetcher.download(address, archivePath(), [this, pack](bool arrived) {
        if (!arrived) return m_pauses.rest(pack.identity(), FetchEnd::NotArrived);
        unpack(pack, [this, pack](bool succeeded) {
            succeeded ? installPack(pack) : m_pauses.rest(pack.identity(), FetchEnd::Damaged);
        });
    });
}

void ScriptPackage::installPack(const Release& pack) {
    // A pack may bring scripts too, which are used only if newer. With 120 brought and 118
    // installed they move in and 120 is written; with 110 they are dropped and 118 stays. A pack
    // without the file counts as 0.
    auto brought = getVersionData(inScripts("pack/version.bin")), installed = getVersionData(versionFile());
    if (brought > installed) replaceNewLuaFile();
    std::error_code ignored;
    std::filesystem::remove_all(inScripts("pack"), ignored);
    m_fileCodes[pack.name] = pack.checksum;
    finishInstallation(pack, std::max(brought, installed));
}

void ScriptPackage::replaceNewLuaFile() const {
    // A listed script that the pack lacks makes rename fail, and the installed one stays.
    for (auto& name : listed("files"))
        if (isPlainName(name)) std::rename(inScripts("pack/" + name + ".lua").c_str(), inScripts(name + ".lua").c_str());
}

bool ScriptPackage::hasRoom(int64_t size, const Release& release) {
    // The clamp keeps the cast from wrapping: 3,000,000,000 becomes INT32_MAX. Without room the
    // release is paused, so the next question doesn't try again at once.
    if (CCDevice::hasEnoughSpace(int(std::clamp<int64_t>(size, 0, INT32_MAX)))) return true;
    logError("do not has enough space to unzip lua file!");
    m_pauses.rest(release.identity(), FetchEnd::NotArrived);
    return false;
}

/// Reads the files' checksums. What is known already stays, where the file doesn't say otherwise.
void ScriptPackage::initMD5Info() {
    // The MD5 of a pack installed earlier thus outlasts a package whose version file doesn't name
    // it.
    for (auto& [key, value] : readEntries(versionFile()))
        if (!value.empty()) m_fileCodes[key] = value;
}

void ScriptPackage::finishInstallation(const Release& release, int64_t scriptVersion) {
    // The version is remembered after the file is written, so an interruption leaves none and the
    // package is fetched anew. The pause is set before m_onInstalled, whose receiver may ask again
    // at once.
    writeFile(versionFile(), fmt::format("{}\n{}", scriptVersion, entryLines(m_fileCodes)));
    remember(clientKey, m_clientVersion);
    std::remove(archivePath().c_str());
    logInfo("lua___unzip_____end:{},{}", m_clientVersion, release.name);
    m_pauses.rest(release.identity(), FetchEnd::Installed);
    m_onInstalled();
}

// Nothing in the game calls these.

bool ScriptPackage::checkSkeletonFile(const std::string& name) {
    return isPlainName(name) && allExist({"skeleton/" + name + ".atlas", "skeleton/" + name + ".json"});
}
