#pragma once

#include <jni.h>

/// What the app's Java part calls in the game: the native methods of `org.vantor.ext.Native`.
extern "C" {
/// Posts news by name.
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativePostNotification(JNIEnv*, jclass, jstring name);
/// The same with a text that comes along, such as JSON.
JNIEXPORT void JNICALL Java_org_vantor_ext_Native_nativePostNotificationArgs(JNIEnv*, jclass, jstring name, jstring text);
}
