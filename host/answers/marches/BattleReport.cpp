/*
 * Turns a battle that has been fought into what is told of it: troop lists, sums, an entry in the
 * alliance's bulletin and a mail. The mail is built on the troop lists, to which the sums, leader
 * and alliance of both sides are added; the sums rest in turn on the lines for each type of unit.
 * The first band stands for its side, so both sides need at least one, and the report stops early
 * where nobody defended.
 */
#include "game/base/LocalController.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/texts/events/Events.h"
#include "host/answers/marches/Battle.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"

using namespace engine;

namespace {

/// What is told of the lord who leads a side. Of all wild things only the welfare towns send such reports.
Dictionary* describeLeader(PracticeServer& server, const Band& band, int point) {
    auto lord = lordOf(server, band.uid);
    if (!lord) return recordOf({{"uid", "WelfareUid"}, {"name", "welfareMonster"}, {"monster", true}, {"pointId", point}});
    auto* described = describeLord(server, *lord);
    auto* leader = copyOf(*described, {"uid", "name", "pic", "picVer", "level", "pointId"});
    if (!lord->allianceId.empty()) leader->set("alliance", described->text("abbr"));
    if (lord->kingdom != ownLord(server).kingdom) leader->remove("pointId");  // his home is on another map than the battle
    return leader;
}

/// Adds a side to the report. `prefix` is how its keys begin.
void addSide(PracticeServer& server, Dictionary& report, const std::string& prefix, const std::vector<Band>& side, int point) {
    auto& total = recordAt(report, prefix + "ArmyTotal");
    // Helpers count in the sums, while the leader alone lends the side his name and picture.
    for (auto& band : side) {
        auto* totals = band.totals();
        for (auto* key : {"num", "kill", "dead", "hurt"}) addTo(total, key, totals->integer64(key));
        addTo(report, prefix + "PowerLost", band.powerLost());
    }
    report.set(prefix + "User", describeLeader(server, side.front(), point));
    report.set(prefix + "Gen", Array::create());
    auto* alliance = allianceOf(server, lordOf(server, side.front().uid).value_or(Lord{}).allianceId);
    // A side of several bands shows its alliance here; a lord who fights by himself has his tag in
    // the leader's record.
    if (alliance && side.size() > 1)
        report.set(prefix + "Alliance",
                   recordOf({{"allianceName", alliance->text("alliancename")}, {"allianceIcon", alliance->text("icon")}}));
}

void addTroops(PracticeServer& server, Dictionary& lists, const std::string& prefix, const std::vector<Band>& side) {
    lists.set(prefix + "Report", side.front().linesOf(side.front().soldiers));
    // The leader already stands in "Report". "Helper" and "HelpReport" grow together, so that one
    // index means the same helper in both.
    for (size_t helper = 1; helper < side.size(); ++helper) {
        auto& band = side[helper];
        auto name = lordOf(server, band.uid).value_or(Lord{}).name;
        listAt(lists, prefix + "Helper").add(band.uid);
        listAt(lists, prefix + "HelpReport").add(recordOf({{"name", name}, {"armyInfo", band.linesOf(band.soldiers)}}));
    }
}

}  // namespace

// A band knows its kills only as a whole, so they are shared out by the number of units. Rounding
// happens on the running total, which loses none: 10 kills among three types of one soldier each
// give 3, then 6 - 3 = 3, then 10 - 6 = 4. Pass the band's own `soldiers` or `forts`, as the
// latter are recognised by their address and a copy would be counted from zero.
Array* Band::linesOf(const Army& units) const {
    auto* lines = Array::create();
    int64_t all = sizeOf(soldiers) + sizeOf(forts);
    // With 300 soldiers, 100 forts and 100 kills, the soldiers' lines add up to 75, and those of
    // the forts go on from there to share the other 25.
    int64_t counted = &units == &forts ? sizeOf(soldiers) : 0;  // the kills of both lists add up to all
    for (auto [id, count] : units) {
        int64_t lost = dead.contains(id) ? dead.at(id) : 0, killsBefore = kills * counted / all;
        counted += count;
        lines->add(recordOf({{"armId", std::to_string(id)},
                             {"num", count - fallen(id)},
                             {"dead", lost},
                             {"hurt", fallen(id) - lost},
                             {"kill", kills * counted / all - killsBefore}}));
    }
    return lines;
}

