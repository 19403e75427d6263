/*
 * Shows an army sent by a lord as tiles, one for each kind of soldiers, and picks a single picture
 * to stand for the whole army. Both read the same records in `YuanJunInfo::soldiers`, each with an
 * "armyId" and a "count".
 */
#include "game/alliance/YuanJunSoldierCell.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/Names.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/models/city/ArmyInfo.h"
#include "game/troops/ArmyController.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"

using namespace engine;

YuanJunSoldierCell::YuanJunSoldierCell(const Dictionary* soldiers) {
    setLayout("YuanJunSoldierCell");
    auto id = soldiers->text("armyId");
    m_nameTxt->setString(CCCommonUtils::getNameById(id));
    m_numTxt->setString(CC_CMDITOA(soldiers->integer64("count")));
    // Soldiers that `findSoldiers` does not know get no icon, but their name and number still
    // show.
    if (auto* type = ArmyController::findSoldiers(id)) showIcon(m_icon, type->getIcon(), 96);
    if (int rank = rowFor(id)->integer("rank"); rank > 0) m_rankNode->addChild(CCCommonUtils::getRomanSprite(rank));
}

void YuanJunSoldierCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_icon, m_rankNode, m_nameTxt, m_numTxt)); }

// Fills rows of three downwards from the holder's origin and returns their height; folded troops
// give 0 and an emptied holder. A tile's lower left corner is its anchor, so the height grows
// before a row's first tile is placed. With tiles 100 wide and 120 high, the fourth goes to (0,
// -240) and 240 is returned.
float YuanJunSoldierCell::showGrid(Node* holder, const YuanJunInfo& troops) {
    constexpr size_t columns = 3;
    holder->removeAllChildren();
    float height = 0;
    if (!troops.open) return height;
    for (size_t place = 0; auto* soldiers : recordsOf(troops.soldiers)) {
        auto* tile = create(soldiers);
        size_t column = place++ % columns;
        if (column == 0) height += tile->getContentSize().height;
        tile->setAnchorPoint({0, 0});
        tile->setPosition({float(column) * tile->getContentSize().width, -height});
        holder->addChild(tile);
    }
    return height;
}

void showTroopsPicture(Node* holder, const YuanJunInfo& troops, float size) {
    std::string mainType;
    int64_t most = 0;
    for (auto* soldiers : recordsOf(troops.soldiers)) {
        // Only a larger count replaces the choice, so among equals the first stays: of 50, 80 and
        // 80 the second is taken.
        if (soldiers->integer64("count") <= most) continue;
        most = soldiers->integer64("count");
        mainType = soldiers->text("armyId");
    }
    auto icon = rowFor(mainType)->text("icon");
    // The main soldiers' icon stands for an army without generals. With generals, or when no icon
    // is found, the lord's portrait is shown.
    if (troops.generals->empty() && !icon.empty()) showIcon(holder, icon + ".png", size);
    else showPortrait(holder, troops.uid, troops.pic, troops.picVer, size);
}
