/*
 * Builds a cell for one reward from a dictionary with a type and a value. init loads the layout,
 * whose members bindLayout names, and then takes amount, background colour and picture either from
 * the item's data or from the resource type. For items alone it also keeps the id, from which
 * showTip makes the tip on a press.
 */
#include "game/troops/campaign/BattleCellInfo.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/WindowSize.h"
#include "game/common/Items.h"
#include "game/items/mall/StoreMallCellTip.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/ui/controls/PressTips.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/ItemIcons.h"

using namespace engine;

bool BattleCellInfo::init(const Dictionary* reward, std::string_view layout) {
    constexpr int colourOfResources = 4;
    if (!setLayout(layout.empty() ? "game_copybattlecell.csb" : layout)) return false;
    Size size = m_iconPlace->getContentSize();
    int type = reward->integer("type");
    bool isItem = type == Resource::Item;
    // For an item the value is a dictionary with "id" and "num"; for other types it is the amount
    // itself.
    auto* item = reward->dictionary("value");
    if (isItem) m_itemId = item->integer("id");
    m_amount->setString(amountText(isItem ? item->integer64("num") : reward->integer64("value")));

    int colour = isItem ? rowFor(m_itemId)->integer("color") : colourOfResources;
    showIcon(m_iconPlace, CCCommonUtils::getToolBgByColor(colour), size.width);
    auto* picture = Node::create();
    picture->setPosition(size.width / 2, size.height / 2);
    m_iconPlace->addChild(picture);
    float pictureSize = size.width * 0.85f;
    if (isItem) CCCommonUtils::createGoodsIcon(m_itemId, picture, {pictureSize, pictureSize});
    else showIcon(picture, rewardKeeper().getPicByType(type), pictureSize);
    if (isItem) showTipOnPress(m_iconPlace, [this] { return showTip(); }, {.swallows = true});
    return true;
}

void BattleCellInfo::bindLayout(LayoutBinder& layout) {
    layout.member("Sprite_1", m_iconPlace);
    layout.member("Text_1", m_amount);
}

/// Above the cell, and within the window.
Node* BattleCellInfo::showTip() {
    constexpr float margin = 15;
    auto* tip = StoreMallCellTipNew::create(std::to_string(m_itemId));
    if (!tip) return nullptr;
    float width = tip->getContentSize().width;
    // Centred over the cell, then kept within the window in world coordinates: with a window of
    // 640 and a tip of 300, x stays between 15 and 325. The left margin is applied last, so it
    // wins when the tip is too wide for both.
    Vec2 corner = toWorld({(getContentSize().width - width) / 2, getContentSize().height});
    corner.x = std::max(std::min(corner.x, windowSize().width - width - margin), margin);
    tip->setPosition(toNode(corner));
    addChild(tip);
    return tip;
}
