/*
 * Shows one wish of the pool and sends it on a tap. setData fills the cell from SacrificeInfo
 * through the wishes table, while canWishFor decides both the grey cover and whether a tap counts.
 * A tap goes to buyPray directly or by way of a dialog, and buyPray clears isReady before it sends
 * SacrificeBuyCommand. That flag belongs to the pool and not to the cell, so the other cells
 * ignore taps too until it is set again.
 */
#include "game/unopened/buildings/pool/SacrificeOneCell.h"

#include "engine/scene/Actions.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/income/ResourceIncome.h"
#include "game/buildings/ResourceLevels.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/castle/CityInfo.h"
#include "game/texts/items/Bag.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/unopened/buildings/pool/WishCommands.h"

using namespace engine;

namespace {

/// By `Resource`. What the pool calls silver is stone, and its steel is silver.
constexpr struct {
    // Pointers to members let amountOf and priceOf pick a field by resource, so the rows must keep
    // the order of the Resource numbers, 0 to 4.
    int64_t SacrificeInfo::*amount;
    int SacrificeInfo::*gold;
    const char* icon;
} wishes[] = {{&SacrificeInfo::wood, &SacrificeInfo::goldWood, "The-fountain_icon1.png"},
              {&SacrificeInfo::silver, &SacrificeInfo::goldSilver, "The-fountain_icon4.png"},
              {&SacrificeInfo::iron, &SacrificeInfo::goldIron, "The-fountain_icon3.png"},
              {&SacrificeInfo::food, &SacrificeInfo::goldFood, "The-fountain_icon2.png"},
              {&SacrificeInfo::steel, &SacrificeInfo::goldSteel, "The-fountain_icon5.png"}};

SacrificeInfo& pool() { return state().sacrificeInfo; }
int64_t amountOf(int resource) { return pool().*wishes[resource].amount; }
int priceOf(int resource) { return pool().*wishes[resource].gold; }
// What a wish costs right now; priceOf gives the price whether or not a free wish is left.
int presentPriceOf(int resource) { return pool().canFreePray() ? 0 : priceOf(resource); }
bool canWishFor(int resource) { return pool().canPray() && !ResourceIncome::isLocked(resource); }

}  // namespace

void SacrificeOneCell::setData(int resource) {
    m_resource = resource;
    showIcon(m_picNode, wishes[resource].icon, 90);
    m_getNumText->setString(CC_CMDITOA(amountOf(resource)));
    m_costNumText->setString(textFor(Text::priceBeforeAmount) + CC_CMDITOA(priceOf(resource)));
    m_costNumText->setVisible(!pool().canFreePray());
    m_goldSpr->setVisible(!pool().canFreePray());

    bool isLocked = ResourceIncome::isLocked(resource);
    m_openNode->setVisible(!isLocked);
    m_closeDesText->setVisible(isLocked);
    m_closeDesText->setString(textFor(Text::incomeNeedsCastleLevel, CC_ITOA(castleLevelFor(resource))));
    m_graySpr->setVisible(!canWishFor(resource));
    showAdvice();
}

/// Makes a wish. Only the day's first for gold is asked about.
void SacrificeOneCell::onTapped() {
    if (!canWishFor(m_resource) || !pool().isReady) return;
    m_totalNode->runAction(actions::sequence({actions::scaleTo(0.08f, 1.2f), actions::scaleTo(0.08f, 1)}));
    if (pool().getLeftFreeCount() != 0) return buyPray(m_resource);
    // The resource is copied into the callback, so a setData while the dialog is open cannot
    // change what is bought.
    auto* buy = Callback::create(this, [this, resource = m_resource](Object*) { buyPray(resource); });
    YesNoDialog::showButtonAndGold(textFor(Text::askToPayWishes), buy, textFor(Text::buyGoods),
                                   [resource = m_resource] { return presentPriceOf(resource); });
}

void SacrificeOneCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_graySpr, m_hintBG, m_picNode, m_totalNode, m_openNode, m_closeDesText, m_costNumText, m_getNumText,
                           m_goldSpr, m_layerColor));
}

/// Blinks before the very first wish, if this is what the player has less of: food or wood.
void SacrificeOneCell::showAdvice() {
    using namespace actions;
    auto& store = state().resourceInfo;
    // With 500 food and 300 wood the Wood cell blinks; with equal stores it is Food.
    bool isAdvised = pool().isFirstFree == 1 && m_resource == (store.food > store.wood ? Resource::Wood : Resource::Food);
    // setData may run again on the same cell, and without this the blinking actions would pile up.
    m_layerColor->stopAllActions();
    m_layerColor->setVisible(isAdvised);
    if (isAdvised) m_layerColor->runAction(repeatForever(sequence({fadeTo(0.5f, 0), fadeTo(0.5f, 180)})));
}

void SacrificeOneCell::buyPray(int resource) {
    int gold = presentPriceOf(resource);
    // Returns before isReady is cleared, since no command goes out whose failure would set it
    // back.
    if (tellIfTooLittleGold(gold)) return;
    pool().isReady = false;
    sendAndWait(new SacrificeBuyCommand(resource, gold, int(amountOf(resource))), m_hintBG);
}
