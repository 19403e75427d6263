#pragma once

#include "engine/base/Values.h"

#include <jni.h>
#include <string_view>
#include <vector>

/// Log-in and friends of the social network, which the app's Java part handles. What comes of a call arrives as news.
namespace FBUtilies {

/// Begins a log-in: `News::facebookLoggedIn` with the player's id, or `News::facebookRefused`. False when it can't begin.
bool fbLogin();
void fbLogout();
bool fbIsLogin();
/// Fetches the friends who play: `News::playingFriendsCame` says that they are in the store, as "installFriendsInfo".
void getFBFriendList();
/// The people of a list that has come: as they were posted with the news, else as they lie in the store under this key.
std::vector<engine::Dictionary*> friendsIn(engine::Array* posted, std::string_view storeKey);
inline bool fbHasGranted(std::string_view) { return false; }

// What the network does not offer: nothing happens.
inline constexpr bool canInviteFriends = false;
void getAppRequestList(const auto&...) {}
bool postFBSelectedFriendList(const auto&...) { return false; }  // whether `News::friendsInvited` will follow
void fbLike(const auto&...) {}
void fbPublishFeedDialog(const auto&...) {}
void fbSharePhotosByUrl(const auto&...) {}
void inviteFriends(const auto&...) {}
void fbPostMethod(const auto&...) {}
void appEventShareLog(const auto&...) {}
void appEventFBEntrance(const auto&...) {}
void appEventSpeedUp(const auto&...) {}
void appEventLevelUp(const auto&...) {}
void appEventAllianceHonorExchange(const auto&...) {}

// Nothing in the game calls these.
void fbShowFansWall(const auto&...) {}
void checkIsGameFans_FB(const auto&...) {}
void removeLike(const auto&...) {}
void requestForMeInfo(const auto&...) {}
void appInvite(const auto&...) {}
void appEventPurchaseItem(const auto&...) {}
void appEventGiftPackage(const auto&...) {}
void appEventHireWorker(const auto&...) {}
void appEventAllianceScoreUsage(const auto&...) {}
void appEventCityEffectLog(const auto&...) {}

}  // namespace FBUtilies

namespace SNSUtilies {

/// Logs in to another network by its name.
void doLogin(std::string_view platform);

}  // namespace SNSUtilies

/// What the Java part tells the game of the social networks.
extern "C" {
JNIEXPORT void JNICALL Java_org_jor_drel_halvend_sns_FBUtil_nativeSetIsLogin(JNIEnv*, jclass, jboolean loggedIn, jstring uid,
                                                                             jstring name);
JNIEXPORT void JNICALL Java_org_jor_drel_halvend_sns_FBUtil_nativeSetIsFBFan(JNIEnv*, jclass, jboolean fan);
JNIEXPORT void JNICALL Java_org_jor_drel_halvend_sns_FBUtil_nativeSetRequestResult(JNIEnv*, jclass, jint result,
                                                                                   jstring requestId);
JNIEXPORT void JNICALL Java_org_jor_drel_halvend_sns_FBUtil_nativeSetFeedDialogResult(JNIEnv*, jclass, jint result);
JNIEXPORT void JNICALL Java_org_jor_drel_halvend_sns_FBUtil_nativeSetFBUID(JNIEnv*, jclass, jstring uid);
JNIEXPORT void JNICALL Java_org_jor_drel_halvend_sns_FBUtil_nativeSendFriendsList(JNIEnv*, jclass, jstring friends);
JNIEXPORT void JNICALL Java_org_jor_drel_halvend_sns_FBUtil_nativeSendInviteFriendsList(JNIEnv*, jclass, jstring friends);
JNIEXPORT void JNICALL Java_org_jor_drel_halvend_sns_FBUtil_nativeSendRequestFriendsList(JNIEnv*, jclass, jstring friends);
JNIEXPORT void JNICALL Java_org_jor_drel_halvend_sns_FBUtil_nativeSendHeadImgUrl(JNIEnv*, jclass, jstring url);
JNIEXPORT void JNICALL Java_com_brask_of_util_MyGooglePlusUtil_nativeSetIsLogin(JNIEnv*, jclass, jboolean loggedIn, jstring id);
}
