/*
 * Shows the menu of ruins, with a button that explains them and one that opens the exploration.
 */
#include "game/world/tiles/menus/MonsterTile.h"

#include "game/texts/world/TileMenus.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/popups/monsters/MonsterDetailView.h"
#include "game/world/popups/TipsWithPicView.h"
#include "game/world/WorldController.h"

using enum TileButtonState;

bool MonsterTile::init() {
    if (!NewBaseTileInfo::init()) return false;
    m_title->setString(WorldTiles::getWorldNameByType(tile().cityType));
    // The detail is requested as the menu is built because needsDetail() makes the exploring
    // button wait for it; the explanation does not need it.
    requestDetail();
    showButtons({{Details, Text::details}, {AttackMonster, Text::exploreRuins}});
    addToParent();
    return true;
}

bool MonsterTile::onClickButton(TileButtonState action) {
    playSoundEffect("currency");
    if (action == Details) openPopup(TipsWithPicView::create("MonsterIng", tile()));
    else openPopup(MonsterDetailView::create(tile().getMainIndex()));
    return true;
}
