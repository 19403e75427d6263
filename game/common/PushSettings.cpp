/*
 * Keeps the planned notices by id and passes them to the device. planNotice and renewNotices both
 * go through handOver, which checks the time and the player's choice anew.
 */
#include "game/common/PushSettings.h"

#include "game/base/java/CCDevice.h"
#include "game/base/PlayerObjects.h"
#include "game/models/State.h"

#include <algorithm>
#include <map>

namespace {

struct Notice {
    NoticeKind kind;
    int64_t time;  // the server's, in seconds
    std::string text, sound, category;
};

/// The notices by id. One that the player does not want stays here: he may change his mind.
struct PlannedNotices : engine::Object {
    std::map<int, Notice> notices;
};

auto& planned() { return PlayerObjects::get<PlannedNotices>()->notices; }

void handOver(int id, const Notice& notice) {
    // Cancelling comes first, so a notice that is now unwanted or past does not stay with the
    // device.
    CCDevice::cancelNotice(id);
    // The stored time is absolute, so a notice planned for 600 seconds and renewed after 200 waits
    // another 400.
    int64_t wait = notice.time - unixTime();
    if (wait > 0 && CCCommonUtils::isPushNotify(int(notice.kind)))
        CCDevice::pushNotice(id, int(wait), notice.text, notice.sound, notice.category);
}

}  // namespace

namespace CCCommonUtils {

bool isPushNotify(int type) {
    return std::ranges::none_of(state().pushSettingList,
                                [&](auto& setting) { return setting->type == type && setting->status == 0; });
}

void planNotice(NoticeKind kind, int id, int64_t seconds, const std::string& text, const std::string& sound,
                const std::string& category) {
    auto& notice = planned()[id] = {kind, unixTime() + seconds, text, sound, category};
    handOver(id, notice);
}

void cancelNotice(int id) {
    planned().erase(id);
    CCDevice::cancelNotice(id);
}

void renewNotices() {
    // Notices whose time has passed are still listed, but handOver does not push them again.
    for (auto& [id, notice] : planned()) handOver(id, notice);
}

}  // namespace CCCommonUtils
