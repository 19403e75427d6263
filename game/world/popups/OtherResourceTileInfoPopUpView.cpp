/*
 * Puts the defenders of a tile into a popup. The layout has to be set first, for it binds the node
 * that then receives the list built from tile.defenceArmy.
 */
#include "game/world/popups/OtherResourceTileInfoPopUpView.h"

#include "game/world/marches/TroopInformation.h"
#include "game/world/model/WorldCityInfo.h"

using namespace engine;

bool OtherResourceTileInfoPopUpView::init(const WorldCityInfo& tile) {
    constexpr float listHeight = 380;
    if (!setLayout("OtherResourceTileInfoPopUpView")) return false;
    m_infoNode2->addChild(MonstersInformation::create(tile.defenceArmy, listHeight));
    return true;
}

void OtherResourceTileInfoPopUpView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoNode2));
    layout.handler("onCloseBtnClick", this, &OtherResourceTileInfoPopUpView::closeSelf);
}
