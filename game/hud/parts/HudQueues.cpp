/*
 * Fills the queue cells of the city and the list of marches on the world map. A renewal of the
 * list starts from nothing: the old rows go, the marches under way are counted, rows are added as
 * far as there is room, the background and the folding title are fitted to them, and the map
 * overlay and the rolling notices are told which space is taken. Folding changes one flag and runs
 * the same renewal. A touch listener puts the renewal off while a finger rests on the list.
 */
#include "game/hud/parts/HudQueues.h"

#include "engine/base/Log.h"
#include "engine/input/EventDispatcher.h"
#include "engine/scene/Scheduler.h"
#include "engine/widgets/Label.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/WindowSize.h"
#include "game/buildings/queues/BuildQueueCell.h"
#include "game/buildings/queues/BuildQueueView.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/hud/notices/RollingNotices.h"
#include "game/hud/UIComponent.h"
#include "game/models/city/MarchQueueType.h"
#include "game/models/State.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/scripts/LuaController.h"
#include "game/texts/Hud.h"
#include "game/ui/controls/Taps.h"
#include "game/world/map/MapOverlay.h"
#include "game/world/map/TilePanels.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

#include <fmt/format.h>

using namespace engine;

namespace {

constexpr int marchesWhenFolded = 2;
constexpr float rowHeight = 59;

bool isUnderWay(const QueueInfo& queue) {
    auto march = world().findMarch(queue.uuid);
    bool needsNoRow = march && march->marchType == MethodType8;  // black knights
    return QueueType::isMarch(queue.type) && !needsNoRow && QueueProgress(&queue).secondsLeft > 0;
}

/// More marches would cover the title of the menu.
int marchesAboveMenu() {
    constexpr float aboveRows = 145;
    float menuTop = WorldMapView::instance()->panels().getMenuTop();
    // What is left above the menu is cut down to whole rows: a window 1000 high with the menu at
    // 737 leaves 118, which is two rows, and with the menu at 770 it leaves 85, which is one. A
    // higher menu can make the number negative, and the clamp turns that into 0.
    return std::clamp(int((windowSize().height - aboveRows - menuTop) / rowHeight), 0, marchesWhenFolded);
}

constexpr int cellTag = 1;

/// Puts a new cell for a queue in the place of the old one, or only takes that away.
void renewCell(Node* parent, int queue, Vec2 place, bool refill) {
    // The cell is found by its tag, so other children of the parent stay where they are.
    parent->removeChildByTag(cellTag);
    auto* cell = refill ? BuildQueueCell::create(queue) : nullptr;
    if (!cell) return;
    cell->setPosition(place);
    parent->addChild(cell, 0, cellTag);
}

Vec2 anchorOf(const Node* node) {
    auto [width, height] = node->getContentSize();
    return {width * node->getAnchorPoint().x, height * node->getAnchorPoint().y};
}

}  // namespace

HudQueues::HudQueues(const HudNodes& nodes) : m_nodes(nodes), m_touches(TouchListener::create()) {
    m_touches->takesQuickTaps = true;
    m_touches->onBegan = [this](Touch* touch) { return m_isTouched = isSeenAt(m_nodes["m_queueCell"], touch->getLocation()); };
    m_touches->onEnded = m_touches->onCancelled = [this](Touch*) { m_isTouched = false; };
    EventDispatcher::shared().addListener(m_touches, INT_MIN);  // the buttons keep the finger to themselves
}

// The listener's functions hold a bare pointer to this object, so they must not outlive it.
HudQueues::~HudQueues() { EventDispatcher::shared().removeListener(m_touches); }

void HudQueues::updateBuildState(bool refill) {
    auto *village = m_nodes["m_skillNode"], *siege = m_nodes["allance_wanfa"];
    renewCell(m_nodes["m_buildNode"], BuildQueueCell::firstQueue, {60, 20}, refill);
    renewCell(village, BuildQueueCell::villageQueue, anchorOf(village), refill);
    renewCell(siege, BuildQueueCell::siegeEntry, anchorOf(siege), refill);

    auto* guide = TaskGuideController::share();
    bool isVillageWanted = guide->target == TaskGuideController::Artifact || guide->target == TaskGuideController::Collecting;
    // Comes after the cell has been renewed, so that the guide is added to a node that already has
    // its new content.
    if (refill && isVillageWanted) guide->addForTaskGuide(village);
}

