/*
 * Shows an item as a cell with icon, amount and a name that is hidden at first, and opens a tip
 * while the icon is touched. create builds the cell through init, which loads the layout and hangs
 * the icon into it. The icon's touch listener then calls showTip and hideTip, which share m_tip.
 * The tip is added to the cell's parent, so a cell without a parent shows none.
 */
#include "game/items/GoodItemCell.h"

#include "engine/input/EventDispatcher.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/Names.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/mall/StoreMallCellTip.h"
#include "game/models/items/RewardInfo.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <climits>

using namespace engine;

// Returns null when the layout or one of its two required nodes is missing, so callers have to
// check.
GoodItemCell* GoodItemCell::create(const std::string& itemId, int count) {
    auto* cell = make<GoodItemCell>();
    return cell->init(itemId, count) ? cell : nullptr;
}

bool GoodItemCell::init(const std::string& itemId, int count) {
    m_itemId = itemId;
    m_root = CCCommonUtils::createNode("newItemCell.csb");
    if (!m_root) return false;
    addChild(m_root);

    auto* holder = m_root->findNode("type_1");
    auto* frame = m_root->findNode("Sprite_1");
    if (!holder || !frame) return false;
    // The frame serves only as a measure: its width limits the icon's size.
    frame->setVisible(false);
    addIcon(holder, frame->getContentSize().width);
    if (auto* name = m_root->find<Label>("Text_name")) name->setString(textFor(itemFor(itemId)->text("name")));
    setTextName(false);
    if (auto* number = m_root->find<Label>("Text_1")) {
        number->setString(amountText(count));
        number->setLocalZ(100);
    }
    return true;
}

void GoodItemCell::addIcon(Node* holder, float size) {
    m_icon = CCLoadSprite::createSprite(CCCommonUtils::getIcon(m_itemId), true, CCLoadSpriteType::Goods);
    CCCommonUtils::setSpriteMaxSize(m_icon, size, true);
    holder->addChild(m_icon, 99);
    // For equipment the item id is at the same time the id by which its particles are found.
    if (itemFor(m_itemId)->integer("type") == RewardType::Equipment) equipment().addParticleByEqId(m_icon, intOf(m_itemId));

    auto* listener = TouchListener::create();
    listener->onBegan = [this](Touch* touch) { return showTip(touch); };
    // A cancelled touch is handled like an ended one, or the tip would stay open.
    listener->onEnded = listener->onCancelled = [this](Touch*) { hideTip(); };
    EventDispatcher::shared().addListener(listener, m_icon);
}

void GoodItemCell::setTextName(bool show) {
    if (auto* name = m_root->findNode("Text_name")) name->setVisible(show);
}

Vec2 GoodItemCell::GetPosByTouchType() const {
    if (m_touchTypePos != 0) return {};
    // In the parent's coordinates, as the tip is added there. A cell at x 250 puts it at -100, one
    // at x 150 at 50; both are 50 above the cell's y.
    return getPosition() + Vec2{getPositionX() > 200 ? -350.f : -100.f, 50};
}

bool GoodItemCell::showTip(const Touch* touch) {
    Vec2 place = touch->getLocation();
    // The bounding box is in the coordinates of the icon's parent, so the touch is converted
    // before the comparison.
    bool touched = isReachable(m_icon, place) && m_icon->getBoundingBox().contains(m_icon->getParent()->toNode(place));
    if (!touched || !getParent() || integerOf(m_itemId) == -1) return false;
    m_tip = StoreMallCellTipNew::create(m_itemId);
    if (!m_tip) return false;
    m_tip->setPosition(GetPosByTouchType());
    // The highest possible order keeps the tip above its siblings.
    getParent()->addChild(m_tip, INT_MAX, 1);
    return true;
}

void GoodItemCell::hideTip() {
    if (m_tip) m_tip->removeFromParent();
    // Forgetting the tip makes a second call harmless.
    m_tip = nullptr;
}
