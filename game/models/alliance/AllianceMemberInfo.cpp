/*
 * Fills the records of alliance members, of the troops in a team, and of the team battles
 * themselves. A battle is read in steps: its own fields, then the territory it is about, then its
 * type, which is derived from those fields, and last its troops. Parsing a troop resets its state
 * for the screen, so what depends on the whole team, such as who leads it, is set afterwards.
 * Several fields keep their last value when a reply omits them, while others are given a default
 * first.
 */
#include "game/models/alliance/AllianceMemberInfo.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/common/PlayerPictures.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/alliance/AllianceTerritoryInfo.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"

using namespace engine;

namespace {

/// What a territory building is called, by itself or after its kind; nothing where neither is known.
std::optional<std::string> nameOfTerritory(const Dictionary& building, std::string_view kind) {
    // A name in the data wins over the standard ones. The kind "tower" is named as a
    // TerritoryType::Fortress here, and its number is raised to at least 1, so a count of 0 gives
    // the name of the first.
    if (building.has("name")) return building.text("name");
    if (kind == "tower")
        return AllianceTerritoryInfo::standardName(TerritoryType::Fortress, std::max(building.integer("count"), 1));
    if (kind == "flag") return textFor(Text::allianceBanner);
    // No value, as opposed to an empty name, tells readTerritory to keep the name it has.
    return std::nullopt;
}

}  // namespace

void AllianceInfoMember::parseInfo(const Dictionary* data) {
    readAll(data, {{"uid", uid},
                   {"name", name},
                   {"rank", rank},
                   {"pic", head},
                   {"picVer", picVer},
                   {"kills", kills},
                   {"online", online},
                   {"offLineTime", offLineTime},
                   {"pointId", pointId},
                   {"mainCityLv", mainCityLv},
                   {"lang", lang},
                   {"abbr", abbr}});
    // The two fields hold the same whole number; a fraction is cut off.
    points = power = int64_t(data->number("power"));
    // The name of the picture as sent stays in head, while pic becomes the file of its middle
    // size.
    pic = CCCommonUtils::picOrStandard(head) + "_middle.png";
}

int64_t AllianceInfoMember::secondsOffline() const {
    // 0 also stands for a time that is not known, so it does not prove that the member is online.
    if (online || offLineTime <= 0) return 0;
    // offLineTime is in milliseconds. It is cut to seconds and moved to the game clock before the
    // two are compared; a moment slightly ahead of the present gives 0, not a negative time.
    return std::max<int64_t>(gameTime() - state().changeTime(int64_t(offLineTime / 1000)), 0);
}

void YuanJunInfo::parseInfo(const Dictionary* data) {
    readPresent(
        data,
        {{"uid", uid}, {"uuid", uuid}, {"name", name}, {"pic", pic}, {"power", power}, {"totalTroops", num}, {"state", state}});
    readAll(data, {{"allianceId", allianceId},
                   {"picVer", picVer},
                   {"arrivalTime", gameClock(arrivalTime)},
                   {"startTime", gameClock(startTime)},
                   {"soldiers", soldiers},
                   {"generals", generals}});
    // Monsters come with this fixed id in place of a player's, and any name sent with it is
    // replaced.
    if (uid == "MonsterUid") name = textFor(Text::unnamedMonster);
    pic = CCCommonUtils::picOrStandard(pic);
    // Both lists exist after parsing, so they can be walked without a check for null.
    if (!soldiers) soldiers = Array::create();
    if (!generals) generals = Array::create();
    // Each parse starts these afresh. A team must therefore mark its leader after this call, as
    // AllianceTeamInfo::parseInfo does.
    isLeader = open = false;
    canUse = true;
    index = 0;
}

// Builds new records on each call, so a pointer to a troop from an earlier reply is not updated by
// the next one.
AllianceTeamInfo::Troops AllianceTeamInfo::troopsIn(const Array* list) {
    Troops troops;
    for (auto* data : recordsOf(list)) troops.emplace_back(make<YuanJunInfo>())->parseInfo(data);
    return troops;
}

