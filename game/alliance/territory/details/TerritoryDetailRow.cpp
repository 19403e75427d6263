/*
 * Fills one list row whose layout holds several alternative faces: a lord, a place, or a note on
 * research. The calls showLord, showPlace and showResearchNote pick a face through showFace, which
 * also closes the row. After showLord, showSoldiers or showGoods may add content below the lord
 * and make the row taller through unfold. That order matters, since picking a face afterwards
 * hides the added content again.
 */
#include "game/alliance/territory/details/TerritoryDetailRow.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/city/ResourceInfo.h"
#include "game/texts/world/MarchMap.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

void TerritoryDetailRow::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_renderBg, m_unUseNode, m_joinNode, m_tipTxt, m_scienceNode, m_moveNode, m_icon, m_nameTxt,
                           m_statusTxt, m_armyNum, m_arrow, m_resNode, m_soldierNode, m_sendHomeBtn));
    layout.member("m_woodTxt", m_goods[Resource::Wood]);
    layout.member("m_foodTxt", m_goods[Resource::Food]);
    layout.member("m_ironTxt", m_goods[Resource::Iron]);
    layout.member("m_stoneTxt", m_goods[Resource::Stone]);
    layout.handler("onQianfanClick", this, &TerritoryDetailRow::onQianfanClick);
}

void TerritoryDetailRow::showLord(const std::string& name, const std::string& figure, const std::string& status, bool isOpen) {
    showFace(m_moveNode);
    showFitted(m_nameTxt, name);
    m_armyNum->setString(figure);
    m_statusTxt->setString(status);
    m_arrow->setRotation(isOpen ? 90 : 0);
}

void TerritoryDetailRow::showPlace(const std::string& invitation, bool isFull) {
    showFace(m_unUseNode);
    m_tipTxt->setString(invitation);
    CCCommonUtils::setSpriteGray(m_joinNode, isFull);
}

// Goods and the button for sending home are in this list but are not passed as a face, so a reused
// row starts with both hidden.
void TerritoryDetailRow::showFace(Node* face) {
    for (Node* part : {m_unUseNode, m_scienceNode, m_moveNode, m_resNode, m_sendHomeBtn}) part->setVisible(part == face);
    m_renderBg->setVisible(face != m_scienceNode);
    m_soldierNode->removeAllChildren();
    unfold(0);
}

void TerritoryDetailRow::showSoldiers(const YuanJunInfo& troops, bool maySendHome) {
    constexpr float buttonLine = 88, margin = 16;
    // A folded row keeps the closed height that showFace has set.
    if (!troops.open) return;
    float grid = YuanJunSoldierCell::showGrid(m_soldierNode, troops);
    m_sendHomeBtn->setVisible(maySendHome);
    m_sendHomeBtn->setPositionY(-grid - buttonLine / 2);
    // With a grid of 200 and the button, the row unfolds by 200 + 88 + 16 = 304, and the button's
    // y is -200 - 44 = -244.
    unfold(grid + (maySendHome ? buttonLine : 0) + margin);
}

void TerritoryDetailRow::showGoods(const WarehouseGoods& goods) {
    constexpr float goodsHeight = 104;
    for (size_t resource = 0; resource < goods.size(); ++resource) m_goods[resource]->setString(CC_CMDITOA(goods[resource]));
    m_resNode->setVisible(true);
    unfold(goodsHeight);
}

// The background stays 6 lower than the row, which leaves a gap to the next one: goods give a row
// of 126 + 104 = 230 and a background of 224.
void TerritoryDetailRow::unfold(float height) {
    constexpr float closedHeight = 126, gap = 6;
    setHeight(closedHeight + height);
    m_renderBg->setContentSize({getContentSize().width, closedHeight + height - gap});
}

std::string TerritoryDetailRow::troopsFigure(int64_t soldiers) {
    return textFor(Text::troopsHeading) + ": " + CC_CMDITOA(soldiers);
}
