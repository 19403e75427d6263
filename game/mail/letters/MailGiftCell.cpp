/*
 * Shows the gift that goes with a letter: the item's picture and name, the amount, and how many
 * wrappings the player has left. A tap opens the chooser, and the choice comes back as
 * News::giftChosen, from which refreshData() sets the item and, if told, the amount. The view that
 * holds the cell reads both from it when it sends. The function that draws an item's icon is
 * shared with the chooser and with the view for received gifts.
 */
#include "game/mail/letters/MailGiftCell.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/mail/letters/MailGiftItemView.h"
#include "game/mail/News.h"
#include "game/texts/mail/Letters.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

MailGiftCell::MailGiftCell(int giftToolId, int itemId) : m_giftToolId(giftToolId) {
    // Comes first, as the layout brings the nodes that setItemID() and addGlow() write to.
    setLayout("MailGiftCell");
    setAnchorPoint({});
    setItemID(itemId);
    addGlow();
    observe(News::giftChosen, &MailGiftCell::refreshData);
    onTap(m_sprChoose, &MailGiftCell::onChooseClick);
}

void MailGiftCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_sprChoose, m_effectLayer, m_headNode, m_numLabel, m_lblInfo, m_lblDes));
}

// Also counts the wrappings anew, so the text about what is left is as fresh as the last choice.
// The amount is not touched.
void MailGiftCell::setItemID(int itemId) {
    m_itemID = itemId;
    MailGiftView::addToolIcon(itemId, m_headNode, m_lblInfo);
    auto* key = m_giftToolId == ItemId::GiftBox        ? Text::giftBoxesLeft
                : m_giftToolId == ItemId::AllianceGift ? Text::allianceParcelsLeft
                                                       : Text::parcelsLeft;
    m_lblDes->setString(textFor(key, CC_ITOA(wrappingsOwned())));
}

void MailGiftCell::setItemCount(int count) {
    m_itemCount = count;
    m_numLabel->setString(count >= 1 ? CC_CMDITOA(count) : "");
}

// The kind of object tells what was chosen. A list of 1234 and 5 sets item 1234 and amount 5; a
// plain 1234 sets the item and leaves the amount as it was. Anything else, null included, sets -1,
// which means no gift.
void MailGiftCell::refreshData(Object* choice) {
    if (auto* pair = dynamic_cast<Array*>(choice); pair && pair->size() >= 2) {
        setItemID(pair->integer(0));
        return setItemCount(pair->integer(1));
    }
    auto* itemId = dynamic_cast<IntValue*>(choice);
    setItemID(itemId ? itemId->value() : -1);
}

// A wrapping that is not found, or has a negative count, counts as 0, and with 0 a tap opens no
// chooser.
int MailGiftCell::wrappingsOwned() const {
    auto* wrapping = tools().findTool(m_giftToolId);
    return wrapping ? std::max(wrapping->getCNT(), 0) : 0;
}

void MailGiftCell::addGlow() {
    auto add = [this](const std::string& name, Vec2 place, float scaleX, float scaleY) {
        auto* glow = ParticleController::createParticle(name, place);
        if (!glow) return;
        glow->setScaleX(scaleX);
        glow->setScaleY(scaleY);
        m_effectLayer->addChild(glow);
    };
    // Makes eight glows: for each of the two numbers, one at the right, left, upper and lower
    // edge, 70 away from the middle. The scales are swapped between the sides and the top and
    // bottom. A particle that can't be created is left out.
    for (int number : {1, 3}) {
        for (float edge : {70.f, -70.f}) {
            add("UIGlow_LR_" + CC_ITOA(number), {edge, 0}, 0.5f, 0.9f);
            add("UIGlow_UD_" + CC_ITOA(number), {0, edge}, 0.9f, 0.5f);
        }
    }
}

void MailGiftCell::onChooseClick() {
    if (wrappingsOwned() > 0) openPopup(MailGiftItemView::create(m_giftToolId));
}

void MailGiftView::addToolIcon(int itemId, Node* holder, Label* name, Label* description) {
    holder->removeAllChildren();
    Size size = holder->getContentSize();
    // A holder without a width gets an icon of 100 by 100, as an icon fitted to nothing would not
    // be seen.
    CCCommonUtils::createGoodsIcon(itemId, holder, size.width > 0 ? size : Size{100, 100}, nullptr, name, description);
}
