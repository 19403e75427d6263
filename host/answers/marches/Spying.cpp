/*
 * Handles scouting in both directions: the player's scouts bring him a report on a tile, and
 * another lord's scouts leave him a warning. `accept` checks the target and takes the price when
 * the scouts are sent, while `arrive` mails the result and turns them back. The report is built in
 * one record to which the helpers add their own keys, and it shows the tile as it is on arrival,
 * not as it was when the scouts left.
 */
#include "game/base/LocalController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/ToolInfo.h"
#include "game/texts/mail/Mail.h"
#include "host/answers/marches/Battle.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/Sightings.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Goods.h"
#include "host/server/player/Paying.h"
#include "host/server/player/User.h"
#include "host/server/world/Scouts.h"
#include "host/server/world/Wars.h"

using namespace engine;
using enum WorldCityType;

namespace {

constexpr auto scoutsStopped = Text::scoutsWereStopped;

void accept(March& march, const Dictionary& tile, const Dictionary&, Reply& reply) {
    auto& server = march.server;
    // A tile that has neither a lord nor an alliance is worth scouting only if it is a war
    // building.
    if (!tile.has("oid") && !tile.has("taid") && !isWarBuilding(typeOf(tile))) return reply.refuse(Refusal::WrongTarget);
    if (!declareWar(march, tile, reply)) return;
    Realm realm(server);
    // Paying comes last, so scouts who are refused for their target or by `declareWar` cost no
    // wood.
    if (auto* refusal = pay(server, Resource::Wood, scoutingCost(realm.home(), realm.place(march.targetIndex()))))
        return reply.refuse(refusal);
    pushResources(server);
}

// A tile without a lord gets a bare record with "noDef", to which the abbreviation of an alliance
// is added if one owns the tile.
Dictionary* describeHolder(PracticeServer& server, const Dictionary& tile) {
    auto holder = lordOf(server, tile.text("oid"));
    auto* alliance = allianceOf(server, tile.text("taid"));
    auto* user = holder ? describeLord(server, *holder)
                        : recordOf({{"noDef", 1}, {"level", 1}, {"count", tile.integer("tcount")}});
    if (!holder && alliance) user->set("abbr", alliance->text("abbr"));
    user->set("pointId", tile.integer("i"));
    return user;
}

void addGuards(PracticeServer& server, const Dictionary& tile, Dictionary& seen) {
    auto guards = Battle::guardsOf(server, tile);
    // The first entry counts as the garrison and the others as helpers, so the order in which
    // `guardsOf` lists them matters. Without guards the garrison is an empty army, and the loop
    // below does not run.
    auto own = guards.empty() ? Army{} : guards.front().soldiers;
    seen.set("defence", recordOf({{"total", sizeOf(own)}, {"about", true}, {"arms", listArmy(own, "id", "num")}}));
    seen.set("rein_about_detail", Array::create());
    for (size_t helper = 1; helper < guards.size(); ++helper) {
        // Both lists grow in step: the helper at one index of "rein_detail" owns the soldiers at
        // the same index of "rein_about_detail".
        listAt(seen, "rein_detail").add(describeLord(server, guards[helper].march->owner()));
        listAt(seen, "rein_about_detail").add(listArmy(guards[helper].soldiers));
    }
}

/// Adds the city of a made-up lord: others are safe from scouts. Its wall is whole, and has no traps.
void addCity(PracticeServer& server, const Lord& lord, Dictionary& seen) {
    auto stock = unprotectedStockOf(server, lord);
    // A castle of level 12 gives 12000, which serves as both the present value and the maximum.
    int defence = 1000 * lord.castleLevel;
    seen.set("resource", recordOf({{"wood", stock[Resource::Wood]},
                                   {"iron", stock[Resource::Iron]},
                                   {"food", stock[Resource::Food]},
                                   {"cityDefValue", defence},
                                   {"cityDefMax", defence}}));
    seen.set("fort", recordOf({{"total", 0}, {"forts", Array::create()}}));
    addLearning(lord, seen);
}

Dictionary* reportOn(PracticeServer& server, const Dictionary& tile) {
    auto* mail = recordOf({{"type", +MailType::ScoutReport}, {"pointType", tile.text("t")}, {"pointId", tile.integer("i")}});
    // The mail holds this very record, so what is added to it further down still becomes part of
    // the report.
    auto* seen = copyOf(*mail, {"pointType", "pointId"});
    mail->set("detail", seen);
    seen->set("user", describeHolder(server, tile));
    // Under protection the report ends with the holder: neither guards nor stock are told.
    if (isProtected(server, tile)) {
        mail->set("contents", scoutsStopped);
        return mail;
    }
    addGuards(server, tile, *seen);
    if (auto lord = lordOf(server, tile.text("oid")); lord && typeOf(tile) == PlayerCity) addCity(server, *lord, *seen);
    return mail;
}

Dictionary* warningOf(const Lord& spy, const Dictionary& tile) {
    return recordOf(
        {{"type", +MailType::Scout}, {"title", tile.text("t")}, {"contents", spy.name}, {"fromUid", spy.uid}, {"pic", spy.pic}});
}

/// Whether fog lies over the player's city, and this is it. The scouts may have come while he was away.
bool isInFog(const March& march, const Dictionary& tile) {
    if (tile.text("oid") != march.server.uid() || typeOf(tile) != PlayerCity) return false;
    auto& ends = statusEndsOf(march.server);
    // The keys are the ids of statuses, and their kind stands in the data table. One fog that has
    // not yet run out is enough.
    return std::ranges::any_of(ends.keys(), [&](auto& status) {
        return rowFor(status)->integer("type2") == StatusKind::Fog && ends.integer64(status) > ServerTime::now();
    });
}

void arrive(March& march, Dictionary& tile) {
    auto& server = march.server;
    // Fog has to be looked for before any mail is written, since scouts who are lost in it leave
    // no warning either.
    if (isInFog(march, tile)) return march.turnBack(March::changed);
    auto* mail = march.isOwn() ? reportOn(server, tile) : warningOf(march.owner(), tile);
    mail->set("createTime", ServerTime::now());
    sendMail(server, mail);
    if (march.isOwn()) {
        addTo(figuresOf(server), "detectNum", 1);
        tellDeed(server, {Deed::Scouted});
    }
    march.turnBack(March::changed);
}

const Answers answers([](PracticeServer& server) {
    defineErrand(server, MethodScout, {.accept = accept, .arrive = arrive, .hasSoldiers = false});
});

}  // namespace
