/*
 * Keeps what is said in channels and rooms, and hands it out again by number. A line passes from
 * speak to addLine, which signs it, numbers it and stores a copy, and then goes out as a push.
 * linesBetween and newsOf later pick the stored copies by "seqId". Channels, rooms and bans all
 * stand below world("chat").
 */
#include "host/answers/chat/Channels.h"

#include "game/base/text/Rows.h"
#include "game/models/mail/ChatInfo.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/User.h"

using namespace engine;

// Kingdom and alliances share one record of channels, keyed by the "serverId" or the alliance's
// "uid". Other types find no alliance here and so give null.
Dictionary* channelOf(PracticeServer& server, int type) {
    auto* alliance = type == ChatChannel::Alliance ? ownAlliance(server) : nullptr;
    if (type != ChatChannel::Country && !alliance) return nullptr;
    auto id = alliance ? alliance->text("uid") : userOf(server).text("serverId");
    auto& channel = recordAt(recordAt(server.world("chat"), "channels"), id);
    channel.set("id", id);
    return &channel;
}

Dictionary* roomOf(PracticeServer& server, const std::string& id) {
    // Membership is checked at each lookup, so a room is out of reach as soon as the player has
    // left it.
    auto* room = server.world("chat").dictionary("rooms")->as<Dictionary>(id);
    return room && room->dictionary("members")->has(server.uid()) ? room : nullptr;
}

void addLine(PracticeServer& server, Dictionary& channel, const Lord& sender, Dictionary& line) {
    constexpr size_t mostKept = 100;
    // Changes the caller's line itself, so that a push after this carries the signature and the
    // number too.
    update(line, *recordOf({{"senderUid", sender.uid},
                            {"senderName", sender.name},
                            {"senderPic", sender.pic},
                            {"senderPicVer", sender.picVer},
                            {"allianceId", sender.allianceId},
                            {"asn", tagOf(server, sender.allianceId)},
                            {"seqId", addTo(channel, "seqId", 1)}}));
    auto& lines = listAt(channel, "lines");
    lines.add(copyOf(line));
    // The 101st line pushes out the oldest while "seqId" counts on, so a line's place in the list
    // does not tell its number.
    if (lines.size() > mostKept) lines.removeAt(0);
}

void speak(PracticeServer& server, int type, const Lord& sender, Dictionary* line) {
    line->set("type", type);
    line->set("time", ServerTime::now());
    line->set("originalLang", sender.language);
    // The channel must exist: callers make sure of that before they speak for an alliance.
    addLine(server, *channelOf(server, type), sender, *line);
    server.push("push.chat", line);
}

Array* linesBetween(const Dictionary& channel, int64_t first, int64_t last) {
    auto* lines = Array::create();
    for (auto& line : recordsIn(*channel.array("lines")))
        if (auto seqId = line->integer64("seqId"); seqId >= first && seqId <= last) lines->add(copyOf(*line));
    return lines;
}

Dictionary* newsOf(const Dictionary& channel, int serviceChannel, const Dictionary& request) {
    constexpr int pageSize = 20;
    int64_t last = channel.integer64("seqId"), held = last - pageSize;
    for (auto& [id, seqId] : rowsIn<std::string, int64_t>(request.text("params"), ",|", rows::OrMore))
        if (id == channel.text("id")) held = std::clamp(seqId, held, last);
    return recordOf({{"type", serviceChannel},
                     {"id", channel.text("id")},
                     {"firstSeqId", channel.array("lines")->dictionary(0)->text("seqId")},
                     {"lastSeqId", channel.text("seqId")},
                     {"msg", linesBetween(channel, held + 1, last)}});
}

bool isBlocked(PracticeServer& server, const std::string& uid) {
    return findRecord(blockListOf(server), "other", uid) != nullptr;
}

Dictionary* banOf(PracticeServer& server, const std::string& uid) {
    auto* ban = server.world("chat").dictionary("bans")->as<Dictionary>(uid);
    // A ban that has run out stays stored but counts as none.
    return ban && ban->integer64("banTime") > ServerTime::now() ? ban : nullptr;
}
