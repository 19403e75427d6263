/*
 * Fills the list of packs step by step with stronger candidates and asks after each step which one
 * choosePack() prefers. An empty list gives null, so best() may only be called once a pack
 * qualifies.
 */
#include "game/models/State.h"
#include "game/unopened/store/ConfirmCoinView.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;

namespace {

using ConfirmCoinTest = RunningGame;

TEST_F(ConfirmCoinTest, TheBestPackOnSaleIsAdvertised) {
    auto& packs = state().goldExchangeList;
    packs.clear();
    EXPECT_EQ(ConfirmCoinView::choosePack(), nullptr);
    auto now = gameTime();
    auto add = [&](const char* id, const char* type, const char* picture, int rank, int64_t seconds) {
        auto* pack = make<GoldExchangeItem>();
        pack->id = pack->name = id;
        pack->type = type;
        pack->popup_image = picture;
        pack->popup = rank;
        pack->end = now + seconds;
        packs[id] = pack;
        return pack;
    };
    auto best = [] { return ConfirmCoinView::choosePack()->id; };
    add("a hidden", "1", "hide", 9, 60);
    add("b without picture", "1", "", 9, 60);
    add("c month card", "5", "1", 9, 60);
    add("d plain", "1", "1", 1, 60);
    add("e plain", "1", "1", 3, 60);
    add("f plain, too", "1", "1", 3, 60);
    // The first three have rank 9 but are passed over. Of the others, 3 beats 1, and the tie at 3
    // goes to "e" before "f".
    EXPECT_EQ(best(), "e plain");
    add("g closed sale", "3", "close", 9, 60);
    // It ends exactly now, which already counts as over.
    add("h sale that is over", "3", "1", 9, 0);
    add("i sale", "3", "", 0, 60);
    add("j sale", "3", "1", 2, 60);
    // A sale goes before plain packs: rank 2 wins against the 3 of "e plain".
    EXPECT_EQ(best(), "j sale");
    packs["j sale"]->bought = true;
    // A bought pack drops out, and the sale without picture and with rank 0 still beats the plain
    // ones.
    EXPECT_EQ(best(), "i sale");
}

}  // namespace