void HudQueues::onCreateCropSceneUI() {
    // A renewal would remove the view under the finger, so it is tried again shortly, until the
    // touch has ended or been cancelled.
    if (m_isTouched) return Scheduler::shared().scheduleOnce(this, &HudQueues::listAgain, 0);
    m_nodes["m_queueCell"]->removeAllChildren();
    m_nodes.hide({"m_cdBG", "m_expansionNode"});
    m_marchCount = 0;
    if (isInWorld()) listMarches();  // no other scene shows them
    keepMarchesClear();
}

void HudQueues::listMarches() {
    // An open menu decides before the folding does, so even an unfolded list is cut to two rows or
    // fewer while the menu is there.
    int room = isMapMenuOpen() ? marchesAboveMenu() : m_isFolded ? marchesWhenFolded : INT_MAX;
    for (auto& [id, queue] : state().allQueuesInfo) {
        if (!isUnderWay(queue)) continue;
        if (m_marchCount < room) addMarch(queue, m_marchCount);
        // Marches without room are counted too, since the title tells how many more there are.
        ++m_marchCount;
    }
    if (int shown = std::min(m_marchCount, room); shown > 0) frameMarches(shown);
}

void HudQueues::keepMarchesClear() const {
    auto *background = m_nodes["m_cdBG"], *folding = m_nodes["m_cdExpansion"];
    // The upper left corner of the window stands for an empty list; the notices then get a
    // distance of 0.
    Vec2 corner(0, windowSize().height);
    if (background->isVisible()) corner = background->toWorld({background->getContentSize().width, 0});
    if (m_nodes.isVisible("m_expansionNode")) corner.y = folding->toWorld({}).y;
    if (auto* map = WorldMapView::instance()) map->overlay().keepClearOfMarches(corner);
    auto& notices = scripts().notices();
    if (isMapMenuOpen()) notices.keepAboveMenu();
    else notices.keepBelowMarches(windowSize().height - corner.y);
}

void HudQueues::frameMarches(int shown) {
    auto* background = m_nodes["m_cdBG"];
    background->setVisible(true);
    background->setContentSize({background->getContentSize().width, rowHeight * float(shown)});
    logInfo("shakelog: count {}", m_marchCount);

    int more = m_marchCount - shown;
    // Two marches or fewer that are all shown leave nothing to fold. With five marches, the folded
    // list offers 3 more, and the unfolded one offers to show fewer.
    if (more == 0 && m_marchCount <= marchesWhenFolded) return;
    auto title = more > 0 ? fmt::format("{} {}", more, textFor(Text::moreQueues)) : textFor(Text::fewerQueues);
    m_nodes.get<Label>("m_lbExpansion")->setString(title);
    m_nodes.setVisible("m_sprExpansion", more > 0);
    m_nodes.setVisible("m_sprPack", more == 0);
    // With two rows the title is level with the background's position; each further row moves it
    // down by 59, so five rows put it 177 lower.
    m_nodes["m_expansionNode"]->setPosition(0, background->getPositionY() - rowHeight * float(shown - marchesWhenFolded));
    m_nodes.show({"m_expansionNode"});
}

void HudQueues::addMarch(const QueueInfo& queue, int row) {
    auto* view = BuildQueueView::create(queue.qid, queue.type);
    if (!view) return;
    view->setTag(queue.qid);
    view->setPosition(0, -20 - rowHeight * float(row));
    m_nodes["m_queueCell"]->addChild(view);
}

/// Folds the list of marches, or unfolds it. Whoever wants to see all of it is done with the menu that hides it.
void HudQueues::onCDExpansion() {
    hud().onCancelMoveBuild();
    // Has to be worked out before the menu is closed: with an open menu the list ends up unfolded,
    // whatever it was before.
    m_isFolded = !m_isFolded && !isMapMenuOpen();
    if (isMapMenuOpen()) WorldMapView::instance()->panels().closeMenu();
    onCreateCropSceneUI();
}
