/*
 * Judges the device by its screen's size in inches and keeps three switches. The switches live in
 * memory only and start as false on each run. Only setServerHDSwitch writes to the device's store.
 */
#include "game/common/Display.h"

#include "engine/base/Log.h"
#include "engine/system/Files.h"
#include "engine/system/Screen.h"
#include "game/base/DeviceStore.h"

using namespace engine;

namespace CCCommonUtils {

namespace {

bool usesHD = false;
bool isHDViewPort = false;
bool usesDownloads = false;

std::string downloadFolder() { return Files::shared().getWritablePath() + "dresource/"; }

}  // namespace

bool isAdriodPad() { return Screen::shared().inches() >= 7; }

bool isAdriodPadHD() {
    float inches = Screen::shared().inches();
    logDebug("isAdriodPadHD=={:f}", inches);
    // Both ends belong to the range. A 9 inch screen is a tablet but falls between the ranges, so
    // it does not count as HD.
    auto isWithin = [&](float smallest, float largest) { return inches >= smallest && inches <= largest; };
    return isWithin(7.8f, 8) || isWithin(9.6f, 10) || isWithin(12.8f, 13);
}

bool getIsUseHD() { return isIOSPad() || isAdriodPadHD(); }

void setIsHDViewPort(bool use) { isHDViewPort = use; }

bool useDownloadResource() { return usesDownloads; }

void setDownloadFlag(bool use) { usesDownloads = use; }

// Nothing in the game calls these.

bool isPad() { return usesHD && getIsUseHD(); }

void setIsUseHD(bool use) { usesHD = use; }

bool getIsHDViewPort() { return isHDViewPort; }

void setServerHDSwitch() {
    bool isHere = Files::shared().exists(downloadFolder() + "Common/Common_101_hd.plist");
    remember("SERVER_SWITCH_HD_2", isHere && deviceStore().flag("SERVER_SWITCH_HD"));
}

void addResSearchPath() {
    auto& files = Files::shared();
    // A repeated call must not add the folders twice.
    if (std::ranges::count(files.getSearchPaths(), downloadFolder())) return;
    // Each folder goes to the very front, so the download folder, added last, is searched first.
    files.addSearchPathInFront(files.getWritablePath());
    files.addSearchPathInFront(downloadFolder());
}

}  // namespace CCCommonUtils
