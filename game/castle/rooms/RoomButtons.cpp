/*
 * Builds the row of buttons for a selected castle room, slides it in and out, and carries out what
 * is pressed. showButtons asks which actions the room offers; a press goes through act, which
 * opens a view, calls for help or leads on to the speed-up methods. The room is held by a bare
 * pointer that hideButtons leaves in place, so it must outlive its buttons and an open price
 * dialog. Once a second followWork compares the job remembered in m_job with the present one, and
 * the row leaves when they differ.
 */
#include "game/castle/rooms/RoomButtons.h"

#include "engine/scene/Actions.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/war/AllianceWarView.h"
#include "game/alliance/war/YuanJunDetailView.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/FunBuildView.h"
#include "game/buildings/income/CollectionInfoView.h"
#include "game/buildings/queues/PropSpeedupView.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/buildings/status/ItemStatusView.h"
#include "game/buildings/watchtower/WatchtowerView.h"
#include "game/castle/CastleLayer.h"
#include "game/castle/popups/RoomBuild.h"
#include "game/castle/popups/RoomMake.h"
#include "game/equipment/bag/EquipmentBagView.h"
#include "game/equipment/forge/EquipSiteView.h"
#include "game/events/PortActView.h"
#include "game/hud/UIComponent.h"
#include "game/items/workshop/ToolCreateView.h"
#include "game/models/GlobalData.h"
#include "game/quests/daily/DailyActiveView.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/research/ScienceListView.h"
#include "game/troops/BuildingHospitalPopUpView.h"
#include "game/troops/campaign/CarbonPopView.h"
#include "game/troops/HealthingView.h"
#include "game/troops/overview/RoomArmyMain.h"
#include "game/troops/training/AdvanceSoldierView.h"
#include "game/troops/training/ProductionSoldiersView.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/FinishNow.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundController.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

constexpr float slideSeconds = 0.3f;
constexpr float spacing = 120;  // of the row, which parts while it leaves
constexpr float leavingSpacing = 150;
constexpr Vec2 rightmost{550, 200};
constexpr size_t mostInRow = 5;  // the others stand above them
constexpr float rowHeight = 120;
constexpr auto goldMark = "goldMark";

/// Tells the button that takes gold from its neighbour, which takes items and has the same picture.
void addGoldMark(ControlButton* button) {
    // The mark sits at 82% of the button's width and height. It also serves as a flag:
    // offerFreeEnd takes a button that still carries it for one that still shows a price in gold.
    auto* gold = CCLoadSprite::createSprite("ui_gold.png");
    auto [width, height] = button->getContentSize();
    gold->setPosition(width * 0.82f, height * 0.82f);
    gold->setName(goldMark);
    button->addChild(gold);
}

// Empty when nobody works in the room, so both the start and the end of work show up as a change
// of this text.
std::string jobIn(const _CASTLE_ROOM& room) {
    auto work = speedUpOf(room);
    return work ? work->job : "";
}

void startQuickly(ControlButton* button, TimedAction* way, float delay = 0) {
    // Drops whatever the button is doing, so other actions, such as the removal in hideButtons,
    // have to be started after this call.
    button->stopAllActions();
    button->runAction(actions::sequence({actions::delay(delay), actions::easeIn(way, 0.1f)}));
}

}  // namespace

RoomButtons::RoomButtons(CastleLayer* castle) : m_castle(castle) { everySecond(this, &RoomButtons::followWork); }

void RoomButtons::showButtons(const _CASTLE_ROOM* room) {
    if (!room) return;
    m_room = room;
    m_job = jobIn(*room);
    // Asked before hideButtons, which empties m_buttons at once. With a row on show the new one
    // waits 0.3 seconds until the old one has slid out; otherwise it comes without delay.
    float delay = isShown() ? slideSeconds : 0;
    hideButtons();
    for (auto action : actionsOf(*room)) m_buttons.emplace_back(createButton(action));
    // Comes after hideButtons, which stops "underconstruction": the other way round, that sound
    // would be cut off as soon as it began.
    if (auto sound = soundOf(*room); !sound.name.empty()) sounds().playEffects(sound.name, sound.loops);
    sortButtons(delay);
    hud().updateTime();
    // A room whose type is not above 0 is reported by its position: type 7 gives "MC_7", while
    // type 0 at position 12 gives "MC_12".
    tellGuide(fmt::format("MC_{}", room->buildingType > 0 ? room->buildingType : room->position));
}

