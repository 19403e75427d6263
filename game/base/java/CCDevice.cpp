/*
 * Passes the game's wishes to static methods of a few Java classes through `callJava`, and puts a
 * plain default in place of a missing answer. Most functions are one such call. The device's name
 * takes a longer path: it comes from Java or is drawn at random, and two entries in the device
 * store remember the drawn name and the known one, so that it stays the same from one start to the
 * next.
 */
#include "game/base/java/CCDevice.h"

#include "engine/system/Json.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/JavaCall.h"
#include "game/base/PlayersBuild.h"

#include <openssl/evp.h>
#include <random>

using namespace engine;

namespace CCDevice {

namespace {

// Java classes are written with slashes, as JNI's FindClass wants them.
constexpr auto device = "org/vantor/ext/Device";
constexpr auto platform = "org/vantor/ext/CppCallJava";
constexpr auto app = "org/jor/Qo/Jni";
constexpr auto activity = "org/jor/Qo/Qo";
constexpr auto googlePlus = "com/brask/of/util/MyGooglePlusUtil";
constexpr auto rating = "com/ovrintech/plarn/RateUtil";
constexpr auto system = "org/vantor/ext/System";

// An empty text may mean a missing class or method, an exception, a null or a text that is truly
// empty; callers can't tell these apart.
std::string textOf(const char* className, const char* method) { return callJava<std::string>(className, method).value_or(""); }

/// What never changes while the app runs is asked once; an empty answer is no answer yet.
const std::string& lasting(std::string& answer, const char* method) {
    // `answer` is a static variable of the calling function, so each method needs its own, and the
    // reference returned stays good.
    if (answer.empty()) answer = textOf(device, method);
    return answer;
}

// Devices keep their names under these two keys; with another spelling they would no longer find
// them.
constexpr auto drawnUid = "uvr";
constexpr auto knownUid = "anduid";

/// Names a device that has no name of its own: drawn once and kept.
std::string ownUid() {
    auto uid = deviceStore().text(drawnUid);
    if (uid.empty()) {
        std::random_device random;
        // Each draw is padded to eight hex digits, which makes 32 characters in all. Without the
        // padding a draw of 0x1f would add only "1f".
        uid = fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random());
        remember(drawnUid, uid);
    }
    return uid;
}

// Runs at each log-in and whenever Java names the device, but writes to the store only when the
// name differs from the one kept.
void keepUid(const std::string& uid) {
    if (uid != deviceStore().text(knownUid)) remember(knownUid, uid);
}

/// The name by which the servers know the device. Java may have no answer for once, or none until the player has allowed it. The
/// known name then stays: under another one the player would be a stranger to them.
std::string lastingUid() {
    auto known = deviceStore().text(knownUid);
    // The two entries are equal once a log-in has gone out under a drawn name. From then on Java
    // isn't asked, for its answer would replace that name.
    bool isDrawn = !known.empty() && known == deviceStore().text(drawnUid);
    auto answer = isDrawn ? "" : textOf(device, "getAnduid");
    // With "a1" known, a silent Java leaves "a1". With nothing known the drawn name is used but
    // not entered as known, so Java's answer can still take its place until a log-in.
    if (answer.empty()) return known.empty() ? ownUid() : known;
    keepUid(answer);
    return answer;
}

}  // namespace

std::string getHandSetInfo() {
    static std::string info;
    return lasting(info, "getHandSetInfo");
}

std::string getLanguage() {
    static std::string language;
    return lasting(language, "getLanguage");
}

std::string getVersionName() { return textOf(device, "getVersionName"); }

std::string getVersionCode() {
    static std::string code;
    return lasting(code, "getVersionCode");
}

std::string getPublishChannel() { return textOf(platform, "getPublishChannel"); }

// Only a players' build asks Java; any other goes by the drawn name.
std::string getDeviceUid() { return isPlayersBuild() ? lastingUid() : ownUid(); }

std::string getDeviceUidForLogIn() {
    auto uid = getDeviceUid();
    // This entry makes `lastingUid` stay with a drawn name; `getDeviceUid` alone doesn't write it.
    keepUid(uid);
    return uid;
}

std::string getMacId() {
    auto id = textOf(device, "getMacId");
    // The device's name steps in, and that is never empty, since one is drawn at need.
    return id.empty() ? getDeviceUid() : id;
}

std::string getGaid() { return textOf(platform, "getGaid"); }

std::string getAccountInfo() { return textOf(device, "getAccountInfo"); }

std::string getSDcardPath() { return textOf(platform, "getSDcardPath"); }

// No answer counts as too little space.
bool hasEnoughSpace(int size) { return callJava<bool>(device, "hasEnoughSpace", size).value_or(false); }

