#include "tests/game/screens/Screens.h"
#include "game/purchase/GoldStoreCommands.h"
#include "game/unopened/store/ConfirmCoinView.h"
#include "game/unopened/store/offers/ActivityBox.h"
#include "game/unopened/store/offers/GoldPackAdverts.h"
#include "game/unopened/store/offers/MerchantView.h"
#include "game/unopened/store/vip/VipActiveView.h"

namespace {

void askForPacks() { (new GoldExchangeInfoCommand())->sendAndRelease(); }

const Screens screens{
    {"ConfirmCoinView", [] { openPopup(ConfirmCoinView::create()); }},
    {"Store_lackOfGold", [] { openPopup(ConfirmCoinView::create()); }, {.prepare = askForPacks}},
    {"Offer_adverts", [] { openPart(GoldExchangeAdvertisingView::create()); }, {.prepare = askForPacks}},
    {"Offer_box", [] { openPart(ActivityBox::create()); }, {.prepare = askForPacks}},
    {"Offer_merchant", [] { openFullView(MerchantView::create()); }},
    {"Vip_activation", [] { openPopup(VipActiveView::create()); }},
};

}  // namespace
