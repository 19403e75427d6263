#include "game/net/JavaExports.h"

#include "engine/system/Json.h"
#include "game/base/java/JavaCall.h"
#include "game/base/java/JavaEntry.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/ServerText.h"

using namespace engine;

namespace {

jlong giveToJava(Object* object) { return reinterpret_cast<jlong>(object); }

/// The object at an address; null when Java has none, or one of another kind.
template <class T>
T* at(jlong address) {
    auto* object = dynamic_cast<T*>(reinterpret_cast<Object*>(address));
    expect(object, "Java names an object of the right kind");
    return object;
}

/// Holds an object in its owner's place. Nothing here may live until the frame's end: Java builds on threads that have none.
Ref<Object> takeOver(Object* object) {
    Ref<Object> held = object;
    if (object) object->release();
    return held;
}

/// The object at an address, which is no longer Java's.
Ref<Object> takeFromJava(jlong address) { return takeOver(reinterpret_cast<Object*>(address)); }

Ref<Object> textOf(JNIEnv* java, jstring value) { return takeOver(serverText(textFromJava(java, value))); }

/// Whether a reply is nested deeper than those who walk through it could bear.
bool isDeeperThan(size_t levels, const Object* value) {
    if (auto* dictionary = dynamic_cast<const Dictionary*>(value)) {
        if (levels == 0) return true;
        for (auto& [key, member] : *dictionary)
            if (isDeeperThan(levels - 1, member)) return true;
    } else if (auto* array = dynamic_cast<const Array*>(value)) {
        if (levels == 0) return true;
        for (auto& element : *array)
            if (isDeeperThan(levels - 1, element)) return true;
    }
    return false;
}

}  // namespace

jlong Java_org_jor_Qo_Net_nativeCCDictionary(JNIEnv*, jclass) { return giveToJava(new Dictionary); }
jlong Java_org_jor_Qo_Net_nativeCCArray(JNIEnv*, jclass) { return giveToJava(new Array); }

void Java_org_jor_Qo_Net_nativeAddStringToCCDictionary(JNIEnv* java, jclass, jlong dictionary, jstring key, jstring value) {
    if (auto* target = at<Dictionary>(dictionary)) target->set(textFromJava(java, key), textOf(java, value).get());
}

void Java_org_jor_Qo_Net_nativeAddCCObjectToCCDictionary(JNIEnv* java, jclass, jlong dictionary, jstring key, jlong object) {
    auto value = takeFromJava(object);
    if (auto* target = at<Dictionary>(dictionary)) target->set(textFromJava(java, key), value.get());
}

void Java_org_jor_Qo_Net_nativeAddStringToCCArray(JNIEnv* java, jclass, jlong array, jstring value) {
    if (auto* target = at<Array>(array)) target->add(textOf(java, value).get());
}

void Java_org_jor_Qo_Net_nativeAddCCObjectToCCArray(JNIEnv*, jclass, jlong array, jlong object) {
    auto value = takeFromJava(object);
    if (auto* target = at<Array>(array)) target->add(value.get());
}

void Java_org_jor_Qo_Net_nativeOnResponse(JNIEnv*, jclass, jlong dictionary) {
    auto message = takeFromJava(dictionary);
    auto* reply = at<Dictionary>(dictionary);
    if (!reply || !expect(!isDeeperThan(deepestNesting, reply), "a reply is nested in a sane way")) return;
    logInfo("{}", reply->text("cmd"));
    // The game's thread gets the only reference: counts are no business of two threads.
    ifLaunched([message = std::move(message), reply] { transport().handleRecieve(reply); });
}

void Java_org_jor_Qo_Net_nativeConnectMode(JNIEnv* java, jclass, jstring mode) {
    auto connectMode = textFromJava(java, mode);
    onceFoldersAreSet([connectMode] { state().connectMode = connectMode; });
    logInfo("Native ConnectMode:{}", connectMode);
}
