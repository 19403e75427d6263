/*
 * Draws one soldier type in a grid, with its look depending on the purpose of the list. setData
 * fills the cell and then calls showFigure and showMarks, which rely on the id and the selection
 * it has set. A tap reports a reached quest target and retires the mark of a new type, while the
 * details button opens a popup of its own.
 */
#include "game/troops/soldiers/RoomArmyMainItem.h"

#include "game/base/text/NumberTexts.h"
#include "game/battle/BattleRole.h"
#include "game/buildings/FunBuildController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/troops/ArmyController.h"
#include "game/troops/soldiers/SoldierInfoView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

void RoomArmyMainItem::bindLayout(LayoutBinder& layout) {
    layout.member("dikuang_bingzhong_1", m_frame);
    layout.member("dikuang_bingzhong_xuanzhong", m_selection);
    layout.member("Sprite_2", m_icon);
    layout.member("Text_1", m_name);
    layout.member("Text_2", m_count);
    layout.member("Text_3", m_strength);
    layout.member("Sprite_newMark", m_newMark);
    layout.member("Sprite_1", m_promoteMark);
    layout.member("Button_1", m_details);
    layout.member("handPlace", m_handPlace);
    layout.handler("onDetailsClick", this, &RoomArmyMainItem::onDetailsClick);
}

void RoomArmyMainItem::setData(const std::string& id, Purpose purpose, const std::string& chosenId) {
    // Stored before the rest because the new mark, the quest check, the figure and the details
    // button all work from m_id.
    m_id = id;
    auto* type = ArmyController::findSoldiers(id);
    if (!type) return;
    m_icon->setFrame(CCLoadSprite::getSF(type->getIcon()));
    // Grey means that the barracks are too low for the type. Special types are exempt, and so is
    // the whole promotion list.
    bool isLocked = purpose != Purpose::Promotion && type->building > barracksLevel() && specialOf(*type) == 0;
    for (auto& picture : {m_icon, m_frame}) picture->setGrey(isLocked);
    m_name->setString(type->getName());
    // Training counts the soldiers on the march too: 100 at home and 40 away show 140 there, but
    // 100 in the other lists.
    m_count->setString(CC_CMDITOA(type->free + (purpose == Purpose::Training ? type->march : 0)));
    // Level 0 shows nothing, level 3 shows "+3", and a type that cannot be strengthened further
    // shows "MAX".
    m_strength->setString(type->level == 0 ? "" : canBeStrengthened(*type) ? fmt::format("+{}", type->level) : "MAX");
    // While the guide has a current step the details cannot be opened, so the player is not led
    // away from it.
    m_details->setTouchEnabled(GuideController::share()->getCurGuideID().empty());
    // This comes before showMarks, which reads the selection's visibility to decide on the
    // blinking.
    m_selection->setVisible(id == chosenId);
    showFigure(id == chosenId && purpose == Purpose::Training);
    showMarks(*type, purpose);
}

void RoomArmyMainItem::showFigure(bool isWanted) {
    constexpr int figureTag = 245;
    int armyId = intOf(m_id);
    auto* column = m_icon->getParent();
    // The tag finds the figure of an earlier call; without the removal a cell that is filled twice
    // would show two.
    column->removeChildByTag(figureTag);
    auto* figure = isWanted ? BattleRole::createModel(armyId, m_icon->getFrame()) : nullptr;
    // The picture gives way only when a model was really made, so the cell is not left empty when
    // there is none.
    m_icon->setVisible(!figure);
    if (!figure) return;
    figure->setScale(roleConfig().getDesigner(armyId)->iconScale);
    figure->setPosition(m_icon->getPosition());
    column->addChild(figure, 100, figureTag);
}

void RoomArmyMainItem::showMarks(const ArmyInfo& type, Purpose purpose) {
    bool canRise = purpose == Purpose::Promotion && rankOf(type) < GlobalData::getMaxRankLevel();
    bool isOffered = purpose == Purpose::Promotion ? canRise : type.building <= barracksLevel();
    // Having some, at home or away, counts as knowing the type, even if the mark was never tapped.
    bool isKnown = type.free + type.march > 0 || newMark().wasSeen();
    m_newMark->setVisible(isOffered && type.building != 0 && !isKnown);
    m_promoteMark->setVisible(canRise);
    // Blinking serves both the promotion mark and the selection, so it stops only when neither is
    // shown.
    if (canRise || m_selection->isVisible()) getAnimationManager()->play("blink");
    else getAnimationManager()->stop();

    // Called for cells that are no target as well, with false.
    TaskGuideController::share()->pointAt(m_handPlace, purpose != Purpose::Promotion && isQuestTarget());
}

void RoomArmyMainItem::onTapped() {
    playSoundEffect("currency");
    if (isQuestTarget()) TaskGuideController::share()->reached();
    // A type still beyond the barracks keeps its unseen state, so its mark can appear once the
    // barracks are high enough.
    if (auto* type = ArmyController::findSoldiers(m_id); type && type->building <= barracksLevel()) {
        m_newMark->setVisible(false);
        newMark().see();
    }
}

void RoomArmyMainItem::onDetailsClick() {
    playSoundEffect("currency");
    int castle = city().getItemIdByType(BuildingType::Main);
    openPopup(SoldierInfoView::create(ArmyController::findSoldiers(m_id), castle));
}

bool RoomArmyMainItem::isQuestTarget() const { return integerOf(m_id) == TaskGuideController::share()->targetItemId; }
