/*
 * Merges server replies into the record of an alliance and derives its member limit and flag from
 * it. The same class serves the player's own alliance and others that are shown, so the member
 * bonus depends on a comparison of ids. Because an update is a merge, most fields outlive a reply
 * that does not name them; reset is what clears them when the player leaves.
 */
#include "game/models/alliance/AllianceInfo.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/common/Bonuses.h"
#include "game/models/alliance/AllianceTerritoryInfo.h"
#include "game/models/Fields.h"
#include "game/models/State.h"

using namespace engine;

namespace {

/// The flag that the data table has for an alliance level; empty for a level that it does not know.
std::string flagOfLevel(int level) {
    // The table holds one list of flags, split by ";", with level 1 first. Level 3 takes the entry
    // at index 2; level 0 or a level past the end gives an empty name, which flagPicture turns
    // into the standard flag.
    auto flags = CCCommonUtils::splitString(rowFor("alliance_level")->text("icon"), ";");
    return level >= 1 && size_t(level) <= flags.size() ? flags[level - 1] : std::string();
}

// Entries are keyed by their number, so a later one with the same number replaces the earlier. The
// map is not emptied first: fortresses that the list does not name remain. An entry without "uid"
// is passed over, and one without a name gets the standard name for its number.
void readFortresses(const Array* list, std::map<int, AllianceInfo::Fortress>& fortresses) {
    for (auto* data : recordsOf(list)) {
        if (!data->has("uid")) continue;
        int count = data->integer("count");
        auto name = data->text("name");
        if (name.empty()) name = AllianceTerritoryInfo::standardName(TerritoryType::Fortress, count);
        fortresses[count] = {data->text("uid"), name};
    }
}

}  // namespace

void AllianceInfo::updateAllianceInfo(const Dictionary* data) {
    if (!data) return;
    // Set by the first update only and kept through later ones; reset brings it back to 0, so the
    // next alliance starts with a new time.
    if (createTime == 0) createTime = unixTime();
    // Cleared before the merge because 0 stands for no rally point: a reply without "rallyPoint"
    // thus removes the mark, where other fields would keep their value.
    rallyPoint = 0;
    prompt = data->integer("prompt") >= 1;
    // The keys must be spelled as the server spells them, "learderName" and "learderUid" included;
    // a corrected key would no longer find its value.
    readPresent(data, {{"alliancename", name},
                       {"fightpower", fightpower},
                       {"giftexp1", giftexp1},
                       {"giftexp2", giftexp2},
                       {"giftexp3", giftexp3},
                       {"giftexp4", giftexp4},
                       {"giftexp5", giftexp5},
                       {"giftexp6", giftexp6},
                       {"uid", uid},
                       {"abbr", abbr},
                       {"language", language},
                       {"curMember", curMember},
                       {"maxMember", maxMember},
                       {"icon", icon},
                       {"applied", applied},
                       {"learderName", leaderName},
                       {"learderUid", leaderUid},
                       {"country", country},
                       {"recruit", recruit},
                       {"rallyPoint", rallyPoint},
                       {"leaderPoint", leaderPoint},
                       {"rank", rank},
                       {"giftlevel", giftLevel},
                       {"currentlevel", currentlevel},
                       {"nextlevel", nextlevel},
                       {"intro", intro},
                       {"point", point},
                       {"accPoint", accPoint},
                       {"donateAvailable", donateAvailable},
                       {"donateCDTime", gameClock(donateCDTime)},
                       {"jointime", gameClock(joinTime)},
                       {"alliancepoint", alliancepoint},
                       {"announce", announce},
                       {"territoryNum", territoryNum},
                       {"allianceLevel", allianceLevel},
                       {"abbrRename", abbrRename},
                       {"helpcount", helpcount},
                       {"reicon", reicon},
                       {"rankone", rankName1},
                       {"ranktwo", rankName2},
                       {"rankthree", rankName3},
                       {"rankfour", rankName4},
                       {"rankfive", rankName5},
                       {"militaryNum", militaryNum},
                       {"applyCount", applyCount},
                       {"serverId", serverId},
                       {"powerRestriction", powerRestriction},
                       {"castleRestriction", castleRestriction}});
    readFortresses(data->array("territory"), territory);
}

void AllianceInfo::reset() {
    *this = AllianceInfo();
    // These two differ from the defaults in the header, which are false and 0, so they have to be
    // set after the record has been replaced.
    applied = true;
    recruit = 1;
}

// With 50 as maxMember and a bonus of 5, the player's own alliance has room for 55 and another one
// for 50. The check for membership comes first, so that an empty id does not match the empty id of
// a player without an alliance.
int AllianceInfo::getSelfAllianceNum() const {
    bool isOwn = player().isInAlliance() && uid == ownAlliance().uid;
    return isOwn ? int(float(maxMember) + CCCommonUtils::getEffectValueByNum(Effect::AllianceMembers)) : maxMember;
}

// The chosen flag goes first, then the flag of the alliance's level, and last the standard one.
std::string AllianceInfo::getAllianceIcon() const { return flagPicture(icon.empty() ? flagOfLevel(allianceLevel) : icon); }
