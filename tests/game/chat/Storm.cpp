#include "game/chat/ChatController.h"
#include "game/models/State.h"
#include "host/server/PracticeServer.h"
#include "tests/game/app/Lords.h"
#include "tests/game/storm/Agreement.h"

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

}  // namespace
