/*
 * Puts the city scene together from a backdrop, a camera that carries the castle, the weather and
 * the buttons of a room. Taps and moves come from the camera: a tap goes on to the castle, a move
 * to the backdrop and the weather, and it may hide the buttons. Requests to see a building move
 * the camera first and open the room by a timer. `onExit` saves the view, and the next
 * `initBaselayer` restores it.
 */
#include "game/castle/MainLayer.h"

#include "engine/system/Clock.h"
#include "engine/widgets/Widget.h"
#include "game/alliance/joining/AlertAddAllianceView.h"
#include "game/alliance/News.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/LocalTime.h"
#include "game/base/News.h"
#include "game/base/WindowSize.h"
#include "game/battle/RoleConfig.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/castle/BattleFiledLayer.h"
#include "game/castle/CastleLayer.h"
#include "game/castle/CityBackdrop.h"
#include "game/castle/CityWeather.h"
#include "game/castle/GameConfig.h"
#include "game/castle/rooms/CastleRoom.h"
#include "game/castle/rooms/RoomButtons.h"
#include "game/equipment/forge/EquipFinishView.h"
#include "game/events/ActivityController.h"
#include "game/login/DynamicResourceController.h"
#include "game/login/packages/UpdateManager.h"
#include "game/lord/LevelNews.h"
#include "game/lord/LordCommands.h"
#include "game/lord/News.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/research/ScienceController.h"
#include "game/research/ScienceListView.h"
#include "game/texts/castle/Buildings.h"
#include "game/texts/castle/City.h"
#include "game/troops/campaign/CarbonPopView.h"
#include "game/troops/MilitiaCall.h"
#include "game/troops/training/ProductionSoldiersView.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundController.h"
#include "game/world/WorldController.h"

#include <ctime>

using namespace engine;

namespace {

// The weather lies over the castle, which the camera carries, but under the buttons.
enum CityZ : int { BackdropZ = -990, CameraZ = -1, WeatherZ = 0, ButtonsZ = 2 };
constexpr int castleZ = 100;  // on the camera

// Counted in calls of `update`: at 60 frames a second the clock is checked each second and the
// weather drawn every 40 seconds.
constexpr int framesBetweenClockChecks = 60;
constexpr int framesBetweenWeathers = 2400;
constexpr float openingPause = 0.1f;  // between the view's arrival and the room's buttons
constexpr float dragThatHidesButtons = 10;

// The city built last. It owns nothing; the destructor clears it.
MainLayer* current = nullptr;

}  // namespace

MainLayer* shownCity() { return shownScene<MainLayer>(); }

// May build a city that is in no scene yet, whereas `shownCity` asks for the scene on show.
MainLayer* MainLayer::getInstance() { return current ? current : create(); }

MainLayer::MainLayer() { current = this; }

MainLayer::~MainLayer() {
    // A new city may be built before the old one is gone; the check keeps the old one from
    // clearing the new one's pointer.
    if (current == this) current = nullptr;
}

bool MainLayer::init() {
    ParticleController::initParticle();
    if (!initBaselayer()) return false;
    addMoveScene();
    // `copyId` is set to 0 as it is read, so the campaign view opens once and not at each return
    // to the city.
    if (std::exchange(roleConfig().copyId, 0) > 0) showCarbonView();
    showgotoItemTypeView();
    return true;
}

bool MainLayer::initBaselayer() {
    m_backdrop = CityBackdrop::create();
    m_weather = CityWeather::create();
    m_camera = BattleFiledLayer::create();
    m_castle = CastleLayer::create(this);
    // Without a castle `init` fails here, before anything is added. The buttons need the castle,
    // so they come after it.
    if (!m_castle) return false;
    m_buttons = RoomButtons::create(m_castle);
    addChild(m_backdrop, BackdropZ);
    addChild(m_camera, CameraZ);
    addChild(m_weather, WeatherZ);
    addChild(m_buttons, ButtonsZ);

    auto& preset = GameConfig::getInstance()->town;
    auto [width, height] = windowSize();
    m_camera->setRect(preset.rect.width, preset.rect.height);
    m_camera->setMinMaxStartScale(preset.minScale, preset.maxScale, preset.startScale);
    // The preset counts from the middle of the screen: a `startX` of -100 on a window 640 wide
    // gives 220.
    m_camera->setPosition(width / 2 + preset.startX, height / 2 + preset.startY);
    m_camera->addChild(m_castle, castleZ);
    // Both callbacks use the castle, buttons, backdrop and weather, so they are set once those
    // exist.
    m_camera->addClicked([this](Vec2 onScreen) { onTap(onScreen); });
    m_camera->addMoveCall([this](Vec2 view) { onPosChanged(view); });

    auto& saved = city().camera;
    // A saved x of `nowhere` means that no view has been saved yet. `startGuide` uses the flag to
    // greet the player on the first entry only.
    m_isFirstEntry = saved.x == CityCamera::nowhere;
    if (!m_isFirstEntry) {
        // The saved view replaces the preset's scale and position; the field's size and the zoom
        // limits stay.
        m_camera->setScale(saved.scale);
        m_camera->setPosition(float(saved.x), float(saved.y));
    }
    m_camera->startUpdate();
    return true;
}

