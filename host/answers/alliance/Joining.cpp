/*
 * Brings the player into an alliance by application, by joining an open one or by invitation.
 * allianceToEnter is the common gate for these requests, and admit is the step that makes him a
 * member. An application waits in the alliance's "applicants" while the time of its answer stands
 * in server.kept("joining"); nextVerdict reports that time, and decideOnPlayer then looks for an
 * alliance that takes him. courtPlayer runs on a clock of its own and has an invitation sent to a
 * player who stays alone.
 */
#include "game/texts/alliance/Alliance.h"
#include "host/answers/alliance/Letters.h"
#include "host/answers/alliance/Roster.h"
#include "host/server/mail/Mailbox.h"

using namespace engine;

namespace Refusal {
constexpr auto TooWeak = "alliance_too_weak";
constexpr auto InOtherKingdom = "alliance_in_other_kingdom";
constexpr auto NamedAllianceFull = Text::allianceIsFull;  // with its "name"
}  // namespace Refusal

namespace {

constexpr int64_t timeToAnswer = 20 * ServerTime::second;  // that made-up officers take for an application
constexpr int64_t timeToInvite = 30 * ServerTime::minute;
constexpr auto invitingAlliance = "al_lance";
constexpr size_t onPage = 10;

/// The alliance of an id, if the player could enter it; else it refuses and returns null.
Dictionary* allianceToEnter(PracticeServer& server, const std::string& allianceId, Reply& reply) {
    auto* alliance = allianceOf(server, allianceId);
    // At most one refusal is given, and the check for null has to stand before the two that read
    // the alliance.
    if (ownAlliance(server)) reply.refuse(Refusal::InAlliance);
    else if (!alliance) reply.refuse(Refusal::NotFound);
    else if (!isInOwnKingdom(server, *alliance)) reply.refuse(Refusal::InOtherKingdom);
    else if (!hasRoom(server, *alliance)) reply.refuse(Refusal::AllianceFull);
    return reply.isRefusal() ? nullptr : alliance;
}

Dictionary* applicationTo(PracticeServer& server, const Dictionary* alliance) {
    return alliance ? findRecord(*alliance->array("applicants"), "uid", server.uid()) : nullptr;
}

void apply(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto allianceId = request.text("allianceId");
    auto* alliance = allianceToEnter(server, allianceId, reply);
    // Swaps the plain refusal for one that names the alliance. The alliance exists here, since
    // AllianceFull is given only after the check for null.
    if (reply.params->text("errorCode") == Refusal::AllianceFull) {
        reply.refuse(Refusal::NamedAllianceFull);
        reply.set("name", allianceOf(server, allianceId)->text("alliancename"));
    }
    if (!alliance) return;

    auto player = ownLord(server);
    // The limits on castle and power hold for applications only; an alliance with "recruit" 1
    // takes in at once whoever has passed allianceToEnter.
    bool isOpen = alliance->integer("recruit") == 1;
    if (!isOpen &&
        (player.castleLevel < alliance->integer("castleRestriction") || player.power < alliance->integer64("powerRestriction")))
        return reply.refuse(Refusal::TooWeak);
    reply.set("join", isOpen);
    if (isOpen) {
        admit(server, *alliance, player);
        reply.set("alliance", welcomeOf(server));
    } else if (!applicationTo(server, alliance)) {
        listAt(*alliance, "applicants").add(recordOf({{"uid", player.uid}}));
        // One time serves all applications: a second one, to another alliance, moves the answer to
        // 20 seconds from then, while repeating the same one changes nothing.
        server.kept("joining").set("answered", ServerTime::now() + timeToAnswer);
    }
}

void enterAndTell(PracticeServer& server, Dictionary& alliance) {
    admit(server, alliance, ownLord(server));
    // Pushed rather than put into a reply, because decideOnPlayer gets here without a request.
    server.push("push.al.join", recordOf({{"alliance", welcomeOf(server)}}));
}

void join(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* alliance = allianceToEnter(server, request.text("allianceId"), reply);
    if (!alliance) return;
    if (alliance->integer("recruit") != 1) return reply.refuse(Refusal::NotAllowed);
    enterAndTell(server, *alliance);
}

void addMessage(PracticeServer& server, const Dictionary& request, Reply& reply) {
    // Works only after al.apply has listed the player there, since the text is stored in his
    // application.
    auto* application = applicationTo(server, allianceOf(server, request.text("allianceId")));
    if (!application) return reply.refuse(Refusal::NotFound);
    application->set("message", request.text("message"));
}

void cancelApplication(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* alliance = allianceOf(server, request.text("allianceId"));
    if (!alliance || !removeRecords(*alliance->array("applicants"), "uid", server.uid())) reply.refuse(Refusal::NotFound);
}

/// The alliances that have the player in one of their lists.
std::vector<Ref<Dictionary>> alliancesListing(PracticeServer& server, const char* list) {
    auto alliances = recordsIn(server.world("alliances"));
    std::erase_if(alliances, [&](auto& alliance) { return !findRecord(*alliance->array(list), "uid", server.uid()); });
    return alliances;
}

void answerWithAlliances(PracticeServer& server, const char* list, const Dictionary& request, Reply& reply) {
    auto alliances = alliancesListing(server, list);
    answerPage(request, reply, alliances.size(), onPage,
               [&](size_t index) { return describeAlliance(server, *alliances[index]); });
}

/// The alliance whose invitation a request's mail is; empty when that holds no more.
std::string inviterOf(PracticeServer& server, const Dictionary& request) {
    auto* mail = Mailbox(server).find(request.text("mailId"));
    bool isOpen = mail && mail->integer("type") == MailType::AllianceInvitation &&
                  mail->dictionary("detail")->integer("deal") == 0;
    return isOpen ? mail->dictionary("detail")->text("allianceId") : "";
}

void acceptInvitation(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* alliance = allianceToEnter(server, inviterOf(server, request), reply);
    if (!alliance) return;
    // Settled only once the alliance can be entered, so an invitation to a full one stays open for
    // a later try.
    Mailbox(server).settle(request.text("mailId"));
    admit(server, *alliance, ownLord(server));
    reply.set("allianceInfo", recordOf({{"alliance", welcomeOf(server)}}));
}

void refuseInvitation(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* alliance = allianceOf(server, inviterOf(server, request));
    if (!alliance) return reply.refuse(Refusal::NotFound);
    Mailbox(server).settle(request.text("mailId"));
    removeRecords(*alliance->array("invited"), "uid", server.uid());
}

int64_t nextVerdict(PracticeServer& server) {
    auto& joining = server.kept("joining");
    // A player who has found an alliance in another way has no verdict due, even if the time is
    // still kept.
    return joining.has("answered") && !ownAlliance(server) ? joining.integer64("answered") : ServerTime::never;
}

/// Has made-up officers take the player in, a while after he has applied.
void decideOnPlayer(PracticeServer& server) {
    // Removed before the search, so that the verdict falls once: if nobody takes him in, his
    // applications stay listed, but nextVerdict reports nothing more for them.
    server.kept("joining").remove("answered");
    for (auto& alliance : alliancesListing(server, "applicants")) {
        auto members = membersOf(server, alliance->text("uid"));
        // An alliance without a made-up member of officer rank or above does not answer here; the
        // application stays in its list.
        bool isAnswered = std::ranges::any_of(members,
                                              [](auto& lord) { return lord.isMadeUp && lord.rank >= AllianceRank::Officer; });
        // The first alliance that can take him wins; the return keeps him from being admitted to a
        // second.
        if (isAnswered && hasRoom(server, *alliance) && isInOwnKingdom(server, *alliance)) return enterAndTell(server, *alliance);
    }
}

/// Lets made-up officers invite the player once when he stays without an alliance.
void courtPlayer(PracticeServer& server) {
    auto& joining = server.kept("joining");
    // takePeriods stands last, so the half hour is asked for only while the player is alone and
    // was not invited yet.
    if (ownAlliance(server) || joining.flag("wasInvited") || takePeriods(joining, "alone", timeToInvite) == 0) return;
    // Set before the checks below, so there is one attempt only, even when the alliance is
    // missing, empty or in another kingdom.
    joining.set("wasInvited", true);
    auto* alliance = allianceOf(server, invitingAlliance);
    auto members = membersOf(server, invitingAlliance);
    if (!alliance || members.empty() || !isInOwnKingdom(server, *alliance)) return;
    sendInvitation(server, *alliance, members.front(), server.uid());
}

const Answers answers([](PracticeServer& server) {
    server.on("al.apply", apply);
    server.on("al.join", join);
    server.on("al.apply.message", addMessage);
    server.on("al.cancelapply", cancelApplication);
    server.on("al.acceptinvite", acceptInvitation);
    server.on("al.refuseinvite", refuseInvitation);
    server.on("al.userapplylist",
              [&server](const Dictionary& request, Reply& reply) { answerWithAlliances(server, "applicants", request, reply); });
    server.on("al.userinvitelist",
              [&server](const Dictionary& request, Reply& reply) { answerWithAlliances(server, "invited", request, reply); });
    server.onDue(nextVerdict, decideOnPlayer);
    server.onTime(courtPlayer);
});

}  // namespace
