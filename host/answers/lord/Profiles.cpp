/*
 * Answers requests to look at lords: one full profile, short descriptions of several, or the
 * player's own figures. A lord who has a player record is shown from it; for any other, the
 * details are worked out from the few numbers in his `Lord`, so the same lord gives the same
 * profile until those change. `sendProfile` chooses between the two `detailsOf` and then lays the
 * description, titles and alliance, which both kinds share, over the result.
 */
#include "game/base/LocalController.h"
#include "game/lord/LordLevels.h"
#include "game/models/quests/AchievementInfo.h"
#include "host/answers/quests/Achievements.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Offices.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

/// What the profile of somebody who plays shows besides `describeLord`.
Dictionary* detailsOf(PracticeServer& server, const Dictionary& player) {
    // Has to be a copy, since the updates below would otherwise write into the player's own
    // record.
    auto* figures = copyOf(*player.dictionary("playerInfo"));
    update(*figures, *honoursOf(server, player.dictionary("user")->text("uid")));
    update(*figures, *copyOf(*player.dictionary("user"), {"exp", "maxExp", "gmFlag", "regCountry"}));
    update(*figures, *copyOf(*player.dictionary("lord"), {"medal"}));
    update(*figures, *copyOf(player, {"userGenerals"}));
    // With the switch off, the worn pieces aren't put into the answer at all, so hiding them isn't
    // left to the game.
    bool showsEquipment = player.dictionary("mixedInfo")->flag("showEquip");
    figures->set("showEquip", int(showsEquipment));
    for (auto& piece : recordsIn(*player.array("equip")))
        if (showsEquipment && piece->flag("on")) listAt(*figures, "equip").add(copyOf(*piece, {"itemId"}));
    return figures;
}

/// The highest that a made-up lord may wear at each place, in a colour that grows with him.
Array* equipmentOf(const Lord& lord) {
    std::map<int, const Dictionary*> bySite;
    for (auto& id : groupFor("equipment")->keys()) {
        auto* kind = rowFor(id);
        int site = kind->integer("site"), level = kind->integer("level");
        // The colour has to match exactly and depends on the place too: at level 30, place 5 asks
        // for 35 / 12 = 2 and place 6 for 36 / 12 = 3. So a lord's places change colour at
        // different levels.
        if (level > lord.level || kind->integer("color") != (lord.level + site) / 12 || kind->text("show") == "no") continue;
        // Looking up a new place adds a null entry, but the assignment fills it at once, so the
        // loop below meets no null. Of two pieces with equal level the first stays.
        if (!bySite[site] || level > bySite[site]->integer("level")) bySite[site] = kind;
    }
    auto* worn = Array::create();
    for (auto [site, kind] : bySite) worn->add(recordOf({{"itemId", kind->integer("id")}}));
    return worn;
}

/// A made-up lord earns his medals one after the other as his castle grows, and wears the first.
Array* medalsOf(const Lord& lord) {
    constexpr int highestLevel = 5;
    auto* medals = Array::create();
    // Each further medal is one level lower. Castle level 14 starts at 14 / 4 = 3, so the medals
    // get 3, 2 and so on, until the level falls below `earningLevel` or the medals run out. From
    // castle level 20 the start stays at 5.
    for (int level = std::min(lord.castleLevel / 4, highestLevel); auto& id : groupFor("medal")->keys()) {
        if (level < MedalInfo::earningLevel) break;
        medals->add(recordOf({{"id", id}, {"level", level--}}));
    }
    return medals;
}

/// What the profile of a made-up lord shows besides. It follows from his power, his kills and his losses.
Dictionary* detailsOf(const Lord& lord) {
    constexpr int soldiersInBattle = 150;
    // The power is split into tenths, and the army takes what is left, so that the parts add up in
    // spite of rounding: 1009 gives 100, 200, 300 and 409.
    int64_t won = lord.kills / soldiersInBattle, lost = lord.losses / soldiersInBattle, tenth = lord.power / 10;
    auto* general = recordOf({{"uuid", "general_" + lord.uid}, {"generalId", "240010"}, {"level", lord.level}});
    int64_t toNextLevel = LordLevels::rowOf(lord.level).integer64("exp");
    auto* medals = medalsOf(lord);
    // The last two digits of the power serve as the percentage of experience: a power of 1042
    // shows 42% of what the level needs. That stays below "maxExp" whenever the level needs any.
    return recordOf({{"exp", toNextLevel * (lord.power % 100) / 100},
                     {"maxExp", toNextLevel},
                     {"showEquip", 1},
                     {"equip", equipmentOf(lord)},
                     {"playerPower", tenth},
                     {"sciencePower", 2 * tenth},
                     {"buildingPower", 3 * tenth},
                     {"armyPower", lord.power - 6 * tenth},
                     {"battleWin", won},
                     {"attackWin", won - won / 4},
                     {"defenseWin", won / 4},
                     {"battleLose", lost},
                     {"attackLose", lost / 2},
                     {"detectNum", won / 2},
                     {"armyKill", lord.kills},
                     {"armyDead", lord.losses},
                     {"armyCure", lord.losses / 2},
                     {"regCountry", lord.country},
                     {"achieveNum", lord.castleLevel / 40.0},
                     {"medalList", medals},
                     {"medal", medals->dictionary(0)->text("id")},
                     {"userGenerals", listOf({general})}});
}

void sendProfile(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto lord = lordOf(server, request.text("uid"));
    if (!lord) return reply.refuse(Refusal::NotFound);
    // The details come first because they replace the reply's parameters as a whole; what is added
    // after them would be lost if the order were turned round.
    auto* player = playerRecordOf(server, lord->uid);
    reply.params = player ? detailsOf(server, *player) : detailsOf(*lord);
    update(*reply.params, *describeLord(server, *lord));
    update(*reply.params, *titlesOf(server, lord->uid));
    if (auto* alliance = allianceOf(server, lord->allianceId))
        reply.set("alliance", recordOf({{"alliance", describeAlliance(server, *alliance)}}));
}

// Uids that belong to no lord are left out, so the answer can be shorter than the request and its
// places needn't match.
void sendSeveral(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* uids = request.array("uids");
    auto& players = listAt(*reply.params, "uids");
    for (size_t i = 0; i < uids->size(); ++i)
        if (auto lord = lordOf(server, uids->text(i))) players.add(describeLord(server, *lord));
}

// Sends a copy, so that the reply doesn't share the server's own figures.
void sendPowers(PracticeServer& server, const Dictionary&, Reply& reply) { reply.params = copyOf(figuresOf(server)); }

const Answers answers([](PracticeServer& server) {
    server.on("get.user.info", sendProfile);
    server.on("get.user.info.multi", sendSeveral);
    server.on("get.power.info", sendPowers);
});

}  // namespace
