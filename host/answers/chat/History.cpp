/*
 * Sends the player what was said earlier, either counted back from the newest line or by sequence
 * numbers. Both ways find the channel first and refuse if there is none for this player. The news
 * of the kingdom's and the alliance's channels is supplied through addChannels, which is
 * registered as a channel source.
 */
#include "game/mail/MailService.h"
#include "host/answers/chat/Channels.h"
#include "host/server/mail/Mailbox.h"

using namespace engine;

namespace {

/// Sends a page of lines. "start" and "end" count back from the newest line of those whom the player has not blocked.
void sendPage(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* channel = channelOf(server, request.integer("type"));
    if (!channel) return reply.refuse(Refusal::NoAlliance);
    auto lines = recordsIn(*channel->array("lines"));
    // Done before counting, so that blocked senders leave no gaps in a page. The stored lines stay
    // as they are.
    std::erase_if(lines, [&](auto& line) { return isBlocked(server, line->text("senderUid")); });

    auto& page = listAt(*reply.params, "msg");
    // Newest first, both ends included: of 30 lines, 0 to 19 sends the indexes 29 down to 10. A
    // negative start turns into a huge size_t and sends nothing.
    for (size_t back = size_t(request.integer("start")); back < lines.size() && int(back) <= request.integer("end"); ++back) {
        auto* line = copyOf(*lines[lines.size() - 1 - back]);
        // The ban goes onto the copy, so it shows the sender's state now, not when he spoke.
        if (auto* ban = banOf(server, line->text("senderUid"))) update(*line, *ban);
        page.add(line);
    }
}

void sendByNumbers(PracticeServer& server, const Dictionary& request, Reply& reply) {
    int type = request.integer("type");
    auto* channel = type == ServiceChannel::ChatRoom ? roomOf(server, request.text("id"))
                                                     : channelOf(server, ServiceChannel::chatTypeOf(type));
    if (!channel) return reply.refuse(Refusal::NotFound);
    reply.set("name", channel->text("name"));
    reply.set("msg", linesBetween(*channel, request.integer("start"), request.integer("end")));
}

void addChannels(PracticeServer& server, const Dictionary& request, Array& rooms) {
    for (int type : {ServiceChannel::Country, ServiceChannel::Alliance})
        if (auto* channel = channelOf(server, ServiceChannel::chatTypeOf(type))) rooms.add(newsOf(*channel, type, request));
}

const Answers answers([](PracticeServer& server) {
    server.on("chat.get", sendPage);
    server.on("chat.get.by.seq", sendByNumbers);
    addChannelSource(server, addChannels);
});

}  // namespace
