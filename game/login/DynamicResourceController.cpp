/*
 * Decides which packs of pictures and sounds must be downloaded and whether those on the device
 * can be used. Packs are announced by the log-in reply, by the reply to DRConfigCommand or by a
 * caller with a name and checksum; the first two are remembered in m_announced. Almost every path
 * ends in fetchUnlessHere, which compares the installed version and the files on disk and puts the
 * pack in the download queue if either falls short. Callers get true only when a pack is ready
 * now, and otherwise have to ask again later.
 */
#include "game/login/DynamicResourceController.h"

#include "engine/draw/SpriteFrame.h"
#include "engine/draw/TextureCache.h"
#include "engine/system/Disk.h"
#include "engine/system/Files.h"
#include "game/base/Lists.h"
#include "game/common/Display.h"
#include "game/login/DRConfigCommand.h"
#include "game/login/packages/PackQueue.h"

#include <filesystem>

using namespace engine;

namespace {

constexpr std::string_view music = "bgsound", effects = "effsound";

// Holds the one controller. After purgeData the next getInstance makes a new one, which knows of
// no announced packs until they are read again.
Ref<DynamicResourceController>& instance() {
    static Ref<DynamicResourceController> controller;
    return controller;
}

std::string inPacks(std::string_view file) { return DynamicResourceController::getDownloadPath() + std::string(file); }
std::string textureOf(std::string_view sheet) { return fmt::format("_alpha_{}.pkm", sheet); }

std::vector<std::string> sheetFiles(const std::string& list, const std::string& folder, const std::string& sheet,
                                    bool withAlpha) {
    // Pictures with alpha come as two textures: the sheet "goods" needs goods.plist,
    // _alpha_goods.pkm and _alpha_goods_alpha.pkm. Without alpha it needs goods.plist and
    // goods.pvr.ccz.
    if (withAlpha) return {list, folder + textureOf(sheet), folder + textureOf(sheet + "_alpha")};
    return {list, folder + sheet + ".pvr.ccz"};
}

/// The files by which a pack is known to be whole, from the folder of the packs.
std::vector<std::string> filesOf(const std::string& pack, bool withAlpha) {
    auto list = pack + ".plist";
    bool isTablet = CCCommonUtils::getIsUseHD();
    // An empty list passes checkResourceFile at once, so for the effects the recorded version
    // alone decides.
    if (pack == effects) return {};
    // The music lies beside the folder of the packs, not in it, and two tracks stand for the whole
    // pack.
    if (pack == music) return {"../sounds/background/m_city.ogg", "../sounds/background/m_field.ogg"};
    if (pack == "monster") return sheetFiles("World_3.atlas", "", "World_3", withAlpha);
    if (pack == "thorne") return sheetFiles("Common_301.plist", "", "Common_301", withAlpha);
    if (pack == "hdres") return sheetFiles(isTablet ? "Common/Common_101_hd.plist" : list, "Common/", "Common_101_hd", withAlpha);
    if (pack == "hdccb") return {isTablet ? "ccbi/gameUI_HD.ccbi" : list, "hdccbi/gameUI_HD.ccbi"};
    auto files = sheetFiles(list, "", pack, withAlpha);
    if (pack == "ckf_map") files.push_back("ServerFight.tmx");
    return files;
}

bool checkResourceFile(const DynamicResource& pack) {
    logDebug("checkResourceFile:{}", pack.name);
    // The path is normalised because names such as "../sounds" would otherwise lead through the
    // folder of the packs, which need not exist yet.
    return std::ranges::all_of(filesOf(pack.name, pack.withPlatform),
                               [](auto& file) { return hasContent(std::filesystem::path(inPacks(file)).lexically_normal()); });
}

// These packs have no version number of their own, so the checksum takes its place and a new
// checksum means a new version.
DynamicResource checkedByName(const std::string& name, const std::string& checksum) {
    return {.name = name, .version = checksum, .md5 = checksum, .packType = DynamicResource::ByName};
}

bool describesCommonPack(const Dictionary& entry) {
    auto name = entry.text("name");
    // The keys must all be present, but the checksum that is used later is androidmd5, so it must
    // not be empty.
    return std::ranges::all_of(std::array{"version", "checksize", "iosmd5"}, [&](auto* key) { return entry.has(key); }) &&
           !entry.text("androidmd5").empty() && (smallCommonIndex(name) || name == music || name == effects);
}

}  // namespace

