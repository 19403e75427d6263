/*
 * Draws a row for one march of the player and refreshes it once a second. The row keeps just the
 * queue's id and looks up queue and march anew for each tick and tap, as either may be gone by
 * then. init checks the queue and loads the layout, showTime writes time, bar and button, and the
 * taps choose between speeding up, opening another view, moving the map and recalling. How a
 * speed-up is paid is fixed at creation and decides the layout, the price on the button and what
 * the button does.
 */
#include "game/buildings/queues/BuildQueueView.h"

#include "game/alliance/war/AllianceWarView.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/common/Queues.h"
#include "game/common/texts/Names.h"
#include "game/items/BuyAndUse.h"
#include "game/items/ToolController.h"
#include "game/items/use/UseCDToolView.h"
#include "game/models/city/MarchQueueType.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/castle/City.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/world/MarchMap.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/MarchRequests.h"
#include "game/world/commands/MoveCommands.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/marches/MarchSprites.h"
#include "game/world/marches/MarchWay.h"
#include "game/world/model/WinPointSkill.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/TileTexts.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

#include <cmath>

using namespace engine;
using namespace QueueType;

namespace {

// Only these two types can be sped up; the button offers something else for all others.
bool isOnItsWay(const QueueInfo& queue) { return queue.type == March || queue.type == LeavingVillage; }

/// Whether the march stays until it is recalled.
bool isEndless(const QueueInfo& queue) { return std::isinf(queue.updateTime); }

/// Whether troops camp to dig for treasure. Other camps have no end.
bool digsForTreasure(const QueueInfo& queue) { return queue.type == Stationed && !isEndless(queue); }

/// The march that the map shows in place of one of the player's: a rally's is its leader's, where that is on the map.
const MarchInfo& shownFor(const MarchInfo& march, const MarchSprites& sprites) {
    // For a rally, team is looked up as the id of the leader's march. If that march is unknown or
    // has no point on the map, the player's own is shown.
    auto* leader = march.marchType == MethodRallyStart ? world().findMarch(march.team) : nullptr;
    return leader && sprites.getMarchPoint(*leader) ? *leader : march;
}

// Without the world map nothing happens, and openTileIndex is left alone as well.
void goToTarget(const MarchInfo& march, bool opensMenu) {
    auto* view = WorldMapView::instance();
    if (!view) return;
    if (opensMenu) world().openTileIndex = march.targetIndex;
    view->gotoTilePoint(world().getPointIn(march.serverId, march.targetIndex), march.serverId);
}

void confirmReturn(const QueueInfo& queue, const MarchInfo& march) {
    auto question = textFor(digsForTreasure(queue) ? Text::askToRecallDiggers : Text::askToRecallTroops);
    // Id and tile are copied, since the march may be gone by the time the player answers.
    YesNoDialog::show(question, [uuid = march.uuid, tile = march.targetIndex] { TileActions::recall(uuid, tile); });
}

// A speed-up takes win points, or else the item that stands in for them

int pointsForSpeedUp() { return rowFor(WinPointSkill::SpeedUp)->integer("skill_point"); }
bool hasPoints() { return player().winPoint >= pointsForSpeedUp(); }
ToolInfo& speedUpItem() { return tools().getToolInfoById(rowFor(WinPointSkill::SpeedUp)->integer("item_id")); }

// Tries the points first, then an item that the player owns, and last offers to buy one. showPrice
// tests in the same order: change both together, or the button shows another price than the one
// that is taken.
void speedUpForPoints(const std::string& uuid, Node* button) {
    Waiting waiting(button);
    auto& item = speedUpItem();
    if (hasPoints()) return (new WinPointsUseCommand(WinPointSkill::SpeedUp, uuid))->sendAndRelease();
    if (item.getCNT() > 0) return MarchRequests::afterMarchSpeedUp(uuid, item.itemId);

    auto speedUp = [uuid, itemId = item.itemId] {
        MarchRequests::afterMarchSpeedUp(uuid, itemId);
        return true;
    };
    // Both callbacks ask for the seconds left when they run, not now: the march may arrive while
    // the player is still deciding.
    MarchWay way(uuid);
    buyAndUse(item.itemId,
              {.use = speedUp,
               .tellIfHindered = [way] { return SpeedUp::tellIfNotNeeded(way.secondsLeft()); },
               .isWanted = [way] { return way.secondsLeft() > 0; }},
              Text::askSpeedUpInstead);
}

}  // namespace

