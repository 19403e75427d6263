/*
 * Reports a place as "function(file:line)" once onceLaunched lets it run; the place is copied, as
 * the caller may have returned by then.
 */
#include "game/chat/service/UnreadableText.h"

#include "game/base/JavaEntry.h"
#include "game/chat/service/ChatServiceVantor.h"

#include <fmt/format.h>

void reportUnreadableText(const std::source_location& place) {
    onceLaunched([place] {
        ChatServiceVantor::trackExceptionOnFB("GetStringUTFChars",
                                              fmt::format("{}({}:{})", place.function_name(), place.file_name(), place.line()));
    });
}
