/*
 * Reads one scene, whose four lists arrive as single strings with "|" between the entries.
 */
#include "game/unopened/models/quests/PlotInfo.h"

#include "engine/base/Log.h"
#include "game/base/text/Strings.h"
#include "game/models/Fields.h"

using namespace engine;

void PlotInfo::parse(const Dictionary* item) {
    if (!item) return logWarning("param dic");
    readAll(item, {{"id", id}, {"order", order}, {"cover", cover}});
    // Each list is split by itself, so their lengths may differ.
    auto list = [item](const char* key) { return CCCommonUtils::splitString(item->text(key), "|"); };
    seats = list("seat");
    figures = list("figure");
    contents = list("content");
    names = list("name");
}
