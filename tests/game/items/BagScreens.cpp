/*
 * Lists the screens of the bag, the mall and their dialogs for the screen tests, each with the
 * action that opens it and, where needed, a preparation or another player. The helpers write
 * items, skins and end times straight into tools() and state(), so that a screen has something to
 * show without a purchase or a reward before it.
 */
#include "game/items/bag/UseItemStatusView.h"
#include "game/items/mall/StoreBuyConfirmDialog.h"
#include "game/items/mall/StoreMallCellTip.h"
#include "game/items/mall/StoreView.h"
#include "game/items/ToolController.h"
#include "game/items/use/ToolNumSelectView.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/State.h"
#include "game/ui/popups/ViewOpening.h"
#include "tests/game/screens/Screens.h"

namespace {

constexpr int woodItem = 200401, drums = 200611, attackStatus = 2;

void openBagWithSelection() {
    auto* store = StoreView::create();
    // Both marks are set before the view opens, so that it comes up with the wood as the item last
    // chosen and with another one among the new goods.
    tools().m_lastPushToolId = woodItem;
    tools().addToNewGoodsList(200202);
    openFullView(store);
}

void fillBagWith500Kinds() {
    for (int id = 900000; id < 900500; ++id) {
        // Each id from 900000 to 900499 gets a full copy of the wood item, its count included. An
        // item has to be in the list of all pages as well to be laid out.
        toolOf(id) = toolOf(woodItem);
        tools().m_allPageTools.push_back(id);
    }
}

void openMallWithBubbles() {
    auto* store = StoreView::create(StoreType::Mall);
    // Bars part the entries and semicolons the two numbers inside one, so this bubble has five
    // entries.
    store->addChild(StoreMallCellTip::create("200201;2|200401;5|201010;1|200601;1|200501;3", "Chest"));
    auto* bubble = StoreMallCellTipNew::create("200601");
    bubble->setPosition(100, 420);
    store->addChild(bubble);
    openFullView(store);
}

// Shows a purchase at a price of 45 in the given kind. The null is the callback for the purchase:
// these screens are looked at and nothing is bought. The slider is set after show() has returned
// the dialog.
void offer(int priceKind, StoreBuyConfirmDialog::Trade trade) {
    StoreBuyConfirmDialog::show({.icon = "item_200402.png",
                                 .name = "10,000 wood",
                                 .description = "Brings wood to the storehouse of your city.",
                                 .colour = 1,
                                 .holds = 10000},
                                {priceKind, 45}, nullptr, {}, trade)
        ->showSliderBar(20);
}

void putOnBanners() {
    constexpr int status = 510000;
    tools().m_customSkins[status] = {.addedChecksum = "checksum", .addedArt = "banners"};
    state().statusEndTime[status] = double(gameTime() + 3600);
    // Comes last because the skin and its end time, an hour ahead, must both be there when the
    // city's look is checked.
    tools().checkMaincityCustom();
}

void openLooks() {
    openFullView(UseItemStatusView::create(StatusKind::CitySkin, "City look", "Shows your city in other clothes."));
}

// The entry with 500 kinds and the one for the newcomer open the same view; what differs is the
// bag behind it. For the attack status the drums are used beforehand, so the view opens after a
// use and not before one.
const Screens bag{
    {"StoreBagView", openBagWithSelection},
    {"StoreBagView_500Kinds", [] { openFullView(StoreView::create()); }, {.prepare = fillBagWith500Kinds}},
    {"StoreMallView", [] { openFullView(StoreView::create(StoreType::Mall)); }},
    {"StoreBagView_newcomer", [] { openFullView(StoreView::create()); }, {.player = PlayedGame::newcomer}},
    {"StoreMallCellTip", openMallWithBubbles},
    {"StoreBuyConfirmDialog", [] { offer(Resource::Gold, StoreBuyConfirmDialog::Buying); }},
    {"StoreBuyConfirmDialog_alliance", [] { offer(StoreBuyConfirmDialog::alliancePoints, StoreBuyConfirmDialog::Buying); }},
    {"StoreBuyConfirmDialog_sell", [] { offer(Resource::Wood, StoreBuyConfirmDialog::Selling); }},
    {"ToolNumSelectView", [] { openPopup(ToolNumSelectView::create(woodItem)); }},
    {"UseItemStatusView",
     [] { openFullView(UseItemStatusView::create(attackStatus, "Attack", "Your soldiers strike harder.")); },
     {.prepare = [] { tools().useTool(drums); }}},
    {"UseItemStatusView_look", openLooks, {.prepare = putOnBanners}},
};

}  // namespace
