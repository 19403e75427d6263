/*
 * Keeps the state of each pack under keys made from its name: the version in use, the version of a
 * waiting archive, and a mark for a withdrawn common pack. A finished download sets the second; a
 * finished installation sets the first and clears the second. For common sheets one text holds a
 * character per sheet, at its index in `SmallCommonList`. Changes go to the store first, and the
 * mirror files are then filled from there.
 */
#include "game/login/packages/PackVersions.h"

#include "engine/system/Files.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/CCDevice.h"

using namespace engine;
using CCCommonUtils::SmallCommonList;

namespace {

constexpr auto commonStatusKey = "dr_common_oldv", appKey = "dr_common_app_version";
constexpr char isCurrent = '0', isOld = '1';  // the text at `commonStatusKey` has one for each common sheet

std::string downloadKey(const DynamicResource& pack) { return "DRVersion_download_" + pack.name; }
std::string withdrawnKey(std::string_view pack) { return fmt::format("DRVersion_withdrawn_{}", pack); }

}  // namespace

std::optional<size_t> smallCommonIndex(std::string_view pack) {
    constexpr std::string_view prefix = "Common_";
    if (!pack.starts_with(prefix)) return std::nullopt;
    pack.remove_prefix(prefix.size());
    // The number is turned back into text and compared, so that a sheet has one valid name.
    // "Common_7" gives index 3, while "Common_007" is refused although its number is in the list.
    auto found = std::ranges::find(SmallCommonList, integerOf(pack));
    if (found == SmallCommonList.end() || pack != std::to_string(*found)) return std::nullopt;
    return size_t(found - SmallCommonList.begin());
}

PackVersions::PackVersions(const std::string& folder)
    : m_versionMap(folder + "dynamicmd5version.bin"), m_unzipMap(folder + "dynamicmd5UnzipVersion.bin") {
    forgetVerdictsOfOtherApp();
}

void PackVersions::forgetVerdictsOfOtherApp() {
    auto app = CCDevice::getVersionName();
    // If the device names no app version, nothing can be compared, and the verdicts stay.
    if (app.empty() || deviceStore().text(appKey) == app) return;
    deviceStore().set(commonStatusKey, "");
    // Noted after the verdicts are cleared. The other way round, a game that ended in between
    // would keep the old verdicts under the new app version.
    remember(appKey, app);
    m_versionMap.set(commonStatusKey, "");
}

bool PackVersions::isInstalled(const DynamicResource& pack) const { return deviceStore().text(clientKey(pack)) == pack.version; }

bool PackVersions::isAnyInstalled(const DynamicResource& pack) const { return !deviceStore().text(clientKey(pack)).empty(); }

bool PackVersions::isWaiting(const DynamicResource& pack) const {
    // `forgetDownloadVersion` stores an empty text, so a pack without a version would otherwise
    // match a forgotten entry and seem to wait.
    return !pack.version.empty() && deviceStore().text(downloadKey(pack)) == pack.version;
}

void PackVersions::saveDownloadVersion(const DynamicResource& pack) {
    if (pack.name == "hdccb") deviceStore().set("DOWNLOAD_HD_CCB", true);
    if (pack.name == "hdres") deviceStore().set("DOWNLOAD_HD_RES", true);
    setDownloadVersion(pack, pack.version);
}

void PackVersions::forgetDownloadVersion(const DynamicResource& pack) { setDownloadVersion(pack, ""); }

void PackVersions::saveClientVersion(const DynamicResource& pack) {
    deviceStore().set(clientKey(pack), pack.version);
    // This also writes the mirror files, which read the store. The version in use therefore has to
    // be stored before it.
    forgetDownloadVersion(pack);
    // Does nothing for a pack that is not a common sheet.
    saveCommonStatus(pack.name, true);
}

void PackVersions::setDownloadVersion(const DynamicResource& pack, std::string_view version) {
    remember(downloadKey(pack), version);
    mirror(pack);
}

void PackVersions::mirror(const DynamicResource& pack) {
    if (pack.packType != DynamicResource::ByName) return;
    m_versionMap.set(pack.name, deviceStore().text(clientKey(pack)));
    m_unzipMap.set(pack.name, deviceStore().text(downloadKey(pack)));
}

bool PackVersions::isCommonCurrent(std::string_view pack) const {
    auto index = smallCommonIndex(pack);
    if (!index) return false;
    auto status = deviceStore().text(commonStatusKey);
    // A text that is too short has no verdict on this sheet, which then does not count as current.
    // After a change of the app the text is empty, and that holds for all of them.
    return *index < status.size() && status[*index] != isOld;
}

void PackVersions::saveCommonStatus(std::string_view pack, bool current) {
    auto index = smallCommonIndex(pack);
    if (!index) return;
    auto status = deviceStore().text(commonStatusKey);
    status.resize(std::max(status.size(), SmallCommonList.size()), isCurrent);
    status[*index] = current ? isCurrent : isOld;
    // A new verdict lifts the withdrawal, whichever way it goes.
    if (isWithdrawn(pack)) deviceStore().set(withdrawnKey(pack), false);
    remember(commonStatusKey, status);
    m_versionMap.set(commonStatusKey, status);
}

void PackVersions::withdrawCommon(std::string_view pack) {
    // This has to come first: it clears the withdrawn mark that the next line sets.
    saveCommonStatus(pack, false);
    remember(withdrawnKey(pack), true);
}

bool PackVersions::isWithdrawn(std::string_view pack) const { return deviceStore().flag(withdrawnKey(pack)); }

void PackVersions::Mirror::set(const std::string& key, const std::string& value) {
    // `exchange` stores the new value and returns the old one, so the file is rewritten just when
    // something changed. A key that was missing counts as empty.
    if (std::exchange(entries[key], value) != value) writeFile(path, entryLines(entries));
}