void MainLayer::onMoveToBuildAndPlay(int buildingKey, bool open) {
    // The key is narrowed to its type, so the camera goes to the room that the castle gives for
    // that type.
    if (auto* room = getRoomByType(FunBuildController::typeOfKey(buildingKey))) onMoveToBuildAndPlayByPos(room->position, open);
}

float MainLayer::onMoveToBuildAndPlayByPos(int position, bool open) {
    auto* room = m_castle->getRoomByPos(position);
    if (!room) return 0;
    // This is how long the camera travels, and the caller gets it back; without a room it is 0. A
    // journey of 0.5 seconds opens the room after 0.6.
    float seconds = m_camera->movePosToMid(room->home, true);
    m_roomToOpen = room;
    if (open) scheduleOnce(&MainLayer::openRoom, seconds + openingPause);
    return seconds;
}

void MainLayer::openRoomFor(int buildingType) {
    auto* room = getRoomByType(buildingType);
    // If the player has no such building yet, a free room that could take it is opened instead.
    if (!room) room = m_castle->getFreeRoomFor(buildingType);
    if (room) onMoveToBuildAndPlayByPos(room->position, true);
}

void MainLayer::openRoom(float) { m_castle->showRoomButton(m_roomToOpen); }

void MainLayer::showButtons(_CASTLE_ROOM* room) {
    // `onPosChanged` measures drags from here to decide when the buttons go.
    m_viewAtButtons = m_camera->getPosition();
    // An opening that is still due would otherwise replace these buttons with those of
    // `m_roomToOpen`.
    unschedule(&MainLayer::openRoom);
    m_buttons->showButtons(room);
}

void MainLayer::hideButtons(bool stopOpen) {
    m_buttons->hideButtons();
    // With `stopOpen` false a due opening survives. `onPosChanged` needs that, as the view may be
    // moving towards the very room that is to open.
    if (stopOpen) unschedule(&MainLayer::openRoom);
}

bool MainLayer::leaveRoom() {
    // An opening that is only due counts as a visit as well, so leaving cancels it. The result
    // tells whether there was anything to leave.
    if (!isVisitingRoom()) return false;
    hideButtons();
    return true;
}

void MainLayer::actInRoom(const _CASTLE_ROOM& room, RoomAction action) {
    unschedule(&MainLayer::openRoom);
    m_buttons->actIn(&room, action);
}

bool MainLayer::bringIntoSight(const _CASTLE_ROOM& room) {
    // False means that the view stays put: rooms are being moved, the tutorial runs or the room
    // can be seen well enough. True means that the camera is on its way and the buttons will
    // follow.
    if (m_mode == MoveRooms || GuideController::share()->isInTutorial() || isInSight(room)) return false;
    onMoveToBuildAndPlayByPos(room.position, true);
    return true;
}

/// Whether no more of the room is hidden than must be, between the buttons that it is about to show and the HUD's offers.
bool MainLayer::isInSight(const _CASTLE_ROOM& room) const {
    constexpr float aboveButtons = 250, belowOffers = 190, tolerance = 10;
    auto shows = [](float from, float to, float least, float most) {
        // What shows must come within 10 of the room's length or of the gap, whichever is smaller.
        // In a gap from 250 to 950, a room from 200 to 400 shows 150 of the 190 it needs and
        // fails; one from 200 to 1000 shows 700 of 690 and passes.
        return std::min(to, most) - std::max(from, least) >= std::min(to - from, most - least) - tolerance;
    };
    auto [width, height] = room.node->getContentSize();
    // Both corners go through the castle's `toWorld`, so the present scroll and zoom count.
    Vec2 corner{width / 2, height / 2}, low = m_castle->toWorld(room.home - corner), high = m_castle->toWorld(room.home + corner);
    Size window = windowSize();
    return shows(low.x, high.x, 0, window.width) && shows(low.y, high.y, aboveButtons, window.height - belowOffers);
}

