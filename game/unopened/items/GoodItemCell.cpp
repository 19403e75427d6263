/*
 * Builds an item's cell from a layout: an icon fitted to the frame, a name that is hidden at
 * first, and a count. init finds the widgets and leaves the icon to addIcon, which reads m_itemId
 * and so needs it set before. Pressing the icon calls showTip, which hangs the bubble on the
 * cell's parent, not on the cell; its place is therefore reckoned in the parent's space.
 */
#include "game/unopened/items/GoodItemCell.h"

#include "engine/widgets/Label.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/Names.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/mall/StoreMallCellTip.h"
#include "game/models/items/RewardInfo.h"
#include "game/ui/controls/PressTips.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <climits>

using namespace engine;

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
    // The icon can't do without these two, while the labels further down may be missing.
    if (!holder || !frame) return false;
    // The frame serves only as a measure: it is hidden, but its width limits the icon.
    frame->setVisible(false);
    addIcon(holder, frame->getContentSize().width);
    if (auto* name = m_root->find<Label>("Text_name")) name->setString(textFor(rowFor(itemId)->text("name")));
    setTextName(false);
    if (auto* number = m_root->find<Label>("Text_1")) {
        number->setString(amountText(count));
        number->setLocalZ(100);
    }
    return true;
}

void GoodItemCell::addIcon(Node* holder, float size) {
    auto* icon = CCLoadSprite::createSprite(CCCommonUtils::getIcon(m_itemId), true, CCLoadSpriteType::Goods);
    CCCommonUtils::setSpriteMaxSize(icon, size, true);
    holder->addChild(icon, 99);
    if (rowFor(m_itemId)->integer("type") == RewardType::Equipment) equipment().addParticleByEqId(icon, intOf(m_itemId));
    // An id for which integerOf gives -1 gets no bubble.
    if (integerOf(m_itemId) != -1) showTipOnPress(icon, [this] { return showTip(); });
}

void GoodItemCell::setTextName(bool show) {
    if (auto* name = m_root->findNode("Text_name")) name->setVisible(show);
}

Vec2 GoodItemCell::GetPosByTouchType() const {
    if (m_touchTypePos != 0) return {};
    // Cells further right than 200 open the bubble to the left: a cell at (250, 80) puts it at
    // (-100, 130), one at (150, 80) at (50, 130).
    return getPosition() + Vec2{getPositionX() > 200 ? -350.f : -100.f, 50};
}

Node* GoodItemCell::showTip() const {
    auto* tip = StoreMallCellTipNew::create(m_itemId);
    if (!tip) return nullptr;
    tip->setPosition(GetPosByTouchType());
    // Lies above the parent's other children, so neighbouring cells don't cover it. The cell must
    // have a parent by the time it is pressed.
    getParent()->addChild(tip, INT_MAX, 1);
    return tip;
}
