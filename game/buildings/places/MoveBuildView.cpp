/*
 * Asks for the price of a move between the two chosen places. The places are copied when the view
 * is made, showPrice settles whether an item or gold pays, and onOKClick hands that price to
 * StartMoveBuild. Leaving through goBack or a tap outside cancels the move in the city before the
 * view closes.
 */
#include "game/buildings/places/MoveBuildView.h"

#include "game/buildings/FunBuildController.h"
#include "game/common/prices/Prices.h"
#include "game/common/texts/Names.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/net/Waiting.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

MoveBuildView::MoveBuildView() : m_places(city().getMovePositions()) {}

bool MoveBuildView::init() {
    if (!setLayout("MoveBuildView")) return false;
    showIcon(m_iconNode, CCCommonUtils::getIcon(ItemId::BuildingMove), 54);
    closeOnTapOutside(m_touchNode, &MoveBuildView::goBack);
    fillBy(&MoveBuildView::showPrice);
    return true;
}

/// Takes the move up again when the player is back: a full view, such as the store that sells the gold for it, has ended the
/// move.
void MoveBuildView::onEnter() {
    // While the city still holds the same places, the move is not opened a second time.
    if (city().getMovePositions() != m_places) city().OpenMoveBuild(m_places);
}

void MoveBuildView::showPrice() {
    auto& item = tools().getToolInfoById(ItemId::BuildingMove);
    bool hasItem = item.getCNT() > 0;
    // One item in stock makes the price 0; with none and a price of 500, m_gold is 500.
    m_gold = hasItem ? 0 : int(item.price);
    m_toolNode->setVisible(hasItem);
    m_goldNode->setVisible(!hasItem);
    showGoldPrice(m_inBtnGoldNum, m_gold);
    m_inBtnGoldNum->setColor(CCCommonUtils::isLackOfGold(m_gold) ? missingColor : white);
}

void MoveBuildView::goBack() {
    city().CancelLastSetPos();
    closeSelf();
}

void MoveBuildView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_goldNode, m_inBtnGoldNum, m_toolNode, m_iconNode));
    layout.handler("onOKClick", this, &MoveBuildView::onOKClick);
    layout.handler("goBack", this, &MoveBuildView::goBack);
}

void MoveBuildView::onOKClick() {
    if (tellIfTooLittleGold(m_gold)) return;
    closeSelf();
    Waiting waiting;
    city().StartMoveBuild(m_gold);
}
