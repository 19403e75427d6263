/*
 * Merges server replies into a player's profile and answers questions about it, such as total
 * power, win rate or picture names. updateInfo is the main way in: it reads the named values,
 * rebuilds the generals and the worn equipment, and notes the total power before and after.
 * Changes of gold and crystals go through setters that tell the rest of the game. The two effect
 * methods write to the shared game state, not to the player, so they are meant for the one who
 * plays; they depend on his score and level being up to date.
 */
#include "game/models/lord/PlayerInfo.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Rows.h"
#include "game/common/PlayerPictures.h"
#include "game/common/VipUtil.h"
#include "game/models/Fields.h"
#include "game/models/lord/Generals.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

/// The numbers of effects and their values that a text such as "100;5|101;2" grants.
auto effectsOf(const Dictionary& level) { return rowsIn<int, int>(level.text("effect"), "|;"); }

/// Keeps the rows of a group of the data table by their ids as numbers.
void keepRows(std::string_view group, std::map<int, CCSafeObject<Dictionary>>& rows) {
    // A row replaces an earlier one with the same id, while rows under other ids stay in the map.
    // Entries that are not dictionaries are skipped.
    for (auto& [id, entry] : *groupFor(group)) {
        if (auto* row = dynamic_cast<Dictionary*>(entry.get())) rows[row->integer("id")] = row;
    }
}

}  // namespace

void PlayerInfo::updateInfo(const Dictionary* data) {
    // Must come before the reading below, which overwrites the parts of the sum. Together with
    // totalPower, set at the end, it shows how far this reply moved the power.
    lastTotalPower = getTotalPower();
    readPresent(data, {{"serverName", serverName},
                       {"serverId", selfServerId},
                       {"sciencePower", sciencePower},
                       {"battleLose", battleLose},
                       {"armyDead", armyDead},
                       {"armyPower", armyPower},
                       {"fortPower", fortPower},
                       {"armyCure", armyCure},
                       {"battleWin", battleWin},
                       {"playerPower", playerPower},
                       {"armyKill", armyKill},
                       {"buildingPower", buildingPower},
                       {"equipPower", equipPower},
                       {"defenseWin", defenseWin},
                       {"heroPower", heroPower},
                       {"attackLose", attackLose},
                       {"detectNum", detectNum},
                       {"cityDes", cityDes},
                       {"attackWin", attackWin},
                       {"questpower", questpower},
                       {"name", name},
                       {"uid", uid},
                       {"score", score},
                       {"vipLevel", small(vipLevel)},
                       {"vipEndTime", vipEndTime},
                       {"power", power},
                       {"isApplied", isApplied},
                       {"rank", rank},
                       {"gmFlag", gmFlag},
                       {"pointId", pointId},
                       {"invited", invited},
                       {"playerName", name},
                       {"playerId", uid},
                       {"exp", exp},
                       {"maxExp", maxExp},
                       {"level", small(level)},
                       {"remainNum", remainNum},
                       {"mainCityLv", mainCityLv},
                       {"pic", pic},
                       {"regCountry", regCountry},
                       {"picVer", picVer},
                       {"lastUpdateTime", lastUpdateTime},
                       {"officer", officer},
                       {"guardian", guardian},
                       {"showEquip", showEquip},
                       {"loginDays", loginDays},
                       {"nextDayScore", nextDayScore},
                       {"banTime", banTime},
                       {"nextUpdateTime", nextUpdateTime},
                       {"banCount", banCount}});
    // Done after the reading, so that pic holds a usable picture name whether or not the reply
    // named one.
    pic = CCCommonUtils::picOrStandard(pic);
    // Without a "userGenerals" list the known generals stay. An empty list does remove them, and
    // that takes the clear() here, because parseGenerals ignores empty lists.
    if (auto* entries = data->as<Array>("userGenerals")) {
        generals.clear();
        parseGenerals(entries);
    }
    // Refilled from nothing on each call, so pieces from an earlier reply don't pile up.
    equip.clear();
    for (auto* worn : recordsOf(data->array("equip"))) equip.push_back(worn->integer("itemId"));
    totalPower = getTotalPower();
}

void PlayerInfo::parseGenerals(const Array* entries) {
    // Replaces the whole list instead of adding to it; null or an empty list changes nothing.
    if (entries && !entries->empty()) generals = generalsIn(entries);
}

void PlayerInfo::setGold(int64_t amount) {
    // The amount is stored before the news goes out, so listeners that ask for it get the new one.
    gold = amount;
    post(News::resourcesChanged);
}

void PlayerInfo::setCrystal(int64_t amount) {
    crystal = amount;
    post(News::resourcesChanged);
}

