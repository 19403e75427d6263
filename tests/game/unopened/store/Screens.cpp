/*
 * Lists the store's screens by name, with the function that opens each one. Those that show packs
 * or daily rewards name a preparation that fetches or sets the data, since the views themselves
 * are created without any.
 */
#include "tests/game/screens/Screens.h"
#include "game/models/city/ResourceInfo.h"
#include "game/purchase/GoldStoreCommands.h"
#include "game/store/offers/RepayController.h"
#include "game/unopened/store/ConfirmCoinView.h"
#include "game/unopened/store/offers/ActivityBox.h"
#include "game/unopened/store/offers/GoldPackAdverts.h"
#include "game/unopened/store/offers/MerchantView.h"
#include "game/unopened/store/offers/SevenRewardView.h"
#include "game/unopened/store/vip/VipActiveView.h"

namespace {

// The command is made with new and not kept: sendAndRelease() gives up this side's hold on it. The
// packs come with the server's answer.
void askForPacks() { (new GoldExchangeInfoCommand())->sendAndRelease(); }

// Two lists of different length, five rewards and one, under the keys -1 and -2. They are set
// directly, without asking the server.
void offerSevenDays() {
    RepayRewardStruct1 gold{Resource::Gold, "5", 500}, speedUp{Resource::Item, "200204", 2};
    repayEvents().sevenRewards = {{-1, {gold, speedUp, gold, speedUp, gold}}, {-2, {speedUp}}};
}

const Screens screens{
    {"ConfirmCoinView", [] { openPopup(ConfirmCoinView::create()); }},
    {"Store_lackOfGold", [] { openPopup(ConfirmCoinView::create()); }, {.prepare = askForPacks}},
    {"Offer_adverts", [] { openPart(GoldExchangeAdvertisingView::create()); }, {.prepare = askForPacks}},
    {"Offer_box", [] { openPart(ActivityBox::create()); }, {.prepare = askForPacks}},
    {"Offer_merchant", [] { openFullView(MerchantView::create()); }},
    {"SevenRewardView", [] { openPopup(SevenRewardView::create(SevenRewardView::SevenDays)); }, {.prepare = offerSevenDays}},
    {"Vip_activation", [] { openPopup(VipActiveView::create()); }},
};

}  // namespace