DynamicResourceController* DynamicResourceController::getInstance() {
    if (!instance()) instance() = make<DynamicResourceController>();
    return instance();
}

void DynamicResourceController::purgeData() { instance() = nullptr; }

// The queue is built from *m_versions, so m_versions must be declared before m_queue in the class.
DynamicResourceController::DynamicResourceController()
    : m_versions(std::make_unique<PackVersions>(getDownloadPath())), m_queue(make<PackQueue>(*m_versions)) {}

DynamicResourceController::~DynamicResourceController() = default;

std::string DynamicResourceController::getDownloadPath() { return Files::shared().getWritablePath() + "dresource/"; }

void DynamicResourceController::readLoginReply(const Dictionary* params) {
    readPack(*params, "ckf_map", {"ckf_mapVersion", "ckf_mapMd5Android", "ckf_mapMd5Ios"});
    readPack(*params, "goods", {"goodsVersion", "goodsMd5Android", "goodsMd5Ios"});
    readPack(*params, "monster", {"monsterVersion", "monsterMd5Android", "monsterMd5Ios"});
    readPack(*params, "thorne", {"thorneVersion", "thorneMd5Android", "thorneMd5Ios"});
    readPack(*params, "miniMapView", {"miniMapView_version", "miniMapView_md5_android", "miniMapView_md5_ios"});
    // The HD packs name no third key, so alsoRequired stays null for them and is not asked for.
    if (CCCommonUtils::getIsUseHD()) readPack(*params, "hdres", {"HDResVersion", "HDResMd5Android"});
}

void DynamicResourceController::initHDCCBInfo(const Dictionary* params) {
    readPack(*params, "hdccb", {"HDCCBVersion", "HDCCBMd5Android"});
}

void DynamicResourceController::initMonsterLayerInfo(const Dictionary* params) {
    readPack(*params, "Common_206", {"monsterLayerVersion", "monsterLayerMd5Android", "monsterLayerMd5Ios"});
}

/// Reads what the log-in tells of a pack, and fetches it unless it is here. The goods wait until a picture of theirs is missed.
void DynamicResourceController::readPack(const Dictionary& params, const std::string& name, const LoginKeys& keys) {
    // alsoRequired only has to be present; its value is not read.
    if (!params.has(keys.version) || (keys.alsoRequired && !params.has(keys.alsoRequired))) return;
    DynamicResource pack{.name = name, .version = params.text(keys.version), .md5 = params.text(keys.checksum)};
    // Version 0.0.0 takes back an earlier announcement. The files on the device are left alone.
    if (pack.version == "0.0.0") return forget(name);
    announce(pack);
    if (name != "goods") fetchUnlessHere(pack);
}

void DynamicResourceController::sendGetCommonCMD() {
    // The flag is set by the reply, not here, so calls made before it arrives send the request
    // again.
    if (!m_isCommonKnown) (new DRConfigCommand)->sendAndRelease();
}

void DynamicResourceController::initCommonInfo(const Array* packs) {
    // Set even if the list is null, so that the question is not asked again.
    m_isCommonKnown = true;
    if (!packs) return;
    for (auto* entry : recordsOf(packs)) {
        if (!describesCommonPack(*entry)) continue;
        auto pack = checkedByName(entry->text("name"), entry->text("androidmd5"));
        pack.size = entry->integer("checksize");
        logDebug("name:{}, checksize:{}, version:{}", pack.name, pack.size, entry->text("version"));
        announce(pack);
    }
    // Has to wait until the whole list is announced, since downLoadAllCommon withdraws sheets that
    // it cannot find there.
    downLoadAllCommon();
    checkSoundResource();
}

void DynamicResourceController::downLoadAllCommon() {
    if (!CCCommonUtils::useDownloadResource()) return;
    for (int number : CCCommonUtils::SmallCommonList) {
        auto name = fmt::format("Common_{}", number);
        if (auto* pack = find(name)) {
            // The result is saved for each announced sheet, so one that still has to be downloaded
            // is marked as not ready.
            m_versions->saveCommonStatus(name, fetchUnlessHere(*pack));
        } else if (checkCommonResource(name) || hasSomeVersion(name)) {
            // The sheet is on the device but the server no longer names it. Its texture is dropped
            // from the cache too, or it would stay in memory.
            m_versions->withdrawCommon(name);
            TextureCache::shared().remove(inPacks(textureOf(name)));
        }
    }
}

