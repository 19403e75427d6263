/*
 * Lists the screens of conversations and grouped reports, with a prepare function for those that
 * need mails first. The prepare functions write as the player or send JSON through the server, so
 * the mails take the same way into the game as in play. The steps then look their conversation or
 * group up in the store and open it, which requires that the prepared mails have arrived.
 */
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/rooms/RoomMessage.h"
#include "game/mail/MailOpening.h"
#include "game/mail/MailRequests.h"
#include "game/mail/reports/MailMonsterListView.h"
#include "game/mail/reports/MailResourcePopUpView.h"
#include "game/mail/reports/ResourceHelpListView.h"
#include "game/mail/store/MailStore.h"
#include "host/answers/chat/Channels.h"
#include "tests/game/app/Lords.h"
#include "tests/game/mail/Threads.h"
#include "tests/game/screens/Screens.h"

namespace {

constexpr float hintSeconds = 10;  // until the news of two reports no longer covers them

void converse(PlayedGame& game) {
    MailRequests::sendMail(
        {.toName = "Osmund", .contents = "Five hundred are on their way. Wait for them before you march!", .showTip = false});
    // Gives the player's letter time to go out, so that the answer stands after it.
    PlayedGame::pass(0.2f);
    sendJson(
        game.server,
        R"({"type": 1, "fromUid": "100000102", "fromName": "Osmund", "contents": "Danke!", "translationMsg": "Thank you!", "originalLang": "de"})");
}

void confer(PlayedGame& game) {
    chatRooms().setChatRoomInfo("Council", "Osmund, Edda", fmt::format("{}|{}", osmund, edda));
    chatRooms().createChatRoom("Welcome");
    PlayedGame::pass(0.3f);
    auto& room = *MailStore::firstMailOfType(MailType::ChatRoom);
    auto* said = recordOf(
        {{"roomId", room.chatRoomId}, {"body", recordOf({{"type", +RoomMessage::Said}, {"msg", "At your service."}})}});
    // The same record is both stored with the room and pushed: the push alone would leave the
    // server without a line that the game shows.
    addLine(game.server, *roomOf(game.server, room.chatRoomId), *lordOf(game.server, osmund), *said);
    game.server.push("push.chat.room.msg", said);
    PlayedGame::pass(0.2f);
}

void win(PlayedGame& game) {
    sendJson(game.server, monsterReport(0, R"("monthReward": [{"type": 3, "value": 5000}])"));
    sendJson(game.server,
             monsterReport(
                 0, R"("firstKill": 1, "rateReward": [{"type": 7, "value": {"itemId": "200201", "count": 9, "rewardAdd": 2}}])"));
    // Both reports are sent before the wait, so one wait covers the hints of both.
    PlayedGame::hurry(hintSeconds);
}

// Two defeats, the older one with an extra field; win differs in passing 0 where this passes 40.
void lose(PlayedGame& game) {
    sendJson(game.server, monsterReport(40, R"("stat": 1)"));
    sendJson(game.server, monsterReport(40));
    PlayedGame::hurry(hintSeconds);
}

void gather(PlayedGame& game) {
    sendJson(game.server, R"({"type": 5, "pointId": 769204, "reason": "normal"})");
    sendJson(game.server,
             R"({"type": 5, "pointId": 769204, "level": -1, "reason": "allianceOccupy", "reward": [{"t": 2, "v": 300}]})");
    sendJson(game.server, gatheringReport);
}

// The cast is unchecked and relies on mails of this type being help groups. A missing group stays
// null through it.
MailResourceHelpCellInfo* helpGroup() {
    return static_cast<MailResourceHelpCellInfo*>(MailStore::firstMailOfType(MailType::ResourceHelpFolder));
}

// ResourceHelpListView has no prepare function, so it relies on a help group that the game already
// holds.
const Screens threads{
    {"MailDialogView", [] { MailOpening::openMailDialogViewFirst("Osmund", osmund); }, {.prepare = converse}},
    {"MailDialogView_room",
     [] { MailOpening::openConversation(*MailStore::firstMailOfType(MailType::ChatRoom)); },
     {.prepare = confer}},
    {"MailMonsterListView", [] { openFullView(MailMonsterListView::create(monsterGroup())); }, {.prepare = win}},
    {"MailMonsterListView_lost", [] { openFullView(MailMonsterListView::create(monsterGroup())); }, {.prepare = lose}},
    {"MailResourcePopUpView", [] { openFullView(MailResourcePopUpView::create(gatheringGroup())); }, {.prepare = gather}},
    {"ResourceHelpListView", [] { openFullView(ResourceHelpListView::create(helpGroup())); }},
};

}  // namespace