bool MainLayer::isShowingButtons() const { return m_buttons->isShown(); }
bool MainLayer::isVisitingRoom() const {
    // A room counts as visited from the moment its opening is scheduled, not only once its buttons
    // show.
    return isShowingButtons() || Scheduler::shared().isScheduled(this, &MainLayer::openRoom);
}

_CASTLE_ROOM* MainLayer::getRoomByType(int buildingType) const { return m_castle->getRoomByType(buildingType); }

Node* MainLayer::getBuildById(int id) const {
    constexpr int firstType = 100;
    // One number serves for two things: from 100 up it is a building type, below that a room's
    // position.
    auto* room = id >= firstType ? m_castle->getRoomByType(id) : m_castle->getRoomByPos(id);
    return room ? room->node.get() : nullptr;
}

Node* MainLayer::getBuildNameById(int buildingType, std::string_view buttonName) const {
    auto* room = m_buttons->getRoom();
    // The buttons belong to one room at a time, so a button is found only while the room on show
    // has this building type.
    bool isOfType = room && FunBuildController::typeOfKey(room->buildingKey) == buildingType;
    return isOfType ? m_buttons->getChildByName(buttonName) : nullptr;
}

void MainLayer::onTap(Vec2 onScreen) {
    // While a view is open, a tap neither reaches the castle nor clears the task guide's target.
    if (isAnyViewOpen()) return;
    TaskGuideController::share()->target = TaskGuideController::nothing;
    // The castle gets the point in the camera's own space, so scroll and zoom are already taken
    // out.
    m_castle->onTap(m_camera->toNode(onScreen));
}

void MainLayer::onPosChanged(Vec2 view) {
    float scale = m_camera->getScale();
    // Zooming moves the view as well, so a change of scale starts the measuring of the drag anew.
    if (std::exchange(m_scale, scale) != scale) m_viewAtButtons = view;  // who zooms has not left the room
    // Measured from where the buttons appeared, not from the last move, so small steps add up: 8
    // and then 5 to the same side make 13 and hide them.
    Vec2 dragged = view - m_viewAtButtons;
    bool isFar = std::abs(dragged.x) > dragThatHidesButtons || std::abs(dragged.y) > dragThatHidesButtons;
    if (m_buttons->isShown() && isFar) hideButtons(false);
    m_backdrop->onPosChanged(view, scale);
    m_weather->setSunAngle(view, scale);
}

void MainLayer::update(float) {
    // Asked at each frame, so the camera is free again as soon as the guide has no current step.
    m_camera->setLocked(!GuideController::share()->getCurGuideID().empty());
    ++m_frames;
    if (m_frames % framesBetweenClockChecks == 0) checkDayTime();
    if (m_frames % framesBetweenWeathers == 0) m_weather->showWeather();
}

// The clock counts in milliseconds, while `localTime` takes seconds.
void MainLayer::checkDayTime() { m_weather->checkDayTime(localTime(Clock::shared().wallTime() / 1000).tm_hour); }

void MainLayer::onEnter() {
    // With no delay, but through the scheduler, so the guide starts after this method has done its
    // work.
    if (!GuideController::share()->isInTutorial()) scheduleOnce(&MainLayer::startGuide, 0);
    resourcePacks().sendGetCommonCMD();  // a pack that the city's screens show may have been withdrawn
    sounds().playBGMusic("castle");
    // `update` would first look at the clock after 60 frames. Asking now, before the weather is
    // drawn, has the sun up or down from the start.
    checkDayTime();
    m_weather->showWeather();
    scheduleUpdate();
}

void MainLayer::onExit() {
    // Positions are cut to whole numbers. Once they are saved, x no longer says `nowhere`, and the
    // next city isn't taken for a first entry.
    city().camera = {m_camera->getScale(), int(m_camera->getPositionX()), int(m_camera->getPositionY())};
    // Also cancels the weather's own timer.
    m_weather->clearDrop();
}

