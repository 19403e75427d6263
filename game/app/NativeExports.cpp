/*
 * Receives Java's calls into the game and passes them on at a time when the game can take them.
 * Java finds a function by its exported name, made of package, class and method, so a rename on
 * one side alone breaks the call. Texts are turned into C++ strings first. The work then goes as a
 * lambda to onceFoldersAreSet when it fills the store or the state, to onceLaunched or ifLaunched
 * when it concerns the running game, and to askGame when Java needs an answer from there.
 */
#include "game/app/NativeExports.h"

#include "game/app/DeviceCommands.h"
#include "game/app/GameController.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/JavaCall.h"
#include "game/base/java/JavaEntry.h"
#include "game/base/News.h"
#include "game/base/Settings.h"
#include "game/buildings/FunBuildController.h"
#include "game/channel/PluginChannel.h"
#include "game/login/LogoutCommand.h"
#include "game/models/State.h"
#include "game/net/News.h"
#include "game/quests/tutorial/GuideController.h"

using namespace engine;

namespace {

// Both texts are captured by value, because the lambda may run after the caller has returned.
void store(std::string key, std::string value) {
    onceFoldersAreSet([=] { remember(key, value); });
}

/// The game's web service hears from the stores what was paid.
jstring paymentCallback(JNIEnv* environment) {
    auto& server = Settings::shared().paymentServer;
    // Without a payment server in the settings Java gets an empty text, not an address that lacks
    // its host.
    return textToJava(environment, server.empty() ? "" : fmt::format("http://{}:8080/gameservice/paymentcallback", server));
}

/// Keeps a text in the game's state, as soon as there can be one.
void keep(std::string GlobalData::*member, std::string text) {
    // The lambda copies the pointer to the member and the text, but calls state() only when it
    // runs. With &GlobalData::referrer the text ends up in state().referrer.
    onceFoldersAreSet([=] { state().*member = text; });
}

/// Whether news come from the socket client, and are about its line.
bool isOfLine(std::string_view news) {
    return news == News::connected || news == News::connectionLost || news == News::kickedOut;
}

// The id is put into the state before bindMissedGaid is called, which is handed no id itself. The
// log notes only that one has come.
void setGaid(const std::string& id) {
    state().gaidFromDevice = id;
    logInfo("gaid");
    bindMissedGaid();
}

}  // namespace

void Java_org_vantor_cpp_AppActivity_nativeInitPlugins(JNIEnv*, jclass) {
    onceFoldersAreSet([] { PluginChannel::getInstance()->loadPlugins(); });
}

void Java_org_vantor_ext_Native_nativePostNotification(JNIEnv* environment, jclass, jstring name) {
    auto news = textFromJava(environment, name);
    // News about the line concern only the game that holds this line, so they take ifLaunched; a
    // game launched later has a line of its own. Other news, such as MUserShake, take
    // onceLaunched.
    logInfo("Native_nativePostNotification::{}", news);
    (isOfLine(news) ? ifLaunched : onceLaunched)([news] { post(NewsName(news)); });
}

void Java_org_vantor_ext_Native_nativePostNotificationArgs(JNIEnv* environment, jclass, jstring name, jstring text) {
    auto news = textFromJava(environment, name);
    logInfo("Native_nativePostNotificationArgs::msgId:{}", news);
    // The text is converted in the capture list, thus during the call: a jstring argument is valid
    // only until the native method returns, and the environment only in its thread, so the lambda
    // must use neither.
    onceLaunched([news, text = textFromJava(environment, text)] { post(NewsName(news), TextValue::create(text)); });
}

void Java_org_vantor_ext_Native_nativeSetConfig(JNIEnv* environment, jclass, jstring key, jstring value) {
    store(textFromJava(environment, key), textFromJava(environment, value));
}

jstring Java_org_vantor_ext_Native_nativeGetConfig(JNIEnv* environment, jclass, jstring key) {
    // The key is converted before the question is passed on. HasFolders is named because the store
    // needs the folders but no player; the getters for the player's data below leave the stage at
    // askGame's default.
    auto stored = [key = textFromJava(environment, key)] { return deviceStore().text(key); };
    return textToJava(environment, askGame(stored, StartStage::HasFolders));
}

void Java_org_vantor_ext_Native_nativeAPPLink(JNIEnv* environment, jclass, jstring link) {
    store("fbAPPLink", textFromJava(environment, link));
}

void Java_org_vantor_ext_Native_nativeAPKpackageName(JNIEnv* environment, jclass, jstring name) {
    auto package = textFromJava(environment, name);
    store("android_packageName", package);
    logInfo("packageName= {} ", package);
}

void Java_org_vantor_ext_Native_nativeSetGcmRegisterId(JNIEnv* environment, jclass, jstring id) {
    keep(&GlobalData::gcmRegisterId, textFromJava(environment, id));
    logInfo("gcm_reg");
}

void Java_org_vantor_ext_Native_nativeSetParseRegisterId(JNIEnv* environment, jclass, jstring id) {
    keep(&GlobalData::parseRegisterId, textFromJava(environment, id));
    logInfo("parse_reg");
}