void clipboardSetText(std::string_view text) { callJava(device, "clipboardSetText", text); }

void openURL(std::string_view url) { callJava(device, "showWebView", url); }

std::string base64Encode(std::string_view bytes) {
    // Every three bytes become four characters, and so does a begun group: 4 bytes need (4 + 2) /
    // 3 * 4 = 8. EVP_EncodeBlock also writes a closing zero, which falls on the string's own
    // terminator.
    std::string text((bytes.size() + 2) / 3 * 4, ' ');
    EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()), reinterpret_cast<const uint8_t*>(bytes.data()), int(bytes.size()));
    return text;
}

bool joinQQGroup(std::string_view key) {
    auto joined = callJava<bool>(activity, "joinQQGroup", key);
    // This tests whether there was an answer, not what it was: a false from Java is returned
    // without a log line.
    if (!joined) logInfo("JNI: AppLibHelper method joinQQGroup not found!");
    return joined.value_or(false);
}

void updateVersion(std::string_view url, bool isInStore) {
    if (isInStore) callJava(platform, "gotoMarket", url);
    else callJava(activity, "downloadApk", url);
}

float getDownLoadPercent() { return callJava<float>(activity, "getDownLoadPercent").value_or(0); }

void finishGame() { callJava(app, "finishGame"); }

// The signature follows from these types, so Java's method must take two ints and three texts in
// this order. Empty texts are passed as well.
void pushNotice(int id, int seconds, std::string_view body, std::string_view sound, std::string_view category) {
    callJava(app, "pushNotification", id, seconds, body, sound, category);
}

void cancelNotice(int id) { callJava(app, "cancelNotification", id); }

// The id -1 stands for all notices, so no single notice may use it.
void cancelAllNotices() { cancelNotice(-1); }

std::string getPushRecordData() { return textOf(app, "getPushRecordData"); }

std::string getPushClickData() { return textOf(app, "getPushClickData"); }

void clearPushCache() { callJava(app, "clearPushCache"); }

void doPlatformCollectUserInfo(std::string_view userId, std::string_view userName, std::string_view level) {
    callJava(app, "doSetHelpShiftUserInfo", userId, userName, level);
}

void setTestinUser(std::string_view user) { callJava(app, "setTestinUser", user); }

void login_Platform(int type) { callJava(platform, "login_Platform", type); }

void logout_Platform(int type) { callJava(platform, "logout_Platform", type); }

bool isConnected_Platform(int type) { return callJava<bool>(platform, "isConnected_Platform", type).value_or(false); }

void onUploadPhoto(int userId, int source, int flag) { callJava(platform, "onUploadPhoto", userId, source, flag); }

// Nothing in the game calls these.

std::string getDeviceModel() { return callJava<std::string>(system, "getDeviceModel").value_or("unknown"); }

std::string getOSVersion() {
    auto version = callJava<std::string>(system, "getOSVersion");
    // "13" becomes "Android13". A failed call gives an empty text rather than a bare "Android".
    return version ? "Android" + *version : "";
}

std::string getChannel() { return textOf(device, "getChannel"); }

std::string clipboardGetText() { return textOf(device, "clipboardGetText"); }

void rateApp() { callJava(rating, "rate"); }

void sendMail(std::string_view to, std::string_view subject, std::string_view body) {
    callJava(platform, "sendMail", to, subject, body);
}

void doPlatformLoading() { callJava(platform, "doPlatformLoading"); }

void doPlatformLogin() { callJava(platform, "doPlatformLogin"); }

bool needPlatformQuit() { return callJava<bool>(platform, "needPlatformQuit").value_or(false); }

void doPlatformQuit() { callJava(platform, "doPlatformQuit"); }

bool isAvailable_Platform(int type) { return callJava<bool>(platform, "isAvailable_Platform", type).value_or(false); }

Dictionary* getLoginedInfo_Platform(int type) {
    auto answer = parseJsonDictionary(callJava<std::string>(platform, "getLoginedInfo_Platform", type).value_or(""));
    auto* known = Dictionary::create();
    for (auto* key : {"userName", "userId", "is_connect"}) {
        // A key whose text is empty is left out, so the caller finds only what is known.
        if (auto text = answer->text(key); !text.empty()) known->set(key, text);
    }
    return known;
}

void GooglePlusLogin() { callJava(googlePlus, "GooglePlusLogin"); }

void GooglePlusLogout() { callJava(googlePlus, "GooglePlusLogout"); }

bool GooglePlusIsLogin() { return callJava<bool>(googlePlus, "GooglePlusIsLogin").value_or(false); }

}  // namespace CCDevice
