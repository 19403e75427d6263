#pragma once

#include "game/base/java/JavaEntry.h"

#include <jni.h>
#include <source_location>
#include <string>

/// Reports that the chat service has given null where a text was due. From any thread, like the next.
void reportUnreadableText(const std::source_location& place);

/// An export's argument. Null is reported, and reads as an empty text.
std::string readText(JNIEnv* java, jstring text, std::source_location place = std::source_location::current());