ControlButton* RoomButtons::createButton(RoomAction action) {
    auto look = lookOf(action, *m_room);
    auto* button = ControlButton::create();
    button->setName(look.name);
    CCCommonUtils::setButtonSprite(button, look.picture);
    button->setTitleFont("Arial_Bold_Border.fnt", 20);
    CCCommonUtils::setButtonTitle(button, textFor(look.title));
    auto [width, height] = button->getContentSize();
    CCCommonUtils::setButtonTitlePoint(button, {width / 2, height * 0.12f});
    auto speedUp = speedUpOf(*m_room);
    // Work that is free already gets no mark, and offerFreeEnd then finds nothing to change.
    if (action == RoomAction::GoldSpeedUp && speedUp && speedUp->gold > 0) addGoldMark(button);
    button->addHandler(ControlEvent::TouchUpInside, this, [=, this](Object*, ControlEvent) { press(action, look.name); });

    auto* guide = TaskGuideController::share();
    bool isOnlyChoice = m_room->buildingType == RoomOccupant::nothing;
    // In an empty room the guide gets each button, whatever its present target is.
    if (isOnlyChoice || guide->target == look.questTarget) guide->addForTaskGuide(button);
    return button;
}

void RoomButtons::sortButtons(float delay) {
    auto inRow = float(std::min(m_buttons.size(), mostInRow));
    for (size_t i = 0; i < m_buttons.size(); ++i) {
        // Five to a row, counted from the right: button 0 goes to (550, 200), button 4 to (70,
        // 200), and button 5 begins the next row at (550, 320).
        Vec2 place = rightmost + Vec2{-spacing * float(i % mostInRow), rowHeight * float(i / mostInRow)};
        // The whole row starts out shifted by its own width: three buttons begin 360 to the right
        // of their places, five or more begin 600 to the right.
        m_buttons[i]->setPosition(place + Vec2{spacing * inRow, 0});
        addChild(m_buttons[i]);
        startQuickly(m_buttons[i], actions::moveTo(slideSeconds, place), delay);
    }
}

// Works without buttons on show too: the sound stops and the castle's selection is cancelled in
// any case. The row counts as hidden at once, because m_buttons is emptied before the loop, while
// the buttons themselves stay children of this node until their slide ends.
void RoomButtons::hideButtons() {
    sounds().stopEffects("underconstruction");
    // The rightmost button goes farthest: three buttons head for x = 1000, 850 and 700, so their
    // gaps widen from 120 to 150 on the way.
    float x = rightmost.x + leavingSpacing * float(m_buttons.size());
    for (auto& button : std::exchange(m_buttons, {})) {
        button->setTouchEnabled(false);
        startQuickly(button, actions::moveTo(slideSeconds, {x, button->getPositionY() + 10}));
        // Has to follow startQuickly, which would stop it. The wait is as long as the slide, so a
        // button is removed when it has arrived.
        button->runAction(actions::sequence({actions::delay(slideSeconds), actions::removeSelf()}));
        x -= leavingSpacing;
    }
    m_castle->cancelChoseStatus();
    if (!isAnyViewOpen()) hud().CheckGuideUIShow();
}

/// Buttons for work that has ended leave: there is nothing to speed up any more, and other things can be done in the room.
void RoomButtons::followWork() {
    // Guards the next line: m_room is null until a room has been chosen, and after actIn m_job may
    // still belong to another room.
    if (!isShown()) return;
    if (jobIn(*m_room) == m_job) offerFreeEnd();
    else hideButtons();
}

/// Offers the end of some work for nothing, in its last minutes.
void RoomButtons::offerFreeEnd() {
    auto look = lookOf(RoomAction::GoldSpeedUp, *m_room);
    auto* button = dynamic_cast<ControlButton*>(getChildByName(look.name));
    auto* mark = button ? button->getChildByName(goldMark) : nullptr;
    auto speedUp = speedUpOf(*m_room);
    // Without a mark the button is absent, was free from the start or has been changed already, so
    // the change happens once for each button.
    if (!mark || !speedUp || speedUp->gold > 0) return;
    mark->removeFromParent();
    CCCommonUtils::setButtonTitle(button, textFor(look.title));
}

/// Whether the lord's level is too low for an action, which he is told. He stays in the room then.
bool RoomButtons::tellIfNotOpenYet(RoomAction action) const {
    // Only the second work depends on a level here, and only in the Main building and the tavern;
    // for the rest the answer is false and nothing is told.
    if (action != RoomAction::SecondWork) return false;
    if (m_room->buildingType == BuildingType::Main) return CollectionInfoView::tellIfNotOpenYet();
    return m_room->buildingType == BuildingType::Tavern && CarbonPopView::tellIfNotOpenYet();
}

void RoomButtons::press(RoomAction action, const char* name) {
    if (isAnyViewOpen()) return;
    playSoundEffect("currency");
    if (tellIfNotOpenYet(action)) return;
    // Worked out before the action runs, so the guide hears of the room as it was when the button
    // was pressed.
    int buildingType = FunBuildController::typeOfKey(m_room->buildingKey);
    act(action);
    tellGuide(fmt::format("BU_{}_{}", buildingType, name));
    // Gold is left out because offerSpeedUp and speedUpForGold decide themselves when the row
    // goes. At a building site it stays while the price dialog is open.
    if (action != RoomAction::GoldSpeedUp) hideButtons();
}

// Needs a room, as null is not checked. The tests that press makes for open views and the lord's
// level do not apply here. m_job keeps its old value, which followWork does not read while the row
// is empty.
void RoomButtons::actIn(const _CASTLE_ROOM* room, RoomAction action) {
    hideButtons();
    m_room = room;
    playSoundEffect("currency");
    act(action);
}

