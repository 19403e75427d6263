/*
 * Keeps the player's research and the alliance's. initSelf makes one entry in infos for each row
 * of the table, and initScienceState then puts the server's levels and times into these entries,
 * so it has to run second. The checks of what a piece needs look up other pieces in the same map
 * through state() and buildings through city(). The alliance's pieces are separate objects that
 * take table data, donation tiers and progress in steps of their own.
 */
#include "game/models/city/ScienceInfo.h"

#include "engine/base/Log.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/texts/Names.h"
#include "game/models/city/NeededLevel.h"
#include "game/models/Fields.h"
#include "game/models/State.h"

#include <algorithm>

using namespace engine;

ScienceItemInfo::ScienceItemInfo(const Dictionary* item) {
    readAll(item, {{"id", scienceId}, {"tab", tab}, {"show", show}, {"relation", relation}});
    auto place = CCCommonUtils::getPointByString(item->text("position"), ";");
    posX = int(place.x);
    posY = int(place.y);
}

void ScienceItemInfo::initItemInfo(const Dictionary* data) {
    readPresent(data, {{"level", level},
                       {"max_lv", maxLv},
                       {"time_research", timeResearch},
                       {"research_need", researchNeed},
                       {"building_condition", buildingCondition},
                       {"para1", para1},
                       {"para2", para2},
                       {"nextPara2", nextPara2},
                       {"science_condition", scienceCondition},
                       {"cd", gameClock(cd)}});
    // The level starts at -1 and stays there as long as no data names one. A named level is raised
    // to at least 0, so -1 can only mean that none has come.
    if (data->has("level")) level = std::max(level, 0);
}

std::string ScienceItemInfo::getName() const { return textFor(rowFor(scienceId)->text("name")); }

std::string ScienceItemInfo::getDescription() const { return textFor(rowFor(scienceId)->text("description")); }

std::string ScienceItemInfo::getIcon() const { return CCCommonUtils::getIcon(scienceId); }

std::string ScienceItemInfo::getLine() const {
    auto* item = rowFor(scienceId);
    return item->has("relation") ? item->text("relation") + ".png" : std::string();
}

// Puts y before x: a position of "3;5" comes back as {5, 3}.
std::vector<int> ScienceItemInfo::getPositionIndex() const {
    auto place = CCCommonUtils::getPointByString(rowFor(scienceId)->text("position"), ";");
    return {int(place.y), int(place.x)};
}

// Counts the conditions that fail. Each number holds an id and a level: 210305 asks for research
// 210300 at level 5. An id that is not in the map counts as missing, and so does a piece still at
// level -1.
int ScienceItemInfo::getCondition() const {
    auto& known = state().scienceInfo.infos;
    return int(std::ranges::count_if(numbersIn<int>(scienceCondition, ";"), [&](int condition) {
        auto [id, level] = NeededLevel::ofResearch(condition);
        auto* research = findIn(known, id);
        return !research || research->level < level;
    }));
}

// Research conditions are split at ";" and pack the level in two digits, building conditions at
// "|" and in three: 403012 asks for a building of type 403000 at level 12. All of both lists must
// hold.
bool ScienceItemInfo::CanResearch() const {
    return getCondition() == 0 && std::ranges::all_of(numbersIn<int>(buildingCondition, "|"), [](int condition) {
               auto [type, level] = NeededLevel::ofBuilding(condition);
               return city().isExistBuildByTypeLv(type, level);
           });
}

int ScienceItemInfo::getBuildingLevel() const { return NeededLevel::ofBuilding(intOf(buildingCondition)).level; }

void ScienceInfo::initSelf() {
    // Reading the table again would replace every entry by a fresh one and so lose the levels from
    // the server. The flag is set only after the last row, so a load that broke off at a bad row
    // starts over at the next call.
    if (xmlLoaded) return;
    for (auto& [id, element] : *groupFor("science")) {
        auto* item = dynamic_cast<Dictionary*>(element.get());
        if (!item) return logError("get science info failed!");
        infos[item->integer("id")] = ScienceItemInfo(item);
    }
    xmlLoaded = true;
}

// A malformed entry ends the whole pass, but the entries before it stay applied. An unknown id
// only skips its own entry. The list itself must not be null.
void ScienceInfo::initScienceState(const Array* entries) {
    for (auto& element : *entries) {
        auto* entry = dynamic_cast<Dictionary*>(element.get());
        if (!entry || !entry->has("itemId")) return logError("science info init error: net info corrupt");
        auto science = infos.find(entry->integer("itemId"));
        if (science == infos.end()) {
            logError("science info init error: no xml init ,id:{}", entry->integer("itemId"));
            continue;
        }
        science->second.initItemInfo(entry);
        // Set once an entry has been applied, so an empty list, or one with unknown ids only,
        // leaves it as it was.
        serverLoaded = true;
    }
}

AllianceScienceInfo::AllianceScienceInfo(const Dictionary* item) {
    readAll(item, {{"id", scienceId},
                   {"name", name},
                   {"icon", icon},
                   {"description", description},
                   {"points", points},
                   {"floor", floor},
                   {"donate", donate},
                   {"hide", hide},
                   {"max_lv", maxLv}});
}

void AllianceScienceInfo::SetInfoFromServer(const Dictionary* data, bool tiersOnly) {
    readAll(data, {{"highRes", highRes},
                   {"highNum", highNum},
                   {"highContribute", highContribute},
                   {"highProgress", highProgress},
                   {"midRes", midRes},
                   {"midNum", midNum},
                   {"midContribute", midContribute},
                   {"midProgress", midProgress},
                   {"lowRes", lowRes},
                   {"lowNum", lowNum},
                   {"lowContribute", lowContribute},
                   {"lowProgress", lowProgress},
                   {"midAvailable", midAvailable},
                   {"highAvailable", highAvailable}});
    // The progress is read from the same dictionary as the tiers. With tiersOnly, level, stars and
    // times keep their values.
    if (!tiersOnly) UpdatePushInfo(data);
}

void AllianceScienceInfo::UpdatePushInfo(const Dictionary* data) {
    readAll(data, {{"level", level},
                   {"currentPro", currentPro},
                   {"needPro", needPro},
                   {"star", star},
                   {"para1", para1},
                   {"para2", para2},
                   {"nextPara2", nextPara2}});
    // Research that does not run comes without times or with 0: the last ones stay.
    if (data->integer64("startTime") > 0) readAll(data, {{"startTime", gameClock(startTime)}});
    // Tested apart from the start, so data with a finish but no start still moves the finish.
    if (data->integer64("finishTime") > 0) readAll(data, {{"finishTime", gameClock(finishTime)}});
}
