/*
 * Passes the player's progress and purchases on to Java classes and to Attribution. Apart from
 * plain forwarding, triggerEventMainBuildingLevel remembers the last level in the device store, to
 * tell a new level from a known one.
 */
#include "game/channel/AppLibHelper.h"

#include "engine/base/Log.h"
#include "engine/base/Values.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/JavaCall.h"
#include "game/channel/Attribution.h"
#include "game/models/GlobalData.h"

using namespace engine;

namespace AppLibHelper {

namespace {

constexpr auto platform = "org/vantor/ext/CppCallJava";

}  // namespace

void relogin() { callJava("org/jor/Qo/Jni", "relogin"); }

void sendAdjustTrack(std::string_view token) {
    Attribution::track(token);
    logInfo("sendAdjustTrack: {}", token);
}

void sendPayLog(std::string_view token, std::string_view cost, std::string_view extra) {
    // Attribution gets the cost as a number in dollars, while the Java side gets the text
    // unchanged.
    Attribution::trackRevenue(token, double(integerOf(cost)), "USD");
    if (!callJava("com/example/android/trivialdrivesample/pay/GooglePayUtil", "partyTrackEvent", cost, extra))
        logInfo("JNI: AppLibHelper method trackEvent not found!");
}

void updatePlatformScore(int score) {
    if (GlobalData::isGoogle()) callJava("com/brask/of/util/MyGooglePlusUtil", "submitScore", score);
}

void triggerEventLoginComplete(std::string_view userId, std::string_view userName, std::string_view server) {
    callJava(platform, "triggerEventLoginComplete", userId, userName, server);
}

void triggerEventCompletedRegistration() { callJava(platform, "triggerEventCompletedRegistration"); }

void triggerEventCompletedTutorial() { callJava(platform, "triggerEventCompletedTutorial"); }

void triggerEventAchievedLevel(int level) { callJava(platform, "triggerEventAchievedLevel", level); }

void triggerEventPurchaseInit(std::string_view cost, std::string_view item) {
    callJava(platform, "triggerEventPurchaseInit", cost, item);
}

void triggerEventPurchase(std::string_view cost, std::string_view item) {
    callJava(platform, "triggerEventPurchase", cost, item);
}

void triggerEventMainBuildingLevel(int level) {
    constexpr auto key = "catch_mb_level";
    auto& store = deviceStore();
    int previous = store.integer(key);
    store.set(key, level);
    // The level is already stored by now, even when nothing is reported, so that the next one has
    // something to be compared with. From 0, which stands for no stored level, only level 1 is
    // reported: 0 to 7 stays silent, then 7 to 8 is reported.
    if (previous == level || (previous == 0 && level != 1)) return;
    triggerEventAchievedLevel(level);
    // Only the exact level counts, so going from 3 straight to 5 sends no "reach_level_4".
    if (level == 4) Attribution::track("reach_level_4");
    if (level == 6) Attribution::track("reach_level_6");
}

}  // namespace AppLibHelper
