/*
 * Runs the bubble above a building, which shows work in progress, asks the alliance for help and
 * hands over what is ready. init chooses between building work, a producer's output and a queue,
 * and building work goes first. A queue is found by m_qid, first among the running ones and then
 * among the finished ones. When its time is over, onTimeOver leads to onShowRecState, whose button
 * collects through onRecBtnClick. Producers use a touch listener instead, so that one swipe can
 * empty several of them.
 */
#include "game/legacy/buildings/FunBuildState.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Strings.h"
#include "game/buildings/News.h"
#include "game/common/Queues.h"
#include "game/common/texts/Names.h"
#include "game/items/workshop/ToolCreateView.h"
#include "game/legacy/buildings/BuildingScene.h"
#include "game/legacy/News.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/legacy/OldBuildings.h"
#include "game/troops/News.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

// Null means that the type has no picture for its work, and showProduct then leaves the icon out.
const char* workIconOf(int type) {
    switch (type) {
        case BuildingType::Hospital: return "icon_hospital.png";
        case BuildingType::Research: return "icon_keji.png";
        case BuildingType::Forts: return "icon_xianjing.png";
        case BuildingType::InfantryCamp: return "icon_bubing.png";
        case BuildingType::CavalryCamp: return "icon_qibing.png";
        case BuildingType::ArcheryCamp: return "icon_gongbing.png";
        case BuildingType::SiegeCamp: return "icon_chebing.png";
        case BuildingType::Armoury: return "icon_forging02.png";
        case BuildingType::MaterialWorkshop: return "icon_chilun.png";
        default: return nullptr;
    }
}

std::string productIconOf(int type, const QueueInfo& queue) {
    if (type == BuildingType::Forts) return "icon_trap.png";
    if (type == BuildingType::Armoury) return "icon_equip.png";
    // A queue may list several products, parted by semicolons. Only the first is pictured, so
    // "101;102" shows the icon of 101, and an empty list falls back to the last picture below.
    auto products = CCCommonUtils::splitString(queue.allId, ";");
    return type == BuildingType::MaterialWorkshop && !products.empty() ? CCCommonUtils::getIcon(products.front())
                                                                       : "shangBing.png";
}

/// The soldiers or traps that a queue trains; null for an unknown kind.
const ArmyInfo* traineesOf(const QueueInfo& queue) {
    // Traps and soldiers live in separate lists, so the queue's type has to choose the list before
    // the id is looked up.
    auto& troops = queue.type == QueueType::Fort ? state().fortList : state().armyList;
    auto found = troops.find(std::to_string(QueueController::getItemId(queue.key)));
    return found == troops.end() ? nullptr : &found->second;
}

/// Adds the power of what a queue has trained ahead of the reply. A collection that fails takes it back.
void gainPowerOf(const QueueInfo& queue) {
    auto* trainees = traineesOf(queue);
    // The gain is kept in powerAdded so that exactly this amount can be taken back. The fraction
    // is cut off: 3 units of power 1.5 add 4, not 4.5. An unknown kind adds 0.
    player().powerAdded = trainees ? std::trunc(float(trainees->train) * trainees->power) : 0;
    (queue.type == QueueType::Fort ? player().fortPower : player().armyPower) += player().powerAdded;
    // Posted after the total has grown, so listeners read the new value.
    post(News::powerGained);
}

std::string captionOf(int type, const QueueInfo& queue) {
    // Healing has no single product to name, so the hospital is answered before the queue's key is
    // read.
    if (type == BuildingType::Hospital) return textFor(Text::hospitalIsHealing);
    auto item = std::to_string(QueueController::getItemId(queue.key));
    auto name = CCCommonUtils::getNameById(item);
    if (type == BuildingType::Research || type == BuildingType::Armoury || type == BuildingType::MaterialWorkshop) return name;
    auto* trainees = traineesOf(queue);
    return fmt::format("{}   {}", name, trainees ? trainees->train : 0);
}

bool canAskForHelp(const QueueInfo& queue) { return queue.canHelp && player().isInAlliance(); }

// Kept among the player's objects and not in the bubble, so the counts are still there once the
// bubble has been removed.
struct TrainedCounts : Object {
    std::map<int, int> byBuildingType;
};

}  // namespace

