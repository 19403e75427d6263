#pragma once

#include <jni.h>

/// What the app's Java part calls in the game: the native methods of `org.vantor.ext.Native`, and one each of two other classes.
extern "C" {
/// Starts the channel's plug-ins.
JNIEXPORT void JNICALL Java_org_vantor_cpp_AppActivity_nativeInitPlugins(JNIEnv*, jclass);

/// Posts news by name.
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativePostNotification(JNIEnv* environment, jclass, jstring name);
/// Posts news by name, with a text that comes along, such as JSON.
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativePostNotificationArgs(JNIEnv* environment, jclass, jstring name,
                                                                             jstring text);

// The game's key-value store
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeSetConfig(JNIEnv*, jclass, jstring key, jstring value);
JNIEXPORT jstring JNICALL Java_org_vantor_ext_Native_nativeGetConfig(JNIEnv*, jclass, jstring key);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeAPPLink(JNIEnv*, jclass, jstring link);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeAPKpackageName(JNIEnv*, jclass, jstring name);

// What the log-in tells the server of the device and its accounts
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeSetGcmRegisterId(JNIEnv*, jclass, jstring id);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeSetParseRegisterId(JNIEnv*, jclass, jstring id);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeSetAdReferrer(JNIEnv*, jclass, jstring referrer);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeSetFromCountry(JNIEnv*, jclass, jstring country);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeSetPlatformToken(JNIEnv*, jclass, jstring token);
/// Another account of the channel begins without the game account of the one before.
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeSetPlatformUID(JNIEnv*, jclass, jstring uid);
/// Tells the server at once when it has missed the advertising id.
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeSetGaid(JNIEnv*, jclass, jstring gaid);

// The player
JNIEXPORT jint JNICALL Java_org_vantor_ext_Native_nativeGetServerId(JNIEnv*, jclass);
JNIEXPORT jstring JNICALL Java_org_vantor_ext_Native_nativeGetUID(JNIEnv*, jclass);
JNIEXPORT jstring JNICALL Java_org_vantor_ext_Native_nativeGetNickname(JNIEnv*, jclass);
JNIEXPORT jint JNICALL Java_org_vantor_ext_Native_nativeGetLevel(JNIEnv*, jclass);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeClearGuideData(JNIEnv*, jclass);

// Services and texts
JNIEXPORT jstring JNICALL Java_org_vantor_ext_Native_nativeGetPaymentCallbackUrl(JNIEnv*, jclass);
JNIEXPORT jstring JNICALL Java_org_vantor_ext_Native_nativeGetPaymentCallbackUrlTest(JNIEnv*, jclass);
JNIEXPORT jstring JNICALL Java_org_vantor_ext_Native_nativeGetAccountUrl(JNIEnv*, jclass);
JNIEXPORT jstring JNICALL Java_org_vantor_ext_Native_nativeGetGoogleEncodedPublickey(JNIEnv*, jclass);
JNIEXPORT jstring JNICALL Java_org_vantor_ext_Native_nativeGetAFKText(JNIEnv*, jclass);

// The game as a whole
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeShowWaitInterface(JNIEnv*, jclass);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeRemoveWaitInterface(JNIEnv*, jclass);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_quitGame(JNIEnv*, jclass);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_logOut(JNIEnv*, jclass);

// What Java still offers and the game has no use for
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeSetConnectConfig(JNIEnv*, jclass);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeSetABTestConfig(JNIEnv*, jclass);
JNIEXPORT jint JNICALL Java_org_vantor_ext_Native_nativeGetAbFlag(JNIEnv*, jclass);
JNIEXPORT jboolean JNICALL Java_org_vantor_ext_Native_nativeIsGECLogEnable(JNIEnv*, jclass);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeShowLoginPanel(JNIEnv*, jclass);
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativeCloseLoginPanel(JNIEnv*, jclass);
JNIEXPORT jint JNICALL Java_org_jor_Qo_Jni_nativeGetAppId(JNIEnv*, jclass);
}
