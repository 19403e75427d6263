/*
 * Copies the entries of the ranking and search lists into objects, one class for each kind of
 * list. The weekly alliance rankings share a single update, and the key given by the subclass's
 * constructor picks the number that they rank by. Times are stored beside the entries where a list
 * has them, and each update can be run again on the same object.
 */
#include "game/models/world/RankInfo.h"

#include "game/models/Fields.h"
#include "game/models/State.h"

using engine::Dictionary;

void AllianceWeekInfo::update(const Dictionary* data, double refreshTime) {
    readAll(data,
            {{"name", name}, {"abbr", abbr}, {"uid", uid}, {"leader", leader}, {"nums", nums}, {"allianceLevel", allianceLevel}});
    readPresent(data, {{"pic", pic},
                       {"picVer", picVer},
                       {"fightpower", fightpower},
                       {"armyKill", armyKill},
                       {"territoryNum", territoryNum},
                       {m_valueKey, weekValue}});
    this->refreshTime = refreshTime;
}

// Here the alliance's name stands under "alliancename", while the weekly rankings have it under
// "name".
void AllianceRankInfo::update(const Dictionary* data) {
    readAll(data, {{"alliancename", name},
                   {"abbr", abbr},
                   {"uid", uid},
                   {"leader", leader},
                   {"nums", nums},
                   {"allianceLevel", allianceLevel}});
    readPresent(data, {{"icon", icon},
                       {"fightpower", fightpower},
                       {"armyKill", armyKill},
                       {"territoryNum", territoryNum},
                       {"weekArmyKill", weekArmyKill}});
}

void AllianceDonateInfo::update(const Dictionary* data, double time) {
    readAll(data, {{"name", name},
                   {"uid", uid},
                   {"donation", donation},
                   {"alliance_honor", allianceHonor},
                   {"x", x},
                   {"y", y},
                   {"rank", rank},
                   {"pic", pic},
                   {"picVer", picVer}});
    // Only a positive time is converted to the game clock, after losing its fraction; 0 or less is
    // stored as it came, so an unset time does not turn into a real moment.
    this->time = time > 0 ? double(state().changeTime(int64_t(time))) : time;
}

// The time is accepted but ignored, as this list keeps none.
void PlayerRankInfo::update(const Dictionary* data, double) {
    readAll(data, {{"alliancename", allianceName},
                   {"abbr", abbr},
                   {"uid", uid},
                   {"name", name},
                   {"pic", pic},
                   {"power", power},
                   {"armyKill", armyKill},
                   {"level", level},
                   {"picVer", picVer},
                   {"cityMonsterChapter", cityMonsterChapter},
                   {"num", num}});
}

// Fields that the search result leaves out keep their defaults, so serverId stays -1 without a
// server.
PlayerSearchInfo::PlayerSearchInfo(const Dictionary* data) {
    readPresent(data, {{"lang", lang},
                       {"name", name},
                       {"pic", pic},
                       {"power", power},
                       {"uid", uid},
                       {"alliancename", allianceName},
                       {"level", level},
                       {"serverId", serverId},
                       {"abbr", abbr}});
}