void MainLayer::showCarbonView() { openFullView(CarbonPopView::create()); }

void MainLayer::showgotoItemTypeView() {
    // Views that were kept for the return to the city come back, except in the tutorial, which
    // drops them.
    if (GuideController::share()->isInTutorial()) popups().forgetKept();
    else popups().bringBackKept();
    // Advice is reset as it is read, so it opens a view once. Without barracks `Train` does
    // nothing, whereas `Research` without an academy tells the player to build one.
    switch (std::exchange(state().gotoItemType, DefeatAdvice::None)) {
        case DefeatAdvice::None: break;
        case DefeatAdvice::Train:
            if (int barracks = city().getItemIdByType(BuildingType::Barracks); barracks > 0)
                openFullView(ProductionSoldiersView::create(barracks));
            break;
        case DefeatAdvice::Equip:
        case DefeatAdvice::Talents: openFullView(GeneralsPopupView::create()); break;
        case DefeatAdvice::Research:
            if (int academy = city().getItemIdByType(BuildingType::Research); academy > 0)
                openFullView(ScienceListView::create(academy));
            else CCCommonUtils::flyWarning(textFor(Text::buildAcademyFirst));
            break;
    }
}

void MainLayer::startGuide(float) {
    // A negative x means that the city has no place on the map yet; then neither the guide nor any
    // greeting starts.
    if (world().ownCityPoint.x < 0) return;
    // Comes before `greet`, since starting the guide may begin the tutorial, and that keeps the
    // greeting away.
    if (rowFor("game_guide")->integer("on") != 0) GuideController::share()->start();
    if (!m_isFirstEntry) return;
    if (LevelNews::areDue()) post(News::levelRose);
    MilitiaCall::announce();
    if (!GuideController::share()->isInTutorial()) greet();
    showForgedItem();
    tellOfWorkDone();
}

/// Shows what a player sees first after log-in: an invitation into an alliance, or the day's events.
void MainLayer::greet() {
    // The invitation takes the place of the day's events: after it the method returns.
    if (player().isfirstJoin == 1 && !player().isFromChatJoinAlliance && !player().isInAlliance()) {
        openPopup(AlertAddAllianceView::create());
        post(News::helpCallsCounted);
        return;
    }
    auto* view = popups().getCurrentPopupView();
    // Any waiting view counts, as does an open one about a new level; the events then stay away.
    bool hearsOfLevel = popups().hasWaitingViews() || (view && view->isLevelUp());
    if (!hearsOfLevel && state().analyticID != "common") events().showEnterView();
}

/// Tells what scholars and healers have finished while the player was away.
void MainLayer::tellOfWorkDone() {
    // Only the queue's id comes back; what was studied stands under that id in
    // `loginFinishedQueues`.
    if (auto scholars = queues().getLoginFinishQueueUuId(QueueType::Research); !scholars.empty())
        ScienceController::tellOfLevel(intOf(queues().loginFinishedQueues[scholars]));
    if (!queues().getLoginFinishQueueUuId(QueueType::Healing).empty()) CCCommonUtils::flyWarning(textFor(Text::woundedAreWell));
}

/// Shows what the forge has finished while the player was away.
void MainLayer::showForgedItem() {
    auto queue = queues().getLoginFinishQueueUuId(QueueType::Forging);
    if (queue.empty()) return;
    // As with research, the value under the queue's id tells what was made.
    popups().pushPop(EquipFinishView::create(intOf(queues().loginFinishedQueues[queue])), true);
}

// Nothing in the game calls these.

float MainLayer::getBaseLayerScale() const { return m_camera->getScale(); }

Vec2 MainLayer::getRoomScreenPosByTexture(const Node* roomNode) const {
    auto* room = m_castle->getRoomByTexture(roomNode);
    // An unknown node gives the point 0, 0, which can't be told from a room that really lies
    // there.
    return room ? m_camera->toWorld(room->home) : Vec2{};
}

void MainLayer::downloadXML() {
    logInfo("MainLayer::downloadXML.....");
    startTableUpdate();
}

void MainLayer::updateLevelRef() {
    // With `levelUp` at 4 and the player at level 5 the command goes out; when they are equal
    // nothing is sent.
    if (state().lordInfo.levelUp < player().level) (new UserLevelRewardCommand)->sendAndRelease();
}
