/*
 * Builds Java objects from plain C++ values through JNI. For each item itemsToJava allocates an
 * object, and FieldSetter writes its fields one by one, choosing the JNI type by the kind of the
 * value. What Java returns mostly goes through checked, so that one missing field costs a warning
 * and not the whole array.
 */
#include "game/chat/service/JavaItems.h"

#include "engine/base/Log.h"
#include "game/base/java/JavaCall.h"

namespace {

/// Hands on what Java has given. Null is logged, and the exception behind it cleared.
template <class Result>
Result checked(JNIEnv* java, Result result, const char* name) {
    if (result) return result;
    // A failed lookup leaves an exception pending, and JNI allows hardly any further call until it
    // is cleared.
    java->ExceptionClear();
    engine::logWarning("the chat service can't give {}", name);
    return nullptr;
}

/// Sets one field, of whichever kind its value is.
struct FieldSetter {
    JNIEnv* java;
    jclass type;
    jobject object;
    const char* name;

    // JNI finds a field by name and type together: an int value for a field that Java declares as
    // long finds nothing, and the field is skipped.
    jfieldID find(const char* signature) const { return checked(java, java->GetFieldID(type, name, signature), name); }
    void operator()(bool value) const {
        if (auto field = find("Z")) java->SetBooleanField(object, field, value);
    }
    void operator()(int value) const {
        if (auto field = find("I")) java->SetIntField(object, field, value);
    }
    void operator()(const std::string& value) const {
        // If the text can't be made, the field is set to null.
        JavaObject text(checked(java, textToJava(java, value), name));
        if (auto field = find("Ljava/lang/String;")) java->SetObjectField(object, field, text.get());
    }
};

}  // namespace

jobjectArray itemsToJava(JNIEnv* java, const char* className, const JavaItems& items) {
    JavaObject itemClass(checked(java, java->FindClass(className), className));
    auto type = static_cast<jclass>(itemClass.get());
    if (!type) return nullptr;
    JavaObject anyClass(java->FindClass("java/lang/Object"));
    // The array is an Object[] and starts out full of nulls, so a skipped item needs no write of
    // its own.
    auto array = checked(java, java->NewObjectArray(jsize(items.size()), static_cast<jclass>(anyClass.get()), nullptr),
                         className);
    for (size_t i = 0; array && i < items.size(); ++i) {
        // Without a constructor the fields start at Java's defaults, 0, false or null, and those
        // that the item doesn't name stay so.
        JavaObject object(items[i] ? checked(java, java->AllocObject(type), className) : nullptr);
        if (!object.get()) continue;
        // The variant's type picks the overload of FieldSetter, and with it the signature.
        for (auto& [name, value] : *items[i]) std::visit(FieldSetter{java, type, object.get(), name}, value);
        java->SetObjectArrayElement(array, jsize(i), object.get());
    }
    return array;
}
