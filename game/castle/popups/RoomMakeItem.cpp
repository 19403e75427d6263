/*
 * Fills one cell of the grid, answers taps on it and shows an item's details in a popup of their
 * own. setData has to come first: it keeps a copy of the recipe, from which the tap handlers and
 * showMarks later read.
 */
#include "game/castle/popups/RoomMakeItem.h"

#include "game/base/text/NumberTexts.h"
#include "game/castle/popups/MakingCost.h"
#include "game/items/ToolController.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

void RoomMakeItem::setData(const _MAKE_LEVEL_INFO& recipe, int chosenIndex) {
    m_recipe = recipe;
    auto& item = tools().getToolInfoById(recipe.itemId);
    m_name->setString(item.getName());
    m_count->setString(CC_CMDITOA(item.getCNT()));
    m_icon->setFrame(CCLoadSprite::getSF(item.icon + ".png"));
    for (auto& picture : {m_icon, m_frame}) picture->setGrey(isLocked(recipe));
    // A cell that is filled again would otherwise pile one level icon on another.
    m_levelPlace->removeAllChildren();
    if (recipe.buildingType == BuildingType::Forge && !item.iconLv.empty()) showIcon(m_levelPlace, item.iconLv + ".png", 44);
    showMarks(getIdx() == chosenIndex);
}

void RoomMakeItem::onTapped() {
    playSoundEffect("currency");
    // A locked item keeps its mark unseen, so that it still counts as new once it can be made.
    if (!isLocked(m_recipe)) {
        m_newMark->setVisible(false);
        newMark().see();
    }
    // The quest step is reached even by a tap on a locked item.
    if (isQuestTarget()) TaskGuideController::share()->reached();
}

void RoomMakeItem::bindLayout(LayoutBinder& layout) {
    layout.member("dikuang_bingzhong", m_frame);
    layout.member("dikuang_bingzhong_xuanzhong", m_selection);
    layout.member("iconItem", m_icon);
    layout.member("curItemName", m_name);
    layout.member("curItemCnt", m_count);
    layout.member("Sprite_1", m_newMark);
    layout.member("levelPlace", m_levelPlace);
    layout.member("handPlace", m_handPlace);
    layout.handler("onInfoClick", this, &RoomMakeItem::onInfoClick);
}

void RoomMakeItem::showMarks(bool isChosen) {
    m_selection->setVisible(isChosen);
    if (isChosen) getAnimationManager()->play("blink");
    else getAnimationManager()->stop();
    // Owning at least one piece counts as knowing the item, as does an earlier tap.
    bool isKnown = tools().getToolInfoById(m_recipe.itemId).getCNT() > 0 || newMark().wasSeen();
    m_newMark->setVisible(!isLocked(m_recipe) && !isKnown);
    TaskGuideController::share()->pointAt(m_handPlace, isQuestTarget());
}

void RoomMakeItem::onInfoClick() {
    playSoundEffect("currency");
    openPopup(toolInfoPopUp::create(m_recipe.itemId));
}

bool RoomMakeItem::isQuestTarget() const {
    auto* guide = TaskGuideController::share();
    // The target's value is an item id here, and counts just while a target is set.
    return guide->target != TaskGuideController::nothing && guide->targetBuildType == m_recipe.itemId;
}

bool toolInfoPopUp::init(int itemId) {
    // Looked up by findTool, which can give null; init then fails before any label is touched.
    auto* item = tools().findTool(itemId);
    if (!item || !setLayout("roomMakeDialog.csb")) return false;
    showIcon(m_icon, item->icon + ".png", 110);
    m_name->setString(item->getName());
    m_description->setString(item->getDescription());
    closeOnTapOutside(m_panel);
    return true;
}

void toolInfoPopUp::bindLayout(LayoutBinder& layout) {
    layout.member("Image_1", m_panel);
    layout.member("itemIcon", m_icon);
    layout.member("dialog_text", m_name);
    layout.member("itemSrc", m_description);
}
