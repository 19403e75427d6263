/*
 * Lists the chat screens that can be opened in a played game, each with a name, the code that
 * opens it and the state it starts from. Where a screen needs lines to show, talk() runs first and
 * has the server say some in the country and alliance channels.
 */
#include "tests/game/screens/Screens.h"
#include "game/chat/window/ChatFunView.h"
#include "game/chat/window/ChatView.h"
#include "game/chat/window/CommentBoard.h"
#include "game/models/State.h"
#include "tests/game/app/Lords.h"
#include "tests/game/chat/Talk.h"

namespace {

void talk(PlayedGame& game) {
    auto& server = game.server;
    // The lines differ in what a view has to cope with: a translation beside the text, a message
    // long enough to wrap, several scripts in one line, and posts of other kinds.
    say(server, ChatChannel::Country, osmund, "Bom dia, vizinhos!",
        R"({"vip": 4, "gmFlag": 2, "translationMsg": "Good day, neighbours!", "lang": "pt"})");
    say(server, ChatChannel::Country, PlayedGame::rowena,
        "Good day! Has anybody seen a rich iron mine? Mine has run dry, and my smiths have nothing to do but drink and sing all "
        "night long.");
    say(server, ChatChannel::Country, edda, "你好，邻居们！ Привет! مرحبا", R"({"gmFlag": 3})");
    say(server, ChatChannel::Country, baldur, "The Iron Wolves are looking for members. Join us, and hunt at dawn!",
        R"({"post": 3})");
    say(server, ChatChannel::Country, baldur, "Keep away from our woods.", R"({"post": 6})");
    say(server, ChatChannel::Alliance, edda, "Thanks for the help, all.");
    say(server, ChatChannel::Alliance, osmund, "-",
        R"({"post": 4, "reportLang": "115277", "reportDef": "Baldur", "reportUid": "mail_5"})");
    PlayedGame::hurry(20);  // until the horn's banner has passed
}

void openMenu() {
    player().gmFlag = 2;
    // The menu belongs to one line, the last of the alliance channel, so talk() must have run
    // before or back() has nothing to give.
    openPopup(ChatFunView::create(chatLinesOf(ChatChannel::Alliance)->back(), ChatChannel::Alliance));
}

// The view without an alliance starts from a newcomer and does without talk().
const Screens chat{
    {"ChatView", [] { openFullView(ChatView::create(ChatChannel::Country)); }, {.prepare = talk}},
    {"ChatView_horn", [] { openFullView(ChatView::create(ChatChannel::Country, "", 1)); }, {.prepare = talk}},
    {"ChatView_alliance", [] { openFullView(ChatView::create(ChatChannel::Alliance)); }, {.prepare = talk}},
    {"ChatView_noAlliance", [] { openFullView(ChatView::create(ChatChannel::Alliance)); }, {.player = PlayedGame::newcomer}},
    {"ChatView_board", [] { openFullView(ChatView::create(CommentBoard::list, "al_ravens")); }},
    {"ChatFunView", openMenu, {.prepare = talk}},
};

}  // namespace
