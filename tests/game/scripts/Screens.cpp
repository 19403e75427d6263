/*
 * Lists two screens that scripts draw, a recharge popup and a rolling chat notice, with the steps
 * that make each ready.
 */
#include "tests/game/screens/Screens.h"
#include "game/chat/ChatController.h"
#include "game/scripts/LuaController.h"
#include "game/store/RechargeACTVCell.h"
#include "tests/game/scripts/ScriptedOffer.h"

namespace {

void announce() {
    chat().setIsNoticeOpen(true);
    scripts().addChatNotice(recordOf({{"msg", "Rowena: the harvest fair opens at dusk!"}}));
    PlayedGame::pass(3);
}

// Scripts are offered before log-in because fetchOffer later asks for them.
const Screens screens{
    {"RechargeACTVCell_scripted",
     [] { openPopup(RechargeACTVCell::create(RechargeACTVCell::Script)); },
     {.beforeLogIn = offerScripts, .prepare = fetchOffer}},
    {"ChatNotice", announce, {.beforeLogIn = offerScripts, .prepare = fetchOffer, .close = [] { scripts().clearChatNotice(); }}},
};

}  // namespace
