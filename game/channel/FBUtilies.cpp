/*
 * Sends log-in, log-out and friend requests to the Java side and turns its later answers into
 * news. Beginning a log-in only says whether it began; what comes of it arrives in the native
 * functions below, which wait through onceLaunched before they post. Lists of friends are kept in
 * the device store, where friendsIn looks when the news brought none.
 */
#include "game/channel/FBUtilies.h"

#include "engine/base/Log.h"
#include "engine/system/Json.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/JavaCall.h"
#include "game/base/java/JavaEntry.h"
#include "game/base/News.h"
#include "game/channel/News.h"
#include "game/models/State.h"
#include "game/settings/accounts/OutsideAccount.h"

using namespace engine;

namespace {

constexpr auto network = "org/jor/drel/halvend/sns/FBUtil";

/// Keeps what the network sent, then tells those who wait for it.
void keep(const char* key, const std::string& text, NewsName news) {
    // Stored before the news goes out, because the news itself carries no text and its listeners
    // have to look it up.
    onceLaunched([=] {
        remember(key, text);
        post(news);
    });
}

void keepFriends(std::string GlobalData::*copy, const char* key, const std::string& friends, NewsName news) {
    // The state's copy is handed in before the block of keep, so that it is up to date when the
    // news goes out; this relies on blocks running in the order they were given.
    onceLaunched([=] { state().*copy = friends; });
    keep(key, friends, news);
}

void postOnceLaunched(NewsName news, const std::string& text) {
    onceLaunched([=] { post(news, TextValue::create(text)); });
}

}  // namespace

bool FBUtilies::fbLogin() {
    logInfo("facebook login");
    // No value means that the Java method couldn't be called, while false means that it ran but
    // began nothing.
    auto begun = callJava<bool>(network, "Login");
    if (!begun) logWarning("jni: no method");
    else if (!*begun) logWarning("facebook login fail!");
    return begun.value_or(false);
}

void FBUtilies::fbLogout() {
    // Both lists are emptied and flushed before the network is told, so that the store doesn't
    // keep the friends of the account that leaves.
    auto& store = deviceStore();
    store.set("inviteFriends", "");
    store.set("installFriendsInfo", "");
    store.flush();
    callJava(network, "callFacebookLogout");
}

bool FBUtilies::fbIsLogin() { return callJava<bool>(network, "isLogin").value_or(false); }

void FBUtilies::getFBFriendList() { callJava(network, "getFriendsList"); }

std::vector<Dictionary*> FBUtilies::friendsIn(Array* posted, std::string_view storeKey) {
    // The cast leaves null when the stored text is no array; the loop's test of the list then
    // gives an empty result.
    auto* list = posted ? posted : dynamic_cast<Array*>(parseJson(deviceStore().text(storeKey)));
    std::vector<Dictionary*> people;
    for (size_t i = 0; list && i < list->size(); ++i) people.push_back(list->dictionary(i));
    return people;
}

void SNSUtilies::doLogin(std::string_view platform) { callJava("com/brask/of/jni/Jni", "loginPlatform", platform); }

void Java_org_jor_drel_halvend_sns_FBUtil_nativeSetIsLogin(JNIEnv* java, jclass, jboolean loggedIn, jstring uid, jstring name) {
    if (!loggedIn) {
        onceLaunched([] { post(News::facebookRefused); });
        return logInfo("------nativeSetIsLogin facebook login fail");
    }
    auto id = textFromJava(java, uid);
    // Keeping the account waits for the folders, while the news waits for the launch.
    onceFoldersAreSet([id, name = textFromJava(java, name)] { OutsideAccount::facebook.keepFresh(id, name); });
    logInfo("facebook login done");
    postOnceLaunched(News::facebookLoggedIn, id);
}

void Java_org_jor_drel_halvend_sns_FBUtil_nativeSetIsFBFan(JNIEnv*, jclass, jboolean fan) {
    onceLaunched([fan] { post(News::fanStatusCame, BoolValue::create(fan)); });
}

void Java_org_jor_drel_halvend_sns_FBUtil_nativeSetRequestResult(JNIEnv* java, jclass, jint result, jstring requestId) {
    // Handed in ahead of the id, since keeping the id also posts the news, and its listeners may
    // want both.
    onceLaunched([result] { deviceStore().set("FB_RequestResult", result); });
    keep("FB_RequestId", textFromJava(java, requestId), News::friendsInvited);
}

void Java_org_jor_drel_halvend_sns_FBUtil_nativeSetFeedDialogResult(JNIEnv*, jclass, jint result) {
    // Other results are dropped without news, so code that waits for the post gets no answer.
    if (result == 1) onceLaunched([] { post(News::postShared); });
}

void Java_org_jor_drel_halvend_sns_FBUtil_nativeSetFBUID(JNIEnv* java, jclass, jstring uid) {
    keep("FB_request_user_id", textFromJava(java, uid), News::requesterIdCame);
}

void Java_org_jor_drel_halvend_sns_FBUtil_nativeSendFriendsList(JNIEnv* java, jclass, jstring friends) {
    keepFriends(&GlobalData::installFriendsInfo, "installFriendsInfo", textFromJava(java, friends), News::playingFriendsCame);
}

void Java_org_jor_drel_halvend_sns_FBUtil_nativeSendInviteFriendsList(JNIEnv* java, jclass, jstring friends) {
    keepFriends(&GlobalData::inviteFriends, "inviteFriends", textFromJava(java, friends), News::invitableFriendsCame);
}

void Java_org_jor_drel_halvend_sns_FBUtil_nativeSendRequestFriendsList(JNIEnv* java, jclass, jstring friends) {
    keep("appRequestFriends", textFromJava(java, friends), News::askingFriendsCame);
}

void Java_org_jor_drel_halvend_sns_FBUtil_nativeSendHeadImgUrl(JNIEnv* java, jclass, jstring url) {
    postOnceLaunched(News::photoAddressCame, textFromJava(java, url));
}

void Java_com_brask_of_util_MyGooglePlusUtil_nativeSetIsLogin(JNIEnv* java, jclass, jboolean loggedIn, jstring id) {
    auto text = textFromJava(java, id);
    // A refused log-in, or one without an id, passes in silence, whereas a refused Facebook log-in
    // is posted.
    if (loggedIn && !text.empty()) postOnceLaunched(News::googleLoggedIn, text);
}
