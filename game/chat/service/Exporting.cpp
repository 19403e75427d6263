#include "game/chat/service/Exporting.h"

#include "game/base/java/JavaCall.h"
#include "game/chat/service/ChatServiceVantor.h"

#include <fmt/format.h>

void reportUnreadableText(const std::source_location& place) {
    onceLaunched([place] {
        ChatServiceVantor::trackExceptionOnFB("GetStringUTFChars",
                                              fmt::format("{}({}:{})", place.function_name(), place.file_name(), place.line()));
    });
}

std::string readText(JNIEnv* java, jstring text, std::source_location place) {
    if (java && text) return textFromJava(java, text);
    reportUnreadableText(place);
    return {};
}