void RoomButtons::act(RoomAction action) {
    switch (action) {
        case RoomAction::Upgrade: return openFullView(RoomBuild::create(m_room->position));
        case RoomAction::GoldSpeedUp: return offerSpeedUp();
        case RoomAction::ItemSpeedUp: return openSpeedUpItems();
        case RoomAction::Work: return jumpToRoom();
        case RoomAction::SecondWork: return openSecondWork();
        case RoomAction::SignIn: return openPopup(PortActView::create());
        case RoomAction::Bonuses: return openFullView(ItemStatusView::create());
        case RoomAction::Reinforcements: return openFullView(YuanJunDetailView::create());
        case RoomAction::Equipment: return openFullView(EquipmentBagView::create());
        case RoomAction::Information: return openFullView(FunBuildView::create(m_room->buildingKey));
        case RoomAction::AskForHelp:
            // Looked up again at the press: the work may have ended since the button came, and
            // then no help is asked for.
            if (auto* work = findWorkToHelpWith(*m_room)) alliances().callHelp(work->qid);
    }
}

void RoomButtons::jumpToRoom() {
    int key = m_room->buildingKey;
    // For a type without a case nothing opens. The hospital has two screens, and the number of
    // healing queues decides between them.
    switch (m_room->buildingType) {
        case BuildingType::Main: return openFullView(RoomArmyMain::create(key));
        case BuildingType::Barracks:
        case BuildingType::Forts: return openFullView(ProductionSoldiersView::create(key));
        case BuildingType::Alchemist:
        case BuildingType::TradingPost: return openFullView(RoomMake::create(key));
        case BuildingType::Hospital:
            if (queues().getQueueNumByType(QueueType::Healing) > 0) return openFullView(HealthingView::create(key));
            return openFullView(BuildingHospitalPopUpView::create(key));
        case BuildingType::WarHall: return openFullView(AllianceWarView::create());
        case BuildingType::Forge: return openFullView(EquipSiteView::create());
        case BuildingType::Research: return openFullView(ScienceListView::create(key));
        case BuildingType::MaterialWorkshop: return openPopup(ToolCreateView::create());
        case BuildingType::Watchtower: return openFullView(WatchtowerView::create(key));
        case BuildingType::Tavern: return openFullView(DailyActiveView::create());
    }
}

void RoomButtons::openSecondWork() {
    switch (m_room->buildingType) {
        case BuildingType::Main: return CollectionInfoView::open();
        case BuildingType::Barracks: return openFullView(AdvanceSoldierView::create());
        case BuildingType::TradingPost: return alliances().openMarketView();
        case BuildingType::Forge: return openFullView(RoomMake::create(m_room->buildingKey));
        case BuildingType::Tavern: return openFullView(CarbonPopView::create());
    }
}

/// Offers to end the work for gold. The buttons stay while nobody works in the room, and at a building site until the player has
/// made up his mind about the price.
void RoomButtons::offerSpeedUp() {
    auto speedUp = speedUpOf(*m_room);
    if (!speedUp) return;
    // Work that costs nothing ends at once, without a dialog.
    if (speedUp->gold < 1) return speedUpForGold(speedUp->job);
    // The callback keeps the key of the work but not its price, which speedUpForGold looks up
    // again once the player agrees.
    auto* pay = Callback::create(this, [this, job = speedUp->job](Object*) { speedUpForGold(job); });
    // Finds the queue afresh at each call, so the time follows the work as it stands and not as it
    // was when the dialog opened.
    auto secondsLeft = [job = speedUp->job] { return QueueProgress(queues().findWorkOn(job)).secondsLeft; };
    askToFinishNow(secondsLeft, speedUp->price, pay);
    if (!m_room->isUnderConstruction()) hideButtons();
}

/// Ends the work for gold. The price is taken anew: it has fallen while the player thought about it.
void RoomButtons::speedUpForGold(const std::string& job) {
    auto speedUp = speedUpOf(*m_room);
    // Nothing is paid if the work has ended meanwhile, or if m_room now has another job because a
    // different room was chosen before the answer came.
    if (!speedUp || speedUp->job != job) return;
    playSoundEffect(speedUp->gold < 1 ? "determine" : "diamonds");
    // Comes before either payment. When gold is short the work goes on and the buttons stay.
    if (tellIfTooLittleGold(speedUp->gold)) return;
    // A building site is finished through the city by its building key, other work through its
    // queue.
    if (m_room->isUnderConstruction()) city().finishForGold(m_room->buildingKey, speedUp->gold);
    else queues().finishForGold(speedUp->queueId, speedUp->gold, SpeedUpFor::Anything);
    hideButtons();
}

void RoomButtons::openSpeedUpItems() {
    // Opens nothing if the work ended after the button came.
    if (auto speedUp = speedUpOf(*m_room))
        PropSpeedupView::show(getSPDTypeByBuildingState(*m_room), m_room->buildingKey, speedUp->queueId);
}
