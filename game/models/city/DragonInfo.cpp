/*
 * Fills a dragon from two sources, its table row, which stays at hand in xmlData, and the server's
 * data. Both can set id and level, so the later call decides.
 */
#include "game/models/city/DragonInfo.h"

#include "game/models/Fields.h"

using namespace engine;

void DragonInfo::SetInfoFromXml(Dictionary* item) {
    readAll(item, {{"id", id}, {"name", name}, {"level", level}, {"system", system}, {"star", star}, {"gain", gain}});
    xmlData = item;
}

void DragonInfo::SetInfoFromServer(const Dictionary* data) {
    readAll(data, {{"place", place}, {"exp", exp}, {"id", id}, {"level", level}, {"uuid", uuid}, {"sell", sell}});
}

DragonRankInfo::DragonRankInfo(const Dictionary* item) {
    readAll(item, {{"id", id}, {"min_A", minA}, {"max_A", maxA}, {"rank", rank}, {"level", level}, {"icon", icon}});
}
