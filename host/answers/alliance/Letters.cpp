#include "host/answers/alliance/Letters.h"

#include "host/server/mail/Mailbox.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

/// What `describeAlliance` says, in the words of a mail.
Dictionary* factsAbout(PracticeServer& server, const Dictionary& alliance) {
    auto* description = describeAlliance(server, alliance);
    auto* facts = copyOf(*description, {"curMember", "maxMember", "fightpower", "learderName", "alliancename"});
    update(*facts, *recordOf({{"allianceId", description->text("uid")},
                              {"iconAlliance", description->text("icon")},
                              {"allianceLang", description->text("language")}}));
    return facts;
}

}  // namespace

void sendInvitation(PracticeServer& server, Dictionary& alliance, const Lord& inviter, const std::string& uid) {
    auto *mail = asSender(server, inviter), *detail = factsAbout(server, alliance);
    detail->set("deal", 0);
    update(*mail, *recordOf({{"type", +MailType::AllianceInvitation}, {"contents", alliance.text("intro")}, {"detail", detail}}));
    listAt(alliance, "invited").add(recordOf({{"uid", uid}, {"mailId", sendMailTo(server, uid, mail)}}));
}

void sendRejection(PracticeServer& server, const Dictionary& alliance, const Lord& lord, const Rejection& rejection) {
    if (lord.isMadeUp) return;
    auto officer = ownLord(server);
    auto *mail = asSender(server, officer), *detail = factsAbout(server, alliance);
    update(*detail, *recordOf({{"kickerName", officer.name}, {"kickerPic", officer.pic}, {"dialog", rejection.deed}}));
    update(*mail, *recordOf({{"type", rejection.type},
                             {"title", rejection.title},
                             {"alliance", alliance.text("abbr")},
                             {"contents", fmt::format("{}|{}", rejection.titleWithTag, alliance.text("abbr"))},
                             {"detail", detail}}));
    sendMailTo(server, lord.uid, mail);
}
