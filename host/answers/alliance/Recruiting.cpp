#include "game/base/LocalController.h"
#include "host/answers/alliance/Letters.h"
#include "host/answers/alliance/Roster.h"
#include "host/server/mail/Mailbox.h"

using namespace engine;

namespace Refusal {
constexpr auto HasAlliance = "alliance_lord_is_taken";
}  // namespace Refusal

namespace {

constexpr int64_t timeToAnswer = 20 * ServerTime::second;  // that made-up lords take for an invitation
constexpr int64_t timeBetweenApplicants = ServerTime::minute;
constexpr size_t mostApplicants = 3;
constexpr size_t onPage = 50;
constexpr std::array pleas = {"mail_application_daily", "mail_application_wolves", "mail_application_castle"};

void pushApplicantCount(PracticeServer& server, const char* push, const Dictionary& alliance) {
    server.push(push, recordOf({{"num", int(alliance.array("applicants")->size())}}));
}

void listApplicants(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto applications = recordsIn(*alliance.array("applicants"));
    answerPage(request, reply, applications.size(), onPage, [&](size_t index) {
        auto lord = lordOf(server, applications[index]->text("uid")).value_or(Lord());
        auto* entry = describeLord(server, lord);
        update(*entry,
               *recordOf({{"playerId", lord.uid}, {"playerName", lord.name}, {"message", applications[index]->text("message")}}));
        return entry;
    });
}

template <bool accepts>
void answerApplicant(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto lord = lordOf(server, request.text("playerId"));
    Ref<Dictionary> application = lord ? findRecord(*alliance.array("applicants"), "uid", lord->uid) : nullptr;
    if (!application) return reply.refuse(Refusal::NotFound);
    if (accepts && !hasRoom(server, alliance)) return reply.refuse(Refusal::AllianceFull);
    Mailbox(server).settle(application->text("mailId"));
    alliance.array("applicants")->remove(application);
    if (accepts) admit(server, alliance, *lord);
    else sendRejection(server, alliance, *lord, turnedDown);
    pushApplicantCount(server, "push.alliance.apply.handle", alliance);
}

/// Whether a lord has an invitation that he can answer: a player who has deleted its mail has none.
bool hasInvitation(PracticeServer& server, const Dictionary& alliance, const Lord& lord) {
    auto* invitation = findRecord(*alliance.array("invited"), "uid", lord.uid);
    auto* player = playerRecordOf(server, lord.uid);
    return invitation && (!player || Mailbox(server, *player).find(invitation->text("mailId")));
}

void invite(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto lord = lordOf(server, request.text("playerId"));
    if (!lord) return reply.refuse(Refusal::NotFound);
    if (!lord->allianceId.empty()) return reply.refuse(Refusal::HasAlliance);
    if (hasInvitation(server, alliance, *lord)) return reply.refuse(Refusal::AlreadyDone);
    removeRecords(*alliance.array("invited"), "uid", lord->uid);
    if (!lord->isMadeUp) return sendInvitation(server, alliance, ownLord(server), lord->uid);
    listAt(alliance, "invited").add(recordOf({{"uid", lord->uid}, {"answered", ServerTime::now() + timeToAnswer}}));
}

void cancelInvitation(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto uid = request.text("playerId");
    Ref<Dictionary> invitation = findRecord(*alliance.array("invited"), "uid", uid);
    if (!invitation) return reply.refuse(Refusal::NotFound);
    alliance.array("invited")->remove(invitation);
    if (auto* guest = playerRecordOf(server, uid)) Mailbox(server, *guest).settle(invitation->text("mailId"));
}

void followInvitations(PracticeServer& server, Dictionary& alliance) {
    auto* invited = alliance.as<Array>("invited");
    if (!invited) return;
    for (auto& invitation : recordsIn(*invited)) {
        if (!invitation->has("answered") || invitation->integer64("answered") > ServerTime::now()) continue;
        invited->remove(invitation);
        auto lord = lordOf(server, invitation->text("uid"));
        if (lord && lord->allianceId.empty() && hasRoom(server, alliance)) admit(server, alliance, *lord);
    }
}

/// The next of the made-up lords without an alliance whom this one would take.
std::optional<Lord> nextCandidate(PracticeServer& server, const Dictionary& alliance) {
    auto lords = allLords(server);
    std::erase_if(lords, [&](auto& lord) {
        return !lord.isMadeUp || !lord.allianceId.empty() || lord.castleLevel < alliance.integer("castleRestriction") ||
               lord.power < alliance.integer64("powerRestriction") || findRecord(*alliance.array("applicants"), "uid", lord.uid);
    });
    if (lords.empty()) return {};
    return lords[size_t(addTo(server.kept("recruiting"), "candidates", 1)) % lords.size()];
}

/// Has a lord apply, and write to the player about it.
void addApplicant(PracticeServer& server, Dictionary& alliance, const Lord& lord) {
    auto plea = textFor(pleas[size_t(integerOf(lord.uid)) % pleas.size()]);
    auto* detail = recordOf({{"deal", 0},
                             {"allianceId", alliance.text("uid")},
                             {"applicantId", lord.uid},
                             {"applicantName", lord.name},
                             {"applicantPic", lord.pic},
                             {"applicantPower", lord.power}});
    auto mailId = sendMail(server, recordOf({{"type", +MailType::AllianceApplication},
                                             {"title", textFor("mail_application_title")},
                                             {"fromUid", lord.uid},
                                             {"fromName", lord.name},
                                             {"pic", lord.pic},
                                             {"contents", plea},
                                             {"detail", detail}}));
    listAt(alliance, "applicants").add(recordOf({{"uid", lord.uid}, {"message", plea}, {"mailId", mailId}}));
    pushApplicantCount(server, "push.alliance.apply", alliance);
}

/// Has a lord come to an alliance in which the player has a say: he applies, or walks in where it is open.
void attractLords(PracticeServer& server, Dictionary& alliance) {
    if (ownRank(server) < AllianceRank::Officer) return;
    if (takePeriods(server.kept("recruiting"), "lastCame", timeBetweenApplicants) == 0) return;
    if (!hasRoom(server, alliance)) return;
    auto lord = nextCandidate(server, alliance);
    if (!lord) return;
    if (alliance.integer("recruit") == 1) admit(server, alliance, *lord);
    else if (alliance.array("applicants")->size() < mostApplicants) addApplicant(server, alliance, *lord);
}

const Answers answers([](PracticeServer& server) {
    onAlliance(server, "al.applylist", "recruitment", listApplicants);
    onAlliance(server, "al.apply.message.get", "recruitment", listApplicants);
    onAlliance(server, "al.acceptapply", "recruitment", answerApplicant<true>);
    onAlliance(server, "al.refuseapply", "recruitment", answerApplicant<false>);
    onAlliance(server, "al.invite", "invite", invite);
    onAlliance(server, "al.cancelinvite", "invite", cancelInvitation);
    server.onTime([](PracticeServer& server) {
        auto* alliance = ownAlliance(server);
        if (!alliance) return;
        followInvitations(server, *alliance);
        attractLords(server, *alliance);
    });
});

}  // namespace