bool PlayerInfo::readGold(const Dictionary* data, std::string_view key) {
    int64_t amount = 0;
    // This first read only finds out whether the key is there. Without it the gold stays as it is
    // and no news is posted.
    if (!data->readIfPresent(key, amount)) return false;
    readAll(data, {{std::string(key).c_str(), amount}});  // within sane limits
    // Goes through the setter, so that a reply with gold also posts the news.
    setGold(amount);
    return true;
}

double PlayerInfo::getTotalPower() const {
    double total = buildingPower + sciencePower + armyPower + fortPower + questpower + playerPower + heroPower + equipPower;
    // Parts that add up to less than 0 count as no power at all.
    return std::max(total, 0.0);
}

int64_t PlayerInfo::getAttributeByKey(const std::string& key) const {
    // Pointers to members tie each profile name to its field, so a new number needs just one more
    // entry here. Counts and powers have separate maps because their fields differ in type.
    static const std::map<std::string_view, int64_t PlayerInfo::*> counts = {
        {"war_win", &PlayerInfo::battleWin},      {"war_lose", &PlayerInfo::battleLose},
        {"attack_win", &PlayerInfo::attackWin},   {"attack_lose", &PlayerInfo::attackLose},
        {"defense_win", &PlayerInfo::defenseWin}, {"scout_num", &PlayerInfo::detectNum},
        {"kill_troops", &PlayerInfo::armyKill},   {"loss_troops", &PlayerInfo::armyDead},
        {"heal_troops", &PlayerInfo::armyCure},
    };
    static const std::map<std::string_view, double PlayerInfo::*> powers = {
        {"power_lord", &PlayerInfo::playerPower},    {"power_troops", &PlayerInfo::armyPower},
        {"power_build", &PlayerInfo::buildingPower}, {"power_science", &PlayerInfo::sciencePower},
        {"power_trap", &PlayerInfo::fortPower},      {"power_equip", &PlayerInfo::equipPower},
        {"power_general", &PlayerInfo::heroPower},   {"power_quest", &PlayerInfo::questpower},
    };
    if (auto count = counts.find(key); count != counts.end()) return this->*count->second;
    // Powers are kept as double; the fraction is cut off, so 12.9 gives 12.
    if (auto part = powers.find(key); part != powers.end()) return int64_t(this->*part->second);
    // This sum leaves out heroPower and questpower, and has no lower limit of 0, so it can differ
    // from getTotalPower. With 100 from buildings and 20 from quests it gives 100, the other 120.
    if (key == "power_sum") return int64_t(playerPower + armyPower + buildingPower + sciencePower + fortPower + equipPower);
    // Whole percent, rounded down: 2 wins and 1 defeat give 200 / 3 = 66. Without battles it is 0,
    // which also avoids a division by zero.
    if (key == "win_rate") return battleWin + battleLose == 0 ? 0 : battleWin * 100 / (battleWin + battleLose);
    return -1;
}

std::string PlayerInfo::getPic() const { return CCCommonUtils::picOrStandard(pic) + ".png"; }
std::string PlayerInfo::getBodyPic() const { return CCCommonUtils::picOrStandard(pic) + "_middle.png"; }
std::string PlayerInfo::getCustomPicUrl() const { return CCCommonUtils::getCustomPicUrl(uid, picVer); }
bool PlayerInfo::isUseCustomPic() const { return CCCommonUtils::isUseCustomPic(picVer); }

bool PlayerInfo::isInSelfAllianceArea() const { return world().isOnAllianceGround(); }
int PlayerInfo::isInSelfAllianceAreaAndCreate() const { return state().territoryPositiveEffect != 0 ? 2 : 1; }

void PlayerInfo::updateVipEffect(bool withRows) {
    // Emptied first, so that effects of the former level that the new one lacks don't remain.
    state().vipEffect.clear();
    // Rows are numbered from level 1, so level 3 is at the offset plus 2. The level comes from the
    // VIP points in score, not from vipLevel, and the end of the VIP state is not looked at here.
    auto* level = rowFor(VipConstants::VIP_DATA_ID_OFFSET + VipUtil::getVipLevel(score) - 1);
    // One row holds all that a level grants, so values are set, not added up over levels.
    for (auto& [effect, value] : effectsOf(*level)) state().vipEffect[effect] = value;
    if (withRows) keepRows("vip", state().vipItems);
}

void PlayerInfo::updateLevelEffectMap(bool withRows) {
    // Has to come before the loop, which goes through these rows. Without them, no effect is
    // granted.
    if (withRows) keepRows("playSkill", state().lordLevelItems);
    state().lordLevelEffect.clear();
    for (auto& [id, row] : state().lordLevelItems) {
        if (row->integer("unLockLevel") > level) continue;
        // Every row up to the lord's level counts: if rows for levels 2 and 5 both grant "100;5",
        // a lord of level 6 gets 10 for effect 100, one of level 4 gets 5.
        for (auto& [effect, value] : effectsOf(*row)) state().lordLevelEffect[effect] += value;
    }
}
