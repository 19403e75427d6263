/*
 * Stores a list of texts under one device key as a single text, joined on writing and split at the
 * same separator on reading.
 */
#include "game/purchase/KeptEntries.h"

#include "engine/base/Log.h"
#include "game/base/DeviceStore.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Strings.h"

namespace KeptEntries {

namespace {

// It must differ from `betweenFields`, which occurs inside the entries.
constexpr auto betweenEntries = "|*|";

}  // namespace

std::vector<std::string> read(const char* key) {
    auto text = deviceStore().text(key);
    // No text means no entries, not one empty entry.
    return text.empty() ? std::vector<std::string>() : CCCommonUtils::split(text, betweenEntries);
}

void write(const char* key, const std::vector<std::string>& entries) {
    if (!remember(key, joined(entries, betweenEntries))) engine::logError("{} can't be saved", key);
}

}  // namespace KeptEntries