// A type that has not trained anything yet gives 0, since the lookup adds a missing entry with
// that value.
int FunBuildState::lastTrained(int buildingType) { return PlayerObjects::get<TrainedCounts>()->byBuildingType[buildingType]; }

// False means that there is nothing to show. The alliance hall is the exception: it may have no
// queue and still carry calls for help.
bool FunBuildState::init() {
    if (!setUp(BuildingKind::isLow(type()))) return false;
    if (m_ground.building(m_buildKey).state != BuildingState::Idle) {
        showBuildingWork();
    } else if (BuildingKind::isProducer(type())) {
        showProducer();
    } else {
        m_queueType = CCCommonUtils::getQueueTypeByBuildType(type());
        if (m_queueType >= 0) m_qid = QueueController::idOf(queues().findBusy(m_queueType));
        // Tried only when no running queue was found, so work in progress takes precedence over
        // goods waiting to be collected.
        if (!queue()) m_qid = QueueController::idOf(BuildingKind::finishedQueueOf(type()));
        if (queue()) showProduct(*queue());
        else if (type() != BuildingType::AllianceHall) return false;
    }
    if (type() == BuildingType::MaterialWorkshop) m_upNode->setPositionY(m_upNode->getPositionY() - 20);
    start();
    // Comes last because it reads which parts of the bubble are visible, and these are settled by
    // the steps above.
    onCheckAllianceHelp();
    return true;
}

/// Offers what a producer holds. A finger that is drawn across several collects from each.
void FunBuildState::showProducer() {
    m_upNode->setVisible(false);
    offerOutput();
    onPlayCanRec(m_getNode);
    // Every producer's bubble listens to the same news, which is how a swipe that began on one
    // reaches the others.
    observe(News::harvestSwiped, &FunBuildState::onGetResAction);

    m_getBtn->setEnabled(false);  // leaves the finger to the listener
    auto* touches = TouchListener::createSwallowing();
    touches->onBegan = [this](Touch* touch) {
        // Refusing the touch leaves it to whatever lies beneath. An open view keeps the bubbles
        // from collecting behind it.
        if (isAnyViewOpen() || !isSeenAt(m_getBtn, touch->getLocation())) return false;
        // Set before collecting, because FunBuild::showOutput keeps a touched bubble even when its
        // output is gone. Otherwise the listener could vanish in the middle of the swipe.
        m_isTouched = true;
        onGetBtnClick();
        return true;
    };
    touches->onMoved = [](Touch* touch) { post(News::harvestSwiped, touch); };
    touches->onEnded = touches->onCancelled = [this](Touch*) { m_isTouched = false; };
    EventDispatcher::shared().addListener(touches, this);
}

void FunBuildState::onGetResAction(Touch& touch) {
    // The news carries every movement of the finger, so each bubble tests its own button and
    // ignores movements elsewhere.
    if (isSeenAt(m_getBtn, touch.getLocation())) onGetBtnClick();
}

void FunBuildState::showProduct(const QueueInfo& queue) {
    m_msgLabel->setString(captionOf(type(), queue));
    // Remembers the number for lastTrained while the queue is at hand. Queues without trainees
    // leave the old number as it was.
    if (auto* trainees = traineesOf(queue)) PlayerObjects::get<TrainedCounts>()->byBuildingType[type()] = int(trainees->train);
    if (auto* icon = workIconOf(type())) showIcon(m_iconNode, icon, 44);
    showIcon(m_recIcon, productIconOf(type(), queue), 56);
}

void FunBuildState::onEnterFrame() {
    BuildingBubble::onEnterFrame();
    auto* work = queue();
    // A workshop can hold finished pieces, counted in para, while the rest is still being made.
    // The visibility test starts the animation once and not on every frame.
    if (!work || work->type != QueueType::Material || work->para <= 0 || m_recNode->isVisible()) return;
    m_recNode->setVisible(true);
    onPlayCanRec(m_recNode);
}

