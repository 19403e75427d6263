#include "game/app/NativeExports.h"

#include "game/app/CCSafeNotificationCenter.h"
#include "game/app/JavaCall.h"

using namespace engine;

void Java_org_vantor_ext_Native_nativePostNotification(JNIEnv* environment, jclass, jstring name) {
    auto news = textFromJava(environment, name);
    logInfo("Native_nativePostNotification::{}", news);
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification(news);
}

void Java_org_vantor_ext_Native_nativePostNotificationArgs(JNIEnv* environment, jclass, jstring name, jstring text) {
    auto news = textFromJava(environment, name);
    logInfo("Native_nativePostNotificationArgs::msgId:{}", news);
    auto* data = TextValue::create(textFromJava(environment, text));
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification(news, data);
}
