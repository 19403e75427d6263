#include "game/troops/soldiers/RoomArmyMainItem.h"

#include "engine/scene/Actions.h"
#include "game/base/text/NumberTexts.h"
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
    m_id = id;
    auto* type = ArmyController::findSoldiers(id);
    if (!type) return;
    m_icon->setFrame(CCLoadSprite::getSF(type->getIcon()));
    bool isLocked = purpose != Purpose::Promotion && type->building > barracksLevel() && specialOf(*type) == 0;
    for (auto& picture : {m_icon, m_frame}) picture->setGrey(isLocked);
    m_name->setString(type->getName());
    m_count->setString(CC_CMDITOA(type->free + (purpose == Purpose::Training ? type->march : 0)));
    m_strength->setString(type->level == 0 ? "" : canBeStrengthened(*type) ? fmt::format("+{}", type->level) : "MAX");
    m_details->setTouchEnabled(GuideController::share()->getCurGuideID().empty());
    m_selection->setVisible(id == chosenId);
    sway(id == chosenId && purpose == Purpose::Training);
    showMarks(*type, purpose);
}

void RoomArmyMainItem::sway(bool isChosen) {
    using namespace actions;
    constexpr float seconds = 0.6f, degrees = 2;
    m_icon->stopAllActions();
    m_icon->setRotation(0);
    if (isChosen) m_icon->runAction(repeatForever(sequence({rotateTo(seconds, degrees), rotateTo(seconds, 0)})));
}

void RoomArmyMainItem::showMarks(const ArmyInfo& type, Purpose purpose) {
    bool canRise = purpose == Purpose::Promotion && rankOf(type) < GlobalData::getMaxRankLevel();
    bool isOffered = purpose == Purpose::Promotion ? canRise : type.building <= barracksLevel();
    bool isKnown = type.free + type.march > 0 || newMark().wasSeen();
    m_newMark->setVisible(isOffered && type.building != 0 && !isKnown);
    m_promoteMark->setVisible(canRise);
    if (canRise || m_selection->isVisible()) getAnimationManager()->play("blink");
    else getAnimationManager()->stop();

    TaskGuideController::share()->pointAt(m_handPlace, purpose != Purpose::Promotion && isQuestTarget());
}

void RoomArmyMainItem::onTapped() {
    playSoundEffect("currency");
    if (isQuestTarget()) TaskGuideController::share()->reached();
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