// Trusts the saved status and looks only for the list and the main texture, without starting a
// download.
bool DynamicResourceController::checkCommonResource(std::string_view name) const {
    return m_versions->isCommonCurrent(name) && hasContent(inPacks(name) + ".plist") && hasContent(inPacks(textureOf(name)));
}

bool DynamicResourceController::hasSomeVersion(std::string_view name) const {
    // A small common sheet counts as offered until it is withdrawn, even before the server has
    // answered; any other pack must have been announced.
    bool isOffered = smallCommonIndex(name) ? !m_versions->isWithdrawn(name) : find(name) != nullptr;
    auto pack = checkedByName(std::string(name), "");
    return isOffered && m_versions->isAnyInstalled(pack) && checkResourceFile(pack);
}

bool DynamicResourceController::checkMainCityResource(const std::string& name, const std::string& checksum) {
    // The name becomes part of file paths, so only a plain one goes further; for others nothing is
    // queued.
    return isPlainName(name) && fetchUnlessHere(checkedByName(name, checksum));
}

bool DynamicResourceController::checkServerFightResource() {
    // Comes before the check, so that a map already waiting in the queue is affected as well. The
    // answer is still false while it is there.
    if (auto* pack = find("ckf_map")) m_queue->shortenPause(*pack);
    return check("ckf_map");
}

bool DynamicResourceController::isServerFightResourceLoading() const { return m_queue->has("ckf_map"); }

void DynamicResourceController::loadNameTypeResource(std::string_view name, bool release) {
    auto sheet = inPacks(name) + ".plist";
    if (!isPlainName(name) || !Files::shared().exists(sheet))
        return logDebug("android_test_loadNameTypeResourceName[{}]_file_not_exite", sheet);
    if (!release) return FrameCache::shared().addSheet(sheet);
    // Releasing takes the frames out first and then the texture that they refer to.
    FrameCache::shared().removeSheet(sheet);
    TextureCache::shared().remove(inPacks(textureOf(name)));
}

void DynamicResourceController::downloadSoundResource(std::string_view name) {
    if (auto* pack = find(name)) m_queue->add(*pack);
}

void DynamicResourceController::initMainCityConfig(std::string_view name, std::map<std::string, std::string>& config) const {
    if (!isPlainName(name)) return;
    for (auto& [key, value] : readEntries(inPacks(fmt::format("skinparticle/{}.config", name))))
        if (!value.empty()) config[key] = value;
}

// The pointer leads into m_announced, so it must not be kept across announce or forget.
const DynamicResource* DynamicResourceController::find(std::string_view name) const {
    auto found = std::ranges::find(m_announced, name, &DynamicResource::name);
    return found == m_announced.end() ? nullptr : &*found;
}

void DynamicResourceController::forget(std::string_view name) {
    std::erase_if(m_announced, [&](auto& known) { return known.name == name; });
}

// Keeps one entry for each name, the latest. The pack must not be a reference into m_announced,
// because forget would erase it before it is copied.
void DynamicResourceController::announce(const DynamicResource& pack) {
    forget(pack.name);
    m_announced.push_back(pack);
}

bool DynamicResourceController::check(std::string_view name) {
    auto* pack = find(name);
    return pack && fetchUnlessHere(*pack);
}

bool DynamicResourceController::fetchUnlessHere(const DynamicResource& pack) {
    // A pack in the queue is not ready, whatever is on the disk, and must not be queued twice.
    if (m_queue->has(pack.name)) return false;
    m_versions->mirror(pack);
    // Both tests are needed: a matching version does not help if a file has been deleted, and the
    // pack is then fetched again.
    if (m_versions->isInstalled(pack) && checkResourceFile(pack)) return true;
    m_queue->add(pack);
    return false;
}

// The answers are ignored; the calls are made to queue what is missing.
void DynamicResourceController::checkSoundResource() {
    check(music);
    check(effects);
}
