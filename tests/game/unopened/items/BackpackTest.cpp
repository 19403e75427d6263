/*
 * Plays the backpack by tapping its pictures and checking which view comes to the front, then buys
 * and uses an item from its popup.
 */
#include "game/base/LocalController.h"
#include "game/lord/identity/ChangeNickNameView.h"
#include "game/models/State.h"
#include "game/texts/items/Bag.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/unopened/items/bag/BackpackView.h"
#include "game/unopened/items/bag/UseBackpackItemView.h"
#include "tests/game/app/Story.h"

using namespace engine;

namespace {

using BackpackTest = Story;

TEST_F(BackpackTest, OpensWhatIsTapped) {
    openFullView(BackpackView::create(BackpackView::War));
    tapAndWait(textFor(Text::otherItems));
    tapPicture("item_200021.png");
    EXPECT_TRUE(front<ChangeNickNameView>());
    // The name view is closed first, so that the next picture can be tapped in the backpack
    // beneath it.
    popups().removeLastPopupView();
    tapPicture("item_200511.png");
    EXPECT_TRUE(front<UseBackpackItemView>());
}

TEST_F(BackpackTest, WhatIsNotHeldIsBoughtAndUsed) {
    constexpr int longFog = 200632;
    auto gold = player().gold;
    openPopup(UseBackpackItemView::create(longFog));
    tapAndWait("Buy and use");
    EXPECT_FALSE(isAnyViewOpen());
    // One tap both buys and uses: a single item.use goes out, 500 gold are paid, and nothing of
    // the item stays in the bag.
    EXPECT_EQ(sent.count("item.use"), 1);
    EXPECT_EQ(player().gold, gold - 500);
    EXPECT_EQ(countOf(longFog), 0);
}

}  // namespace
