/*
 * Answers whether something is switched on, from the player's and the server's settings or the
 * app's version.
 */
#include "game/common/Switches.h"

#include "game/base/java/CCDevice.h"
#include "game/base/Lists.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Strings.h"
#include "game/models/State.h"

using namespace engine;

namespace CCCommonUtils {

bool isBtnOpen(int number) { return std::ranges::count(numbersIn<int>(player().openedSystem, ","), number) > 0; }

bool isTestPlatformAndServer(const std::string& name) {
    auto* position = findIn(state().testSwitches, name);
    return position && *position == 1;
}

bool checkVersion(std::string_view version) {
    auto app = CCDevice::getVersionName();
    // Both versions need exactly three parts: "1.10" gives false, however new the app is.
    bool areComplete = splitString(app, ".").size() == 3 && splitString(version, ".").size() == 3;
    return areComplete && compareVersions(app, version) >= 0;
}

}  // namespace CCCommonUtils
