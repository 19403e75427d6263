/*
 * Offers to send a fishing march to a tile, for one bait or for gold if the player holds none. The
 * price is quoted through goldForBait at opening and again after the goods change. The button
 * compares prices before sendMarch, which calls pay.
 */
#include "game/world/popups/FishingInfo.h"

#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/texts/Names.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// Returns 0 if there is bait, and showPrice takes that as its sign to show the bait icon and "1".
int64_t goldForBait() {
    auto& bait = toolOf(ItemId::Bait);
    return bait.getCNT() > 0 ? 0 : int64_t(bait.price);
}

}  // namespace

FishingInfo* FishingInfo::create(const WorldCityInfo& tile) {
    auto* dialog = make<FishingInfo>(tile);
    return dialog->init() ? dialog : nullptr;
}

bool FishingInfo::init() {
    if (!TileMarchDialog::init("FishInfo")) return false;
    m_gold = QuotedPrice(goldForBait);
    fillBy(&FishingInfo::showPrice);
    refillAfter(this, StateKind::Goods);
    return true;
}

void FishingInfo::bindLayout(LayoutBinder& layout) {
    TileMarchDialog::bindLayout(layout);
    layout.members(BY_NAME(buyu_icon, buyu_huafei));
    layout.handler("onClickButtonFish", this, &FishingInfo::onClickButtonFish);
}

void FishingInfo::showPrice() {
    int64_t gold = m_gold.quote();
    showIcon(buyu_icon, gold > 0 ? "icon_zuanshi.png" : CCCommonUtils::getIcon(ItemId::Bait), 30);
    buyu_huafei->setString(gold > 0 ? CC_ITOA(gold) : "1");
}

void FishingInfo::onClickButtonFish() {
    playSoundEffect("attack");
    // A risen price is drawn and nothing is sent, so the player has to tap again to accept it.
    if (tellIfPriceHasRisen(m_gold)) return showPrice();
    sendMarch(MethodFishing);
    closeThis();
}

/// Takes the bait. Gold where it is missing is left to the server.
AdvancePayment* FishingInfo::pay() const { return AdvancePayment::ofItems(ItemId::Bait, 1); }
