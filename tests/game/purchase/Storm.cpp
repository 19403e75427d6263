/*
 * Adds purchases to the storm: an agreement on what game and server each hold about money paid,
 * packs bought and card rewards, and two whims that buy a random pack or claim a random card's
 * reward. Both sides note their values under the same labels, which is what makes the two ledgers
 * comparable.
 */
#include "game/models/State.h"
#include "game/purchase/GoldStoreCommands.h"
#include "game/purchase/PayController.h"
#include "host/server/PracticeServer.h"
#include "host/server/store/GoldPacks.h"
#include "tests/game/storm/Agreement.h"

namespace {

const Agreement purchases([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    inGame.note("gold paid for", int64_t(player().payTotal));
    onServer.note("gold paid for", server.player()->dictionary("user")->integer64("payTotal"));
    // Pack and card data of an earlier day may rightly differ from the server's, so on such a day
    // only payTotal, noted above, is compared.
    if (!isToday(state().resetTime(state().goldExchangeDataTime))) return;  // the store asks anew when it opens
    for (auto& [id, pack] : state().goldExchangeList) inGame.note("bought pack", id, pack->bought);
    for (auto* pack : entriesOf(goldPacks(server))) onServer.note("bought pack", pack->text("id"), pack->flag("bought"));
    for (auto& [id, card] : state().monthCardList) inGame.note("rewards of card", id, card->times);
    for (auto* card : entriesOf(server.player()->array("monthLyCards")))
        onServer.note("rewards of card", card->text("itemId"), card->integer("times"));
});

const Whim buy("buys a gold pack", [](Dice& dice) {
    if (auto* pack = dice.oneOf(state().goldExchangeList)) payments().callPayment(pack->second);
});

const Whim claim("takes a month card's reward", [](Dice& dice) {
    if (auto* card = dice.oneOf(state().monthCardList)) (new MonthCardRewardCommand(card->first))->sendAndRelease();
});

}  // namespace
