#pragma once

#include <jni.h>
#include <optional>
#include <string>
#include <variant>
#include <vector>

/// The fields of one object of the chat service, as plain values that may pass from thread to thread.
using JavaItem = std::vector<std::pair<const char*, std::variant<bool, int, std::string>>>;
/// A missing item becomes null.
using JavaItems = std::vector<std::optional<JavaItem>>;

/// An array of new objects of a class, whose constructor does not run. Null where the app lacks the class; a field that the
/// class lacks is left out.
jobjectArray itemsToJava(JNIEnv* java, const char* className, const JavaItems& items);
