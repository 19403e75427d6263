/*
 * Lets the king send presents to other lords, and shows which packs there are and who has had one.
 * Everything rests on one list in the kingdom's reign: `give` adds a record of pack, receiver and
 * time, and the other answers read it. How often a pack was given is counted from that list each
 * time, so there is no separate counter to keep in step.
 */
#include "game/base/LocalController.h"
#include "game/models/world/OfficeInfo.h"
#include "game/texts/lord/Kingdom.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/mail/MailedRewards.h"
#include "host/server/people/Lords.h"
#include "host/server/people/Offices.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace Refusal {
constexpr auto HasHadPresent = Text::lordHasKingsPresent;
}  // namespace Refusal

namespace {

/// What this king has given, the newest first.
Array& given(PracticeServer& server) { return listAt(recordAt(server.world("kingdom"), "reign"), "presents"); }

// Packs are looked up in the server's answer to the command that lists them, so both go by the
// same data. Null for an unknown id.
Dictionary* packOf(PracticeServer& server, int presentId) {
    return findRecord(*server.answerTo("Get.King.Present.Info")->array("List"), "presentId", presentId);
}

int timesGiven(PracticeServer& server, int presentId) {
    return int(std::ranges::count_if(recordsIn(given(server)),
                                     [=](auto& present) { return present->integer("presentId") == presentId; }));
}

// Works on an answer that already holds the packs under "List", and only adds to each how often it
// was given.
void listPacks(PracticeServer& server, const Dictionary&, Reply& reply) {
    for (auto& pack : recordsIn(*reply.params->array("List")))
        pack->set("usedCount", timesGiven(server, pack->integer("presentId")));
}

void listGiven(PracticeServer& server, const Dictionary&, Reply& reply) {
    // An office without a holder, or a receiver who is no longer found, is described as a blank
    // lord, so the list can still be sent.
    auto describe = [&](const std::string& uid) { return describeLord(server, lordOf(server, uid).value_or(Lord())); };
    auto* king = describe(holderOf(server, OfficeInfo::king));
    reply.set("kingName", king->text("name"));
    reply.set("kingAbbr", king->text("abbr"));
    auto& list = listAt(*reply.params, "list");
    for (auto& present : recordsIn(given(server))) {
        auto *receiver = describe(present->text("uid")), *pack = packOf(server, present->integer("presentId"));
        // A present whose pack is no longer listed is left out, since its text comes from the
        // pack.
        if (!pack) continue;
        list.add(recordOf({{"toUserName", receiver->text("name")},
                           {"abbr", receiver->text("abbr")},
                           {"pDialogId", pack->text("pDialogId")},
                           {"sendTime", present->integer64("time") / ServerTime::second}}));
    }
}

void give(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (officeOf(server, server.uid()) != OfficeInfo::king) return reply.refuse(Refusal::NotAllowed);
    int presentId = request.integer("presentId");
    auto uid = request.text("toUserId");
    auto* pack = packOf(server, presentId);
    if (!pack || !lordOf(server, uid)) return reply.refuse(Refusal::NotFound);
    if (uid == server.uid()) return reply.refuse(Refusal::NotAllowed);
    // One present for each lord in a reign, whichever pack it was.
    if (findRecord(given(server), "uid", uid)) return reply.refuse(Refusal::HasHadPresent);
    // With a "total" of 3, the fourth present of this pack is refused, whoever is to get it.
    if (timesGiven(server, presentId) >= pack->integer("total")) return reply.refuse(Refusal::LimitReached);
    // Put in front, because `listGiven` sends the records in the order in which they stand.
    given(server).insert(0, recordOf({{"presentId", presentId}, {"uid", uid}, {"time", ServerTime::now()}}));
    // The receiver gets the reward as an attachment to a mail, headed with the pack's own text.
    // The king it names is the player, as checked above.
    sendMailTo(server, uid,
               noticeOf(textFor(pack->text("pDialogId")), textFor("present_from_king", ownLord(server).name),
                        attachmentOf(*pack->array("reward"))));
}

const Answers answers([](PracticeServer& server) {
    server.on("Get.King.Present.Info", listPacks);
    server.on("Get.King.Present.Record", listGiven);
    server.on("Send.King.Present", give);
});

}  // namespace
