/*
 * Takes what the player says, in the kingdom, in the alliance or by horn, and passes it on to
 * speak. Both ways refuse empty texts and silenced players before they charge anything. They then
 * build the line from a fixed choice of the request's fields, and speak signs, keeps and pushes
 * it. A plain line also has a lord answer a little later.
 */
#include "game/items/ItemId.h"
#include "game/models/mail/ChatInfo.h"
#include "game/texts/mail/Chat.h"
#include "host/answers/chat/Channels.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Deeds.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace Refusal {
constexpr auto Silenced = Text::chatSilencedBy;     // with "banTime" and "banGmName"
constexpr auto HornBanned = Text::hornIsForbidden;  // with "noticeBanTime"
}  // namespace Refusal

namespace {

/// Makes a line a call for new members, for gold. Only officers may do that.
void recruit(PracticeServer& server, Dictionary& line, Reply& reply) {
    // Failure shows only in the reply, so the caller must look there before it speaks the line.
    auto* alliance = ledAlliance(server, reply);
    if (!alliance) return;
    ServerCity city(server);
    // Charged after the test for rank, so whoever may not recruit pays nothing.
    if (!city.takeGold(server.settings().dictionary("invite_cost")->integer("k1"))) return reply.refuse(Refusal::NoGold);
    reply.set("gold", city.gold());
    line.set("inviteAlliance", alliance->text("alliancename"));
}

/// Names a lord as both fighters: the sentence that readers see names one lord, the attacker or the defender.
void nameFighter(Dictionary& line, const std::string& name) {
    line.set("reportAtt", name);
    line.set("reportDef", name);
}

void say(PracticeServer& server, int type, const Dictionary& request, Reply& reply) {
    // Horns have to come through blowHorn, or they would cost nothing here.
    if (request.text("msg").empty() || request.integer("post") == ChatPost::Horn) return reply.refuse(Refusal::BadRequest);
    // speak relies on this check, as it uses the channel without a test.
    if (!channelOf(server, type)) return reply.refuse(Refusal::NoAlliance);
    if (auto* ban = banOf(server, server.uid())) {
        reply.refuse(Refusal::Silenced);
        // Follows the refusal, so that the reply carries the end of the ban and the moderator's
        // name along with it.
        return update(*reply.params, *ban);
    }

    // Fields such as "inviteAlliance" and "reportAtt" are left out on purpose of the list: a
    // request cannot set them, only the branches below can.
    auto* line = copyOf(request, {"msg", "post", "sendLocalTime", "dialog", "msgarr", "reportUid", "reportLang", "equipId"});
    int post = request.integer("post");
    if (post == ChatPost::Recruitment) {
        recruit(server, *line, reply);
        if (reply.isRefusal()) return;
    } else if (post == ChatPost::Battle) {
        nameFighter(*line, request.array("msgarr")->text(0));
    } else if (post == ChatPost::Plain) {
        tellDeed(server, {Deed::Chatted});
        // Moves the next small talk to this channel, 8 seconds from now, in place of whatever was
        // planned.
        expectAnswer(server, type);
    }
    speak(server, type, ownLord(server), line);
}

void blowHorn(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (request.text("msg").empty() || request.integer("itemId") != ItemId::Horn) return reply.refuse(Refusal::BadRequest);
    if (auto* ban = banOf(server, server.uid())) {
        reply.refuse(Refusal::HornBanned);
        return reply.set("noticeBanTime", ban->integer64("banTime"));
    }
    ServerCity city(server);
    // Paid either in gold or with a horn from the player's items. This is the last step that can
    // refuse, so nobody pays for a line that is not spoken.
    if (request.flag("usePoint")) {
        if (!city.takeGold(server.settings().dictionary("notice")->integer("k3"))) return reply.refuse(Refusal::NoGold);
        reply.set("gold", city.gold());
    } else if (!city.spendItem(ItemId::Horn)) {
        return reply.refuse(Refusal::NoItems);
    }
    auto* line = copyOf(request, {"msg", "itemId", "sendLocalTime"});
    // Set here and not copied from the request, so the line counts as a horn whatever "post" the
    // client sent.
    line->set("post", int(ChatPost::Horn));
    speak(server, ChatChannel::Country, ownLord(server), line);
}

const Answers answers([](PracticeServer& server) {
    server.on("chat.country", [&server](auto& request, Reply& reply) { say(server, ChatChannel::Country, request, reply); });
    server.on("al.msg", [&server](auto& request, Reply& reply) { say(server, ChatChannel::Alliance, request, reply); });
    server.on("chat.notice", blowHorn);
    server.on("translate", [](const Dictionary& request, Reply& reply) {
        reply.set("translationMsg", request.text("msg"));
        reply.set("originalLang", "en");
    });
});

}  // namespace