void Java_org_vantor_ext_Native_nativeSetAdReferrer(JNIEnv* environment, jclass, jstring referrer) {
    auto text = textFromJava(environment, referrer);
    keep(&GlobalData::referrer, text);
    logInfo("referrer {} ", text);
}

void Java_org_vantor_ext_Native_nativeSetFromCountry(JNIEnv* environment, jclass, jstring country) {
    auto text = textFromJava(environment, country);
    keep(&GlobalData::fromCountry, text);
    logInfo("country {} ", text);
}

void Java_org_vantor_ext_Native_nativeSetPlatformToken(JNIEnv* environment, jclass, jstring token) {
    keep(&GlobalData::platformToken, textFromJava(environment, token));
}

void Java_org_vantor_ext_Native_nativeSetPlatformUID(JNIEnv* environment, jclass, jstring uid) {
    logInfo("platformUID");
    // This does not go through keep, since another account means more than a new text in the
    // state.
    onceFoldersAreSet([uid = textFromJava(environment, uid)] { PluginChannel::takeAccount(uid); });
}

void Java_org_vantor_ext_Native_nativeSetGaid(JNIEnv* environment, jclass, jstring gaid) {
    onceFoldersAreSet([gaid = textFromJava(environment, gaid)] { setGaid(gaid); });
}

jint Java_org_vantor_ext_Native_nativeGetServerId(JNIEnv*, jclass) {
    // Java gets at least 1: an id of 0 or below is raised to 1, while 57 stays 57.
    return std::max(askGame([] { return player().selfServerId; }), 1);
}

jstring Java_org_vantor_ext_Native_nativeGetUID(JNIEnv* environment, jclass) {
    return textToJava(environment, askGame([] { return player().uid; }));
}

jstring Java_org_vantor_ext_Native_nativeGetNickname(JNIEnv* environment, jclass) {
    return textToJava(environment, askGame([] { return player().name; }));
}

jint Java_org_vantor_ext_Native_nativeGetLevel(JNIEnv*, jclass) {
    return askGame([] { return city().getMainCityLv(); });
}

void Java_org_vantor_ext_Native_nativeClearGuideData(JNIEnv*, jclass) {
    onceLaunched([] { GuideController::share()->clearGuideData(); });
}

jstring Java_org_vantor_ext_Native_nativeGetPaymentCallbackUrl(JNIEnv* environment, jclass) {
    return paymentCallback(environment);
}

// Gives the same address as the function above; the payment server in the settings alone decides
// where it leads.
jstring Java_org_vantor_ext_Native_nativeGetPaymentCallbackUrlTest(JNIEnv* environment, jclass) {
    return paymentCallback(environment);
}

jstring Java_org_vantor_ext_Native_nativeGetAccountUrl(JNIEnv* environment, jclass) {
    return textToJava(environment, Settings::shared().accountAddress);
}

jstring Java_org_vantor_ext_Native_nativeGetGoogleEncodedPublickey(JNIEnv* environment, jclass) {
    return textToJava(environment, "");
}

jstring Java_org_vantor_ext_Native_nativeGetAFKText(JNIEnv* environment, jclass) {
    return textToJava(environment, "You have a free chance on the lottery. Click it to try your luck!");
}

void Java_org_vantor_ext_Native_nativeShowWaitInterface(JNIEnv*, jclass) {
    onceLaunched([] { theGame().showWaitInterface(); });
}

void Java_org_vantor_ext_Native_nativeRemoveWaitInterface(JNIEnv*, jclass) {
    onceLaunched([] { theGame().removeWaitInterface(); });
}

void Java_org_vantor_ext_Native_quitGame(JNIEnv*, jclass) {
    // The wish to quit is meant for the game that runs now; kept until a launch, it would end the
    // next game at its start. The same goes for logOut below.
    ifLaunched([] { theGame().quitGame(); });
}

void Java_org_vantor_ext_Native_logOut(JNIEnv*, jclass) {
    ifLaunched([] { LogoutCommand::logOut(); });
}

// These do nothing or give a fixed 0 or false, but have to stay while Java calls them: a native
// method without its function throws an UnsatisfiedLinkError.
void Java_org_vantor_ext_Native_nativeSetConnectConfig(JNIEnv*, jclass) {}
void Java_org_vantor_ext_Native_nativeSetABTestConfig(JNIEnv*, jclass) {}
jint Java_org_vantor_ext_Native_nativeGetAbFlag(JNIEnv*, jclass) { return 0; }
jboolean Java_org_vantor_ext_Native_nativeIsGECLogEnable(JNIEnv*, jclass) { return JNI_FALSE; }
void Java_org_vantor_ext_Native_nativeShowLoginPanel(JNIEnv*, jclass) {}
void Java_org_vantor_ext_Native_nativeCloseLoginPanel(JNIEnv*, jclass) {}
jint Java_org_jor_Qo_Jni_nativeGetAppId(JNIEnv*, jclass) { return 0; }