// Adds up the soldiers' lines, so that the sums agree with the list beside them. What the forts
// have killed is therefore not in "kill".
Dictionary* Band::totals() const {
    auto* totals = recordOf(
        {{"total", sizeOf(soldiers)}, {"powerLost", powerLost()}, {"num", 0}, {"kill", 0}, {"dead", 0}, {"hurt", 0}});
    for (auto& line : recordsIn(*linesOf(soldiers)))
        for (auto* key : {"num", "kill", "dead", "hurt"}) addTo(*totals, key, line->integer64(key));
    totals->set("survived", totals->integer64("num"));
    return totals;
}

Dictionary* Battle::troopLists() const {
    auto* lists = Dictionary::create();
    addTroops(m_attacker.server, *lists, "atk", m_attackers);
    addTroops(m_attacker.server, *lists, "def", m_defenders);
    return lists;
}

void Battle::addToBulletin(int kind, const std::string& monsterId) const {
    constexpr size_t mostEntries = 100;
    auto& server = m_attacker.server;
    auto* alliance = ownAlliance(server);
    if (!alliance) return;
    // Something wild has no lord, which leaves its name and alliance empty.
    auto sideOf = [&](const Band& leader) {
        auto lord = lordOf(server, leader.uid).value_or(Lord{});
        return recordOf(
            {{"name", lord.name}, {"aid", lord.allianceId}, {"asn", tagOf(server, lord.allianceId)}, {"monsterId", monsterId}});
    };
    // Equal strength counts as the defender's victory, since winning takes odds above 1.
    auto* fight = recordOf({{"time", ServerTime::now()},
                            {"win", +(isWon() ? AllianceFightInfo::Attacker : AllianceFightInfo::Defender)},
                            {"type", kind},
                            {"att", sideOf(m_attackers.front())},
                            {"def", sideOf(m_defenders.front())}});
    addNewest(listAt(*alliance, "fights"), fight, mostEntries);
}

void Battle::report() const {
    auto& server = m_attacker.server;
    // The player may be a helper, so the whole side is searched and not just its holder.
    bool hasDefended = std::ranges::count(m_defenders, server.uid(), &Band::uid) > 0;
    if (m_defenders.empty() || (!ownAttackers() && !hasDefended)) return;

    int point = m_tile->integer("i");
    auto* detail = troopLists();
    addSide(server, *detail, "atk", m_attackers, point);
    addSide(server, *detail, "def", m_defenders, point);
    listAt(*detail, hasDefended ? "dfWarEffect" : "atkWarEffect").add(warBonuses(server));
    auto *attacker = detail->dictionary("atkUser"), *defender = detail->dictionary("defUser");
    if (auto& holder = m_defenders.front(); !holder.forts.empty()) detail->set("defFortLost", holder.linesOf(holder.forts));
    auto* line = recordOf({{"battleType", int(m_tile->has("taid") ? ForTerritory : ForPlace)},
                           {"pointType", m_tile->text("t")},
                           {"pointId", point},
                           {"createTime", ServerTime::now()}});
    // The detail takes over these fields while the line has no "detail" yet. Done later, this
    // would put the record into itself.
    update(*detail, *line);
    update(*detail, *recordOf({{"warPoint", point},
                               {"winner", (isWon() ? attacker : defender)->text("uid")},
                               {"reportUid", server.newId("report")},
                               {"reward", listResources(m_plunder)}}));
    // A fight against something wild is not entered from here, where no monster's id is passed on.
    if (!defender->flag("monster")) addToBulletin(m_attackers.size() > 1 ? AllianceFightInfo::Rally : AllianceFightInfo::Attack);

    // The outcome is told from the player's side: an attack that is won means defeat if he has
    // defended (true == true) and victory if he has attacked (true against false).
    auto* contents = recordOf(
        {{"win", +(isWon() == hasDefended ? BattleOutcome::Defeat : BattleOutcome::Victory)},
         {"atkName", attacker->text("name")},
         {"defName", defender->flag("monster") ? textFor(Text::worldEventDragonHunt) : defender->text("name")}});
    update(*line, *recordOf({{"type", +MailType::Battle}, {"contents", contents}, {"detail", detail}}));
    sendMail(server, line);
}
