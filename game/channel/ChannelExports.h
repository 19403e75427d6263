#pragma once

#include <jni.h>

// What the channel's plug-ins report. They go by the names that `ChannelSdk` gives them: "user", "push", "payment/92".
extern "C" {

/// `info` is a JSON object of texts, or empty.
JNIEXPORT void JNICALL Java_org_vantor_sdk_Plugins_nativeOnResult(JNIEnv*, jclass, jstring plugin, jint code, jstring message,
                                                                  jstring info);
/// `products` is a JSON array of such objects.
JNIEXPORT void JNICALL Java_org_vantor_sdk_Plugins_nativeOnProducts(JNIEnv*, jclass, jstring plugin, jstring products);
}
