/*
 * Fills the tasks and chests of a day from rows of the data table, found by id or handed in
 * directly. Progress comes separately through updateData, which lays the player's counts over the
 * task and derives from them whether it is done.
 */
#include "game/models/quests/DailyActiveInfo.h"

#include "game/base/LocalController.h"
#include "game/models/Fields.h"

using namespace engine;

void DailyActiveItemInfo::initData(const Dictionary* item) {
    readPresent(item, {{"id", id},
                       {"accept1", accept1},
                       {"desc", desc},
                       {"desc2", desc2},
                       {"target", target},
                       {"point", point},
                       {"gotype", gotype},
                       {"go", go},
                       {"show", show},
                       {"goTaskGuide", goTaskGuide}});
    // The row holds a text key here, and the members keep what players see.
    if (item->has("name")) name = textFor(item->text("name"));
    if (item->has("pic")) pic = item->text("pic") + ".png";
    // A row without an icon keeps the default picture, which already carries its extension.
    if (item->has("icon")) icon = item->text("icon") + ".png";
}

void DailyActiveItemInfo::initData(const std::string& id) { initData(rowFor(id)); }

void DailyActiveItemInfo::updateData(const Dictionary* data, bool notify) {
    readPresent(data, {{"num", num}, {"totalNum", totalNum}, {"times", times}, {"totalTimes", totalTimes}});
    hasCom = times >= totalTimes;
    // The flag is only raised here, so whoever shows the completion has to lower it.
    if (hasCom && notify) newlyCompleted = true;
}

void DailyActiveBoxInfo::initData(const Dictionary* data) { readPresent(data, {{"point", point}, {"info", info}}); }
void DailyActiveBoxInfo::initData(const std::string& id) { initData(rowFor(id)); }
