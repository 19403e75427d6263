#pragma once

#include <jni.h>

/// What the Java socket client calls in the game: it builds each message of the server from dictionaries, arrays and texts,
/// then hands it over whole.
///
/// A `jlong` is the address of an engine object. Java owns what the first two functions give it, until it puts the object into
/// another one or hands it over. It builds a message on any one thread, usually the one that reads the socket.
extern "C" {
JNIEXPORT jlong JNICALL Java_org_jor_Qo_Net_nativeCCDictionary(JNIEnv*, jclass);
JNIEXPORT jlong JNICALL Java_org_jor_Qo_Net_nativeCCArray(JNIEnv*, jclass);
JNIEXPORT void JNICALL Java_org_jor_Qo_Net_nativeAddStringToCCDictionary(JNIEnv*, jclass, jlong, jstring key, jstring value);
JNIEXPORT void JNICALL Java_org_jor_Qo_Net_nativeAddCCObjectToCCDictionary(JNIEnv*, jclass, jlong, jstring key, jlong object);
JNIEXPORT void JNICALL Java_org_jor_Qo_Net_nativeAddStringToCCArray(JNIEnv*, jclass, jlong array, jstring value);
JNIEXPORT void JNICALL Java_org_jor_Qo_Net_nativeAddCCObjectToCCArray(JNIEnv*, jclass, jlong array, jlong object);

/// Handles a message: "cmd" says which, "params" hold the rest.
JNIEXPORT void JNICALL Java_org_jor_Qo_Net_nativeOnResponse(JNIEnv*, jclass, jlong dictionary);
/// How the client reaches the server, for the log.
JNIEXPORT void JNICALL Java_org_jor_Qo_Net_nativeConnectMode(JNIEnv*, jclass, jstring mode);
}