bool BuildQueueView::init(int queueId, int queueType, Pays pays) {
    // Both are set before setLayout, because bindLayout reads m_pays to decide which members to
    // bind.
    m_qid = queueId;
    m_pays = pays;
    if (!queue() || !setLayout(pays == Pays::WinPoints ? "MarchQueueCell" : "BuildQueueView")) return false;
    setAnchorPoint({0, 1});
    showIcon(m_icon, CCCommonUtils::getQueueIconByType(queueType), 40);
    everySecond(&BuildQueueView::showTime);
    if (pays == Pays::Items) onTap(m_bg, &BuildQueueView::onRowTap);
    return true;
}

void BuildQueueView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_nameLabel, m_timeLabel, m_bar, m_icon, m_bg, m_cdBtn));
    layout.handler("onButtonClick", this, &BuildQueueView::onButtonClick);
    // The members below stay null when items pay, which is why setBtnStr tests m_winPointNode.
    if (m_pays != Pays::WinPoints) return;
    layout.members(BY_NAME(m_winPointNode, m_btnTxt, m_wIcon, m_winPointTxt));
}

const QueueInfo* BuildQueueView::queue() const { return QueueController::findQueue(m_qid); }

void BuildQueueView::showTime() {
    auto* work = queue();
    if (!work) return;
    auto* march = world().findMarch(work->uuid);
    // A stay without end shows its place instead of a time, and an empty bar. The place comes from
    // the march, so without one the queue is shown as a timed one.
    bool isStay = march && isEndless(*work);
    QueueProgress progress(work);
    m_timeLabel->setString(isStay ? placeText(march->targetIndex) : CC_SECTOA(progress.secondsLeft));
    m_bar->setPercent(isStay ? 0 : progress.percent);
    m_nameLabel->setString(work->key);
    // Done each second, as the march may turn to something else and the player's points and items
    // may change the price.
    setBtnStr();
    if (progress.secondsLeft == 0) post(News::workTimeUp);
}

// Needs a queue that exists, which showTime has checked. Types not named here get the recall
// title, in step with the last branch of onButtonClick.
void BuildQueueView::setBtnStr() {
    auto& work = *queue();
    auto title = textFor(isOnItsWay(work)        ? Text::speedUp
                         : work.type == Rallying ? Text::viewRally
                         : work.type == Fishing  ? Text::tileFish
                                                 : Text::tileRecall);
    bool hasPrice = m_pays == Pays::WinPoints && isOnItsWay(work);
    m_cdBtn->setTitle(hasPrice ? "" : title);
    if (m_winPointNode) m_winPointNode->setVisible(hasPrice);
    if (!hasPrice) return;
    m_btnTxt->setString(title);
    showPrice();
}

void BuildQueueView::showPrice() {
    auto show = [this](int price, std::string_view icon) {
        m_winPointTxt->setString(CC_CMDITOA(price));
        showIcon(m_wIcon, icon, 30);
    };
    auto& item = speedUpItem();
    // If the skill costs 50 points, a player with 60 sees 50. One with 40 sees 1 beside the item's
    // icon if he owns the item, or else its price in gold.
    if (hasPoints()) show(pointsForSpeedUp(), "icon_liansheng.png");
    else if (item.getCNT() > 0) show(1, CCCommonUtils::getIcon(item.itemId));
    else show(int(item.price), "ui_gold.png");
}

void BuildQueueView::onButtonClick() {
    playSoundEffect("currency");
    tellGuide("BQ_go");
    auto* work = queue();
    auto* march = work ? world().findMarch(work->uuid) : nullptr;
    // Queue or march may have vanished since the last tick. The guide has been told of the tap all
    // the same.
    if (!march) return;
    if (isOnItsWay(*work) && m_pays == Pays::WinPoints) speedUpForPoints(march->uuid, m_cdBtn);
    else if (isOnItsWay(*work)) openFullView(UseCDToolView::create(march->uuid, UseCDToolView::March));
    else if (work->type == Rallying) openFullView(AllianceWarView::create());
    else if (work->type == Fishing) goToTarget(*march, true);
    else confirmReturn(*work, *march);
}

void BuildQueueView::onRowTap() {
    auto* view = WorldMapView::instance();
    auto* work = queue();
    auto* march = work ? world().findMarch(work->uuid) : nullptr;
    if (!view || !march) return;
    // This relies on the order of the queue types: BuildingTerritory and all types numbered above
    // it open the tile's menu, so the number of a new type decides that, too.
    if (!isOnItsWay(*work)) return goToTarget(*march, work->type == Gathering || work->type >= BuildingTerritory);

    auto& shown = shownFor(*march, view->marchSprites());
    auto place = view->marchSprites().getMarchPoint(shown);
    // A march on its way that has no point on the map leads to its target instead, without a menu.
    if (!place) return goToTarget(*march, false);
    view->gotoTilePoint(view->getMap()->getTilePointByViewPoint(*place), shownKingdom());
    view->showTroopInfo(shown.uuid);
}
