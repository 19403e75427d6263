/*
 * Runs the court of the home kingdom: who holds which office, what the king orders, and what
 * offices and orders do for cities. Orders reach `decree`, which lets only the king through and
 * hands each on by its type; what he changes is written to the kingdom's record and pushed with
 * the news by `proclaim`. One-time changes must first pass `takeChance`, which notes them in the
 * reign. The favoured resource works in two steps: the order only stores it, and `followFavour`,
 * run by the server's clock, turns it into a status.
 */
#include "engine/base/Unicode.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/common/Bonuses.h"
#include "game/kingdom/KingdomCommands.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/world/OfficeInfo.h"
#include "host/server/people/Lords.h"
#include "host/server/people/Offices.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Settlements.h"

using namespace engine;

// What a king may do only once, or once a day, stands in the kingdom's "reign", which `appoint` ends with him.

namespace {

Dictionary& kingdom(PracticeServer& server) { return server.world("kingdom"); }
Dictionary& reign(PracticeServer& server) { return recordAt(kingdom(server), "reign"); }
// Counts bytes, not letters: in UTF-8 a single three-byte character is long enough, and 16 of them
// are the most that fit.
bool isFitName(const std::string& name) { return name.size() >= 3 && name.size() <= 48; }

Dictionary* describeHolder(PracticeServer& server, const Lord& lord) {
    return copyOf(*describeLord(server, lord), {"uid", "name", "pic", "picVer", "abbr", "alliancename"});
}

// Without a "serverId" the player's native kingdom is meant. Officers are listed for the home
// kingdom alone; any other gets its name and an empty list.
void listOfficers(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* list = Array::create();
    int asked = request.has("serverId") ? request.integer("serverId") : nativeKingdomOf(*server.player());
    if (asked == homeKingdom) {
        // This replaces the whole answer, so "officers" may be set only after it.
        reply.params = copyOf(kingdom(server), {"kingdomName", "banner", "resIndex", "thronePic"});
        for (auto& row : recordsIn(*groupFor("office"))) {
            int office = row->integer("id");
            auto holder = lordOf(server, holderOf(server, office));
            // A vacant office has no entry at all, rather than an empty one.
            if (!holder) continue;
            auto* entry = describeHolder(server, *holder);
            entry->set("positionId", office);
            // The king's entry also carries what he has used up in this reign, and the time from
            // which he may favour another resource.
            if (office == OfficeInfo::king)
                update(*entry, *copyOf(reign(server), {"chNameFlag", "chBannerFlag", "chThronePicFlag", "time"}));
            list->add(entry);
        }
    } else {
        reply.set("kingdomName", nameOfKingdom(server, asked));
    }
    reply.set("officers", list);
}

// Gives an office or takes it back. The king's own office can't be handled this way, nor can the
// king, who is the player here, be named for another.
void changeOffice(PracticeServer& server, const Dictionary& request, Reply& reply, bool appoints) {
    int office = request.integer("posId");
    auto lord = lordOf(server, request.text("uid"));
    if (office == OfficeInfo::king || !groupFor("office")->has(office) || request.text("uid") == server.uid())
        return reply.refuse(Refusal::BadRequest);
    // To lose an office, the lord must be the one who holds it now. For an appointment it isn't
    // asked whether somebody has the office already.
    if (!lord || (!appoints && holderOf(server, office) != lord->uid)) return reply.refuse(Refusal::NotFound);
    appoint(server, office, appoints ? lord->uid : "");
    // Replaces the answer with the lord's description, so "posId" has to follow.
    reply.params = describeHolder(server, *lord);
    reply.set("posId", office);
}

/// Changes something of the kingdom, and tells everybody.
void proclaim(PracticeServer& server, const char* key, Object* value, const char* push, Dictionary* news) {
    kingdom(server).set(key, value);
    // The player's name serves as the king's, because `decree` has turned away everybody else.
    news->set("kingName", ownLord(server).name);
    news->set("serverId", homeKingdom);
    server.push(push, news);
}

/// Uses up the king's one chance to change something. False, with a refusal, when he has had it or what he wants doesn't fit.
bool takeChance(PracticeServer& server, const char* flag, bool isFit, Reply& reply) {
    // Fitness comes first, so that a value which doesn't fit leaves the chance unused. A fit one
    // uses it up here, before the caller proclaims anything.
    if (!isFit) reply.refuse(Refusal::BadRequest);
    else if (reign(server).flag(flag)) reply.refuse(Refusal::AlreadyDone);
    else reign(server).set(flag, true);
    return !reply.isRefusal();
}

// The range check relies on the resources from wood to food having consecutive numbers.
void favourResource(PracticeServer& server, int resource, Reply& reply) {
    if (resource < Resource::Wood || resource > Resource::Food) return reply.refuse(Refusal::BadRequest);
    if (reign(server).integer64("time") > ServerTime::now()) return reply.refuse(Refusal::NotYet);
    // "time" is when the next choice is allowed, not when the last was made: after a choice at
    // noon, the next is refused until noon of the following day.
    reign(server).set("time", ServerTime::now() + ServerTime::day);
    proclaim(server, "resIndex", boxed(resource), "push.kingdom.res", recordOf({{"resType", resource}}));
}

void decree(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (officeOf(server, server.uid()) != OfficeInfo::king) return reply.refuse(Refusal::NotAllowed);
    // The name loses its outer blanks before it is measured, so they neither help a short name nor
    // end up in the kingdom's record.
    auto banner = request.text("banner"), name = trimmed(request.text("name")), palace = request.text("palace");
    switch (request.integer("type")) {
        case KingdomExecCommand::Appoint: return changeOffice(server, request, reply, true);
        case KingdomExecCommand::Remove: return changeOffice(server, request, reply, false);
        case KingdomExecCommand::ResourceFocus: return favourResource(server, request.integer("resType"), reply);
        case KingdomExecCommand::Banner:
            if (takeChance(server, "chBannerFlag", !banner.empty(), reply))
                proclaim(server, "banner", boxed(banner), "push.kingdom.banner", recordOf({{"banner", banner}}));
            return;
        case KingdomExecCommand::Rename:
            if (takeChance(server, "chNameFlag", isFitName(name), reply))
                proclaim(server, "kingdomName", boxed(name), "push.kingdom.name", recordOf({{"name", name}}));
            return;
        case KingdomExecCommand::Palace:
            // Only a palace from the game's own list is taken. The push doesn't name it: the news
            // holds no more than what `proclaim` adds.
            if (takeChance(server, "chThronePicFlag", std::ranges::count(KingdomExecCommand::palaces, palace) > 0, reply))
                proclaim(server, "thronePic", boxed(palace), "push.kingdom.throne.pic", Dictionary::create());
            return;
        default: return reply.refuse(Refusal::BadRequest);
    }
}

// An office's "para1" lists effects and "para2" their values, matched by position: with "7;9" and
// "5;10", effect 9 gets 10. The first match counts, and an effect that isn't listed gets 0.
double bonusOfOffice(PracticeServer& server, int effect) {
    auto* office = rowFor(officeOf(server, server.uid()));
    for (auto [bonus, value] : pairsIn<int, double>(office->text("para1"), office->text("para2"), ";"))
        if (bonus == effect) return value;
    return 0;
}

/// Raises what all cities yield of the resource that the king favours: each lord has that as a status, which doesn't end.
void followFavour(PracticeServer& server) {
    if (!kingdom(server).has("resIndex")) return;
    constexpr int favour = 502000, percent = 10;
    // Relies on the output effects following wood's in the order of the resource numbers, as
    // "resIndex" is simply added.
    int effect = Effect::WoodOutput + kingdom(server).integer("resIndex");
    auto& bonuses = statusBonusesOf(server);
    auto* former = findRecord(bonuses, "stateId", favour);
    // This runs again and again, so it stops here while the status already fits. After a new
    // choice, the old bonus is removed before the new one is added, and the two never add up.
    if (former && former->integer("effNum") == effect) return;
    bonuses.remove(former);
    bonuses.add(recordOf({{"stateId", favour}, {"effNum", effect}, {"effVal", percent}}));
    // A bonus counts only while its status has an end still to come, so this one needs an end too:
    // 5000 weeks are about 95 years.
    statusEndsOf(server).set(favour, ServerTime::now() + 5000 * ServerTime::week);
}

const Answers answers([](PracticeServer& server) {
    server.on("kingdom.officers", listOfficers);
    server.on("kingdom.king.exec", decree);
    server.on("kingdom.banner",
              [&server](const Dictionary&, Reply& reply) { reply.set("banner", kingdom(server).text("banner")); });
    // Lets the game try a name without using up the king's chance. The name is trimmed and
    // measured as in `decree`, and the present name counts as a failure.
    server.on("kingdom.check.name", [&server](const Dictionary& request, Reply& reply) {
        auto name = trimmed(request.text("name"));
        reply.set("success", isFitName(name) && name != kingdom(server).text("kingdomName"));
    });
    server.onLogIn(
        [](PracticeServer& server, Dictionary& data) { update(recordAt(data, "user"), *titlesOf(server, server.uid())); });
    addBonusSource(server, bonusOfOffice);
    // A new favour therefore takes effect at the next run of this, not within the king's order
    // itself.
    server.onTime(followFavour);
});

}  // namespace
