/*
 * Applies the server's answers to moderation and blocking commands, and tells the player of each
 * by a banner or a flying warning. Those who are blocked stand in one list in the game's state,
 * which three of the commands change. After a block or a lifted block, the chat and its rooms are
 * brought into line with that list.
 */
#include "game/chat/ModerationCommands.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/RefusalText.h"
#include "game/chat/ChatController.h"
#include "game/chat/News.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/models/State.h"
#include "game/texts/mail/Chat.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

ChatShieldInfo& blocked() { return state().chatShieldInfo; }

void showBanner(std::string_view title, std::string_view text) { CCCommonUtils::flyHint("quest_icon_1.png", title, text); }

}  // namespace

void ModerationCommand::handleRefusal(Dictionary* params) { showBanner("", refusalText(params->text("errorCode"))); }

void ChatBanCommand::handleSuccess(Dictionary*) { CCCommonUtils::flyWarning(textFor(Text::playerIsSilenced)); }

void ChatUnBanCommand::handleSuccess(Dictionary*) {
    // The uid is the one the command was sent with; the reply is not read.
    chat().markBan(getData()->text("uid"), 0, "");
    CCCommonUtils::flyWarning(textFor(Text::playerMaySpeakAgain));
}

void ChatLockCommand::handleSuccess(Dictionary* params) {
    for (auto* entry : recordsOf(params->array("chatShield"))) {
        blocked().addToList(entry);
        showBanner(textFor(Text::blockPlayer), textFor(Text::playerIsBlocked, entry->text("name")));
    }
    chat().forgetBlockedLines();
    ChatRooms::showWhoIsHeard();
}

ChatUnLockCommand::ChatUnLockCommand(const std::string& uuid) : DialogCommand("chat.unlock") { putParam("uuid", uuid); }

void ChatUnLockCommand::handleSuccess(Dictionary* params) {
    auto& list = blocked().list;
    // If no entry has the reply's uuid, nothing is shown or fetched, but the news still goes out.
    if (auto entry = std::ranges::find(list, params->text("uuid"), [](auto& player) { return player->uuid; });
        entry != list.end()) {
        // The name must be read before the entry is erased.
        showBanner(textFor(Text::unblockPlayer), textFor(Text::playerIsUnblocked, (*entry)->name));
        list.erase(entry);
        chat().fetchLinesOfUnblocked();
        ChatRooms::showWhoIsHeard();
    }
    post(News::blockedChanged);
}

void ChatLockInfoCommand::handleSuccess(Dictionary* params) {
    // A reply without the array leaves the list as it was, yet the list counts as loaded.
    if (auto* entries = params->as<Array>("chatShield")) blocked().parse(entries);
    blocked().loaded = true;
    post(News::blockedChanged);
}

void ChatLockInfoCommand::handleFailure() { post(News::blockedChanged); }
