/*
 * Fills a medal from its row of the data table, which the second overload looks up by id; the name
 * is resolved through textFor, and both icon names gain their ".png" ending.
 */
#include "game/app/LocalController.h"
#include "game/models/AchievementInfo.h"
#include "game/models/Fields.h"

void MedalInfo::setXmlData(const engine::Dictionary* item) {
    readAll(item, {{"id", id}, {"achievement", achievement}, {"icon_sub", iconSub}});
    name = textFor(item->text("name"));
    iconMain = item->text("icon_main") + ".png";
    iconBase = item->text("icon_base") + ".png";
}

void MedalInfo::setXmlData(const std::string& id) { setXmlData(itemFor(id)); }
