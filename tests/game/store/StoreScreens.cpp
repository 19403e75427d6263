/*
 * Lists the views of the store, its offers and the VIP pages under the names by which they are
 * opened as screens. An entry pairs a name with a function that opens the view, and may add which
 * player is logged in and what is prepared beforehand. Views that show packs mostly use
 * askForPacks for this, which requests the pack list from the server.
 */
#include "game/lord/skills/LevelupGift.h"
#include "game/models/State.h"
#include "game/purchase/GoldStoreCommands.h"
#include "game/store/gold/FreeListView.h"
#include "game/store/gold/GoldExchangeMoreListView.h"
#include "game/store/gold/GoldExchangeView.h"
#include "game/store/gold/MonthCardView.h"
#include "game/store/gold/NewGoldChangeView.h"
#include "game/store/gold/PayOneInfoView.h"
#include "game/store/gold/RechargePopupView.h"
#include "game/store/GoldPacks.h"
#include "game/store/offers/RepayView.h"
#include "game/store/PackPanel.h"
#include "game/store/RechargeACTVCell.h"
#include "game/store/vip/VipDetailView.h"
#include "game/ui/popups/ViewOpening.h"
#include "tests/game/app/PlayedGame.h"
#include "tests/game/screens/Screens.h"

namespace {

void askForPacks() { (new GoldExchangeInfoCommand())->sendAndRelease(); }

// Sets up an event that is partly done: the steps get 1000, 2000 and so on up to 9000 points, and
// 6500 points lie past the sixth.
void payForSixOfNineSteps() {
    // New steps are copies of the first, so they have rewards to show. The list must not be empty
    // here, as front() needs an element.
    repayEvents().payRewards.resize(9, repayEvents().payRewards.front());
    for (int points = 0; auto& step : repayEvents().payRewards) step.point = points += 1000;
    repayEvents().addPoint(6500);
}

// The shop is a template argument so that each instance is a plain function without parameters,
// which can stand in the table as it is.
template <NewGoldChangeView::ShopType shop>
void openShop() {
    openFullView(NewGoldChangeView::create(shop));
}

// Packs are looked up inside the lambdas, when a screen opens, and not while this table is built
// at program start. Options that an entry doesn't name keep their defaults.
const Screens gold{
    {"Store_offers", openShop<NewGoldChangeView::Offers>},
    {"Store_gold", openShop<NewGoldChangeView::Gold>},
    {"Store_monthCard", openShop<NewGoldChangeView::MonthCards>},
    {"Store_monthCardToBuy",
     [] { openPopup(MonthCardView::create()); },
     {.player = PlayedGame::newcomer, .prepare = askForPacks}},
    {"Store_monthCardFromShip", [] { openFullView(MonthCardView::create()); }, {.prepare = askForPacks}},
    {"Store_popup", [] { openPopup(GoldExchangeView::create()); }, {.player = PlayedGame::newcomer}},
    {"Store_popupOfPaymentCards",
     [] { openPopup(GoldExchangeView::create()); },
     {.prepare = [] { state().analyticID = "mycard"; }}},
    {"Store_pack", [] { openPopup(GoldExchangeMoreListView::create(9020)); }, {.prepare = askForPacks}},
    {"Store_bought",
     [] { openPopup(FreeListView::create(9020, GoldPacks::giftsOf(*GoldPacks::find("9020")))); },
     {.prepare = askForPacks}},
    {"Store_firstPurchase", [] { openPopup(PayOneInfoView::create()); }, {.player = PlayedGame::newcomer}},
    {"Store_services", [] { openFullView(RechargePopupView::create(GoldPacks::find("9001"), "")); }, {.prepare = askForPacks}},
};

// Some views appear twice, for different players or with different preparation, because their
// content depends on it: the pay-back with and without the six steps reached, the level gifts and
// the VIP page for a newcomer and for the usual player.
const Screens offers{
    {"Offer_best", [] { openPopup(RechargeACTVCell::create(RechargeACTVCell::Script)); }, {.prepare = askForPacks}},
    {"Offer_monthCard",
     [] { openPopup(RechargeACTVCell::createMonthCard(RechargeACTVCell::Script)); },
     {.player = PlayedGame::newcomer, .prepare = askForPacks}},
    {"Offer_first",
     [] { openPart(PackPanel::create("9020", "GoldExchangeFirstPayActView", PackPanel::AtEnd::Stays)); },
     {.prepare = askForPacks}},
    {"Offer_payBack", [] { openFullView(RepayView::create()); }},
    {"Offer_payBackFarAlong", [] { openFullView(RepayView::create()); }, {.prepare = payForSixOfNineSteps}},
    {"Offer_levelGifts", [] { openFullView(LevelupGift::create()); }},
    {"Offer_levelGifts_newcomer", [] { openFullView(LevelupGift::create()); }, {.player = PlayedGame::newcomer}},
    {"Vip_newcomer", [] { openFullView(VipDetailView::create()); }, {.player = PlayedGame::newcomer}},
    {"Vip_state", [] { openFullView(VipDetailView::create()); }},
};

}  // namespace
