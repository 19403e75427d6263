/*
 * Supplies the chat part of the storm tests: random things a player may do with messages, blocks
 * and rooms, and two agreements that write down the outcome from both sides. A whim draws from the
 * dice and acts through the game's own chat calls. An agreement notes the same kind of entry in
 * two ledgers, one from the game's state and one from the server's records, so that the two can be
 * compared.
 */
#include "game/chat/ChatController.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "host/server/PracticeServer.h"
#include "tests/game/app/Lords.h"
#include "tests/game/storm/Agreement.h"

using namespace engine;

namespace {

const Agreement blocks([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    for (auto& player : state().chatShieldInfo.list) inGame.note("block of", player->uid, player->uuid);
    for (auto* entry : entriesOf(server.player()->array("chatShield")))
        onServer.note("block of", entry->text("other"), entry->text("uuid"));
});

const Whim talk("talks", [](Dice& dice) {
    constexpr int horn = 200011;
    if (dice.percent(30)) chat().sendNotice("Hear me!", horn, dice.percent(50));
    else chat().sendCountryChat("Hello", dice.percent(50) ? ChatChannel::Country : ChatChannel::Alliance);
});

const Whim block("blocks or unblocks a player", [](Dice&) {
    if (state().chatShieldInfo.isShield(edda)) ChatController::unShieldPlayer(edda, "Edda");
    else ChatController::shieldPlayer(edda);
});

const Whim gather("opens a chat room, or does something there", [](Dice& dice) {
    auto* rooms = chatRooms().getChatRoomIdArray();
    // The test for an empty list comes first, because the draw further down needs at least one
    // room to pick from.
    if (rooms->empty() || dice.percent(15)) {
        // createChatRoom takes just the greeting, so name and members have to be set beforehand.
        chatRooms().setChatRoomInfo("Council", "Osmund, Edda", fmt::format("{}|{}", osmund, edda));
        chatRooms().createChatRoom("Welcome");
        return;
    }
    auto id = rooms->text(size_t(dice.below(int(rooms->size()))));
    // Draws 4 and 5 share the default, so a message is twice as likely as an invitation.
    switch (dice.below(6)) {
        case 0: return ChatRooms::inviteChatRoomMembers(listOf({boxed(osric)}), id);
        case 1: return ChatRooms::kickChatRoomMembers(listOf({boxed(edda)}), id);
        case 2: return ChatRooms::modifyChatRoomName("War council", id);
        case 3: return dice.percent(50) ? ChatRooms::quitChatRoom(id) : ChatRooms::removeChatRoomDialog(id, 0);
        default: ChatRooms::sendChatRoomMsg("At dawn", id);
    }
});

/// Where the game knows a room at all, it holds the last line. After he has left, the player hears nothing of it.
const Agreement rooms([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    for (auto& room : recordsIn(*server.world("chat").dictionary("rooms"))) {
        // Both skips come before either note, so a room is entered in both ledgers or in neither.
        if (!room->dictionary("members")->has(server.uid())) continue;
        auto* held = MailStore::findMail(room->text("id"));
        if (!held || held->dialogs.empty()) continue;
        inGame.note("last line in", room->text("id"), held->dialogs.back()->seqId);
        onServer.note("last line in", room->text("id"), room->integer("seqId"));
    }
});

}  // namespace