void AllianceTeamInfo::parseInfo(const Dictionary* data) {
    if (!data) return;
    // Set before the merge, so that a reply without these keys gives level 1 and no monsters
    // instead of the values of an earlier battle.
    targetCityLevel = 1;
    monsterCount = 0;
    readPresent(data, {{"attackUid", attackUid},
                       {"attackName", attackName},
                       {"attackAName", attackAName},
                       {"attackAAbbr", attackAAbb},
                       {"attackAIcon", attackAIcon},
                       {"attackPic", attackPic},
                       {"attackId", attackId},
                       {"targetUid", targetUid},
                       {"targetName", targetName},
                       {"targetAName", targetAName},
                       {"targetAAbbr", targetAAbbr},
                       {"targetAIcon", targetAIcon},
                       {"targetPic", targetPic},
                       {"targetId", targetId},
                       {"targetType", targetType},
                       {"targetCityLevel", targetCityLevel},
                       {"waitTime", gameClock(waitTime)},
                       {"createTime", gameClock(createTime)},
                       {"marchTime", gameClock(marchTime)},
                       {"currSoldiers", currSoldiers},
                       {"maxSoldiers", maxSoldiers},
                       {"type", type},
                       {"mySide", mySide},
                       {"monsterCount", monsterCount},
                       {"uuid", marchId},
                       {"mType", marchType}});
    readAll(data, {{"attackPicVer", attackPicVer},
                   {"targetPicVer", targetPicVer},
                   {"teamId", teamId},
                   {"monsterId", monsterId},
                   {"reinfoceCount", reinfoceCount},
                   {"reinforceMax", reinforceMax}});
    readTerritory(data);

    // Only an attack by monsters comes with a count of them.
    bool isRally = data->has("monsterCount") ? monsterCount >= 2 : !teamId.empty();
    // An attack by monsters is never an own one, whatever mySide says.
    bool isOwn = mySide == 1 && !data->has("monsterCount");
    // A monsterCount of 3 gives EnemyRally and 1 gives EnemyMarch. Without that key, a team id and
    // mySide 1 give OwnRally, and an empty team id with mySide 1 gives OwnMarch.
    if (isRally) battleType = isOwn ? OwnRally : EnemyRally;
    else battleType = isOwn ? OwnMarch : EnemyMarch;

    member = troopsIn(data->array("member"));
    for (auto& troop : member) {
        troop->isLeader = troop->uid == attackUid;
        // The room that is left in the team, the same for each member: with 60,000 of 100,000
        // soldiers it is 40,000.
        troop->teamSoldier = maxSoldiers - currSoldiers;
    }
    // Reinforcements get neither the leader's mark nor the room left; isLeader stays false from
    // their own parsing.
    reinforce = troopsIn(data->array("reinforce"));
}

void AllianceTeamInfo::readTerritory(const Dictionary* data) {
    territoryFlag = data->text("territoryFight");
    auto* building = data->as<Dictionary>("territory");
    // The presence of the key decides, not its value. Without it the battle is not about a
    // territory: the empty dictionary lets the code below run as usual and leaves stat at -1 and
    // level at 1.
    if (!data->has("territoryFight")) {
        territoryType = territoryName = "";
        building = Dictionary::create();
    } else {
        if (!building) return;  // it stays as it was last described
        // Read before the name, which depends on it. If "building" is missing, the kind from the
        // last reply is used.
        data->readIfPresent("building", territoryType);
        if (auto name = nameOfTerritory(*building, territoryType)) territoryName = *name;
    }
    // Defaults for what the building does not name; they must stand before the merge, or they
    // would overwrite what it brings.
    territoryStat = -1;
    territoryLevel = 1;
    readPresent(building, {{"stat", territoryStat}, {"level", territoryLevel}});
    readAll(building, {{"pic", territoryPic}, {"allianceAbbr", territoryAlAbbr}, {"updateTime", seconds(territoryCrashTime)}});
}

// Nothing in the game calls these.

std::string YuanJunInfo::getTeamPic() const { return CCCommonUtils::picOrStandard(pic) + "_team.png"; }

// An empty icon gives the standard flag. Unlike AllianceInfo::getAllianceIcon, the alliance's
// level plays no part here.
std::string AllianceTeamInfo::getAttAlliancePic() const { return AllianceInfo::flagPicture(attackAIcon); }

std::string AllianceTeamInfo::getTargetAlliancePic() const { return AllianceInfo::flagPicture(targetAIcon); }
