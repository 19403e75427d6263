/*
 * Shows how much a welfare town still holds and turns its two buttons into a march or a rally.
 * init keeps a MarchTarget made from the tile, and both handlers pass it on after closing the
 * popup. setLayout has to come before the labels are filled, since the layout binds them.
 */
#include "game/world/popups/WelfareCityPopUp.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/texts/events/Events.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/pictures/Icons.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/tiles/OnlyAtHome.h"
#include "game/world/WorldController.h"

using namespace engine;

bool WelfareCityPopUp::init(const WorldCityInfo& tile) {
    constexpr int highestLevel = 3;
    m_target = MarchTarget(tile);
    if (!setLayout("WelfareCityPopUp")) return false;
    int level = tile.welfareLevel;
    m_name->setString(textFor(Text::worldEventMerchantsTown) + " " + levelText(level));
    m_recoureInfo->setString(textFor(Text::welfareGoodsLeft, CC_CMDITOA(tile.welfareAmount), CC_CMDITOA(tile.resInitValue)));
    // Levels outside 1 to 3 get no picture, though the name still tells the level: 2 shows
    // town_fuli2.png, 4 shows none.
    if (level >= 1 && level <= highestLevel) showIcon(m_picNode, fmt::format("town_fuli{}.png", level), 256);
    offerAtHome(tile, {m_attackBtn, m_aggBtn});
    closeOnTapOutside(m_tileBg);
    return true;
}

void WelfareCityPopUp::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_tileBg, m_picNode, m_name, m_recoureInfo, m_attackBtn, m_aggBtn));
    layout.handler("onAttackButton", this, &WelfareCityPopUp::onAttackButton);
    layout.handler("onAggClick", this, &WelfareCityPopUp::onAggClick);
    layout.handler("onMarchButtonClick", this, &WelfareCityPopUp::closeSelf);  // the cross
}

void WelfareCityPopUp::onAttackButton() {
    closeSelf();
    world().openMarchDeploy({.point = m_target, .ownerFlag = 0});
}

void WelfareCityPopUp::onAggClick() {
    closeSelf();
    // The popup is closed by now, so a player who cannot rally is left with the notice alone.
    if (!TileActions::tellIfNoRallyIsPossible()) alliances().openAllianceMassView(m_target);
}