void FunBuildState::onTimeOver() {
    // Building work has nothing to collect when its time is over, so the only thing left to offer
    // is the hall's answer to calls for help.
    if (isBuildingWork()) {
        if (type() == BuildingType::AllianceHall && hasHelpCalls()) offerHelp("allianceHelpAll.png");
        return;
    }
    if (m_recNode->isVisible()) return;
    onShowRecState();
    if (type() != BuildingType::CavalryCamp) return;
    if (auto* scene = BuildingScene::shown()) scene->setUnMoveScence(false);
    tellGuide(fmt::format("BU_{}_cd", type()));
}

void FunBuildState::onShowRecState() {
    if (isBuildingWork()) return;
    m_upNode->setVisible(false);
    m_recNode->setVisible(true);
    onPlayCanRec(m_recNode);
}

// Help

bool FunBuildState::hasHelpCalls() { return ownAlliance().helpcount > 0; }

void FunBuildState::onCheckAllianceHelp() {
    // A free finish or a waiting collection takes precedence over asking for help.
    if (m_freeNode->isVisible() || m_recNode->isVisible()) return;
    int stage = m_ground.building(m_buildKey).state;
    if (auto* work = queue(); work && stage != BuildingState::Demolishing) {
        // Healing can be helped only outside a cross fight. The other kinds listed below do not
        // depend on that.
        bool heals = work->type == QueueType::Healing && !state().isCrossFight;
        bool isHelped = heals || work->type == QueueType::Building || work->type == QueueType::Research ||
                        work->type == QueueType::Forging;
        if (isHelped && canAskForHelp(*work)) offerHelp("alliances_help.png");
    } else if (type() == BuildingType::AllianceHall && hasHelpCalls()) {
        offerHelp("allianceHelpAll.png");
        // An idle hall has no progress to show, so only the help sign stays visible.
        m_upNode->setVisible(stage != BuildingState::Idle);
    }
}

void FunBuildState::offerHelp(std::string_view icon) {
    showIcon(m_helpIconNode, icon, 56);
    m_helpNode->setVisible(true);
    onPlayCanRec(m_helpNode);
}

void FunBuildState::onHelpBtnClick() {
    // Hidden before anything is sent, so the sign is gone at once and does not wait for a reply.
    hideHelp();
    // Both conditions can hold for the hall: it may ask for help with its own work and answer the
    // calls of others in the same click.
    if (auto* work = queue(); work && canAskForHelp(*work)) alliances().callHelp(work->qid);
    if (type() == BuildingType::AllianceHall && hasHelpCalls()) alliances().sendHelpAllToServer();
}

// Collecting

void FunBuildState::onRecBtnClick() {
    auto* finished = BuildingKind::finishedQueueOf(type());
    // With no finished queue, the click can still be meant for pieces that a running workshop has
    // made so far.
    if (!finished) return collectMaterials();
    int qid = finished->qid;
    if (finished->type == QueueType::Forging) return queues().autoHavestEquip(qid);
    if (finished->type == QueueType::Material) return queues().autoHavestMateTool(qid, m_buildKey);

    // Must come before the collection, while the finished queue still describes what was trained.
    gainPowerOf(*finished);
    queues().collectSolider(qid);
    if (auto* scene = BuildingScene::shown(); scene && GuideController::share()->getCurGuideID() == "3074000") {
        scene->setUnMoveScence(false);
        scene->onMoveToPos({390, 600}, MapCamera::Centre, 4, 0.8f, true);
    }
    tellGuide(fmt::format("BU_{}_troop", type()));
    post(News::productsTaken, IntValue::create(m_buildKey));
}

/// Collects what the workshop has made so far. When there is nothing, the workshop opens.
void FunBuildState::collectMaterials() {
    if (type() != BuildingType::MaterialWorkshop) return;
    // Takes the first material queue with something ready and stops there, so one click collects
    // from one queue.
    for (auto& [qid, queue] : state().allQueuesInfo)
        if (queue.type == QueueType::Material && queue.para > 0) return queues().autoHavestMateTool(qid, m_buildKey);
    openWorkshop(m_buildKey);
}

void FunBuildState::openWorkshop(int buildKey) {
    // The camera is sent to the workshop first, so the popup opens over the building it belongs
    // to.
    BuildingScene::goTo(buildKey, MapCamera::Centre);
    openPopup(ToolCreateView::create());
}
