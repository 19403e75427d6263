#include "game/models/mail/ChatInfo.h"
#include "host/answers/chat/Channels.h"

using namespace engine;

namespace {

constexpr int64_t timeToAnswer = 8 * ServerTime::second, silence = 2 * ServerTime::minute;

void planTalk(PracticeServer& server, int type, int64_t wait) {
    update(server.kept("chat"), *recordOf({{"nextChannel", type}, {"nextTalk", ServerTime::now() + wait}}));
}

/// Has one of the made-up lords who are on line say the next of the usual things.
void haveSomebodyTalk(PracticeServer& server, int type) {
    auto* channel = channelOf(server, type);
    auto* phrases = server.world("chat").dictionary("smallTalk")->array(type == ChatChannel::Country ? "kingdom" : "alliance");
    if (!channel || phrases->empty()) return;
    auto speakers = allLords(server);
    std::erase_if(speakers, [&](auto& lord) {
        return !lord.isMadeUp || lord.hoursAway > 0 || banOf(server, lord.uid) ||
               (type == ChatChannel::Alliance && lord.allianceId != channel->text("id"));
    });
    if (speakers.empty()) return;

    constexpr size_t stride = 37;  // from lord to lord, so that all alliances have their say
    auto turn = size_t(addTo(*channel, "turns", 1) - 1);
    speak(server, type, speakers[turn * stride % speakers.size()], recordOf({{"msg", phrases->text(turn % phrases->size())}}));
}

/// Has somebody talk when it is time, in kingdom and alliance by turns.
void talkWhenDue(PracticeServer& server) {
    auto& plan = server.kept("chat");
    if (!plan.has("nextTalk")) return planTalk(server, ChatChannel::Country, silence);
    if (plan.integer64("nextTalk") > ServerTime::now()) return;
    int type = plan.integer("nextChannel");
    planTalk(server, type == ChatChannel::Country ? ChatChannel::Alliance : ChatChannel::Country, silence);
    haveSomebodyTalk(server, type);
}

const Answers answers([](PracticeServer& server) { server.onTime(talkWhenDue); });

}  // namespace

void expectAnswer(PracticeServer& server, int type) { planTalk(server, type, timeToAnswer); }
