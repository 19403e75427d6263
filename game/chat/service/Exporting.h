#pragma once

#include "game/base/java/JavaEntry.h"

#include <jni.h>
#include <source_location>
#include <string>

/// Whether somebody is logged in whom the service's screens serve.
bool isPlayerIn();
/// Does what is asked for in the chat service's screens, which a log-out may find open. Without a player it is dropped: whoever
/// comes next would say it, and pay for it.
void forPlayer(std::function<void()> work);

/// Reports, from any thread, that the chat service has given null where a text was due.
void reportUnreadableText(const std::source_location& place);

/// An export's argument, read on any thread. Null is reported, and reads as an empty text.
std::string readText(JNIEnv* java, jstring text, std::source_location place = std::source_location::current());
