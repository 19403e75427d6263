/*
 * Runs the workshop screen, on which a recipe is dragged to where it is made. A drag passes
 * through pickUp, showPreview and putBack, with m_dragged telling whether one is on; a drop on the
 * target calls make, and a touch without a drag goes to tapAt. The work itself is kept outside the
 * view: showWork draws it afresh from runningQueue and waitingItems, and onSecond collects it when
 * its time is up. offerMaterial shows a material that another screen lacks and remembers the way
 * back there for goBack.
 */
#include "game/items/ToolCreateView.h"

#include "engine/draw/Sprite.h"
#include "engine/input/Touch.h"
#include "engine/scene/Actions.h"
#include "engine/system/KeyValueStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/NumberTexts.h"
#include "game/base/TimeTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/QueueController.h"
#include "game/common/Names.h"
#include "game/equipment/bag/EquipmentBagView.h"
#include "game/equipment/bag/MateCreateView.h"
#include "game/equipment/EquipmentCreateView.h"
#include "game/hud/UIComponent.h"
#include "game/items/ToolController.h"
#include "game/items/workshop/MaterialOffer.h"
#include "game/models/BuildingInfo.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;
using namespace MaterialWorkshop;

namespace {

constexpr float recipeSize = 84, makingSize = 120, waitingSize = 80, draggedSize = 140;

ToolController& items() { return *ToolController::getInstance(); }

Sprite* showItem(Node* holder, int itemId, float size) { return showIcon(holder, CCCommonUtils::getIcon(CC_ITOA(itemId)), size); }

/// Where the name of a recipe stands while it is dragged. The right half of the ring mirrors the left.
Vec2 tipPlaceOf(int recipe) {
    constexpr Vec2 left[] = {{-30, 365}, {-126, 308}, {-170, 205}, {-170, 93}, {-124, -12}, {-26, -73}};
    // Recipes 0 to 5 take these places as they are, 6 to 11 take them again with x negated: recipe
    // 7 gives 7 % 6 = 1, so {-126, 308} becomes {126, 308}.
    auto [x, y] = left[recipe % std::ssize(left)];
    return {recipe < std::ssize(left) ? x : -x, y};
}

void explainOnce() {
    constexpr auto key = "firstOpenToolCreateView", step = "3120100";
    // Any text under the key means that the guide has been shown. It is stored before the guide
    // starts, so the step is set once.
    if (!KeyValueStore::shared().text(key).empty()) return;
    KeyValueStore::shared().set(key, std::string(step));
    GuideController::share()->setGuide(step);
}

}  // namespace

bool ToolCreateView::init() {
    m_workshopKey = FunBuildController::getInstance()->getMaxLvBuildByType(BuildingType::MaterialWorkshop);
    // A key of 0 means that the player has no workshop; the layout is then not even loaded.
    if (m_workshopKey == 0 || !setLayout("ToolCreateView")) return false;
    setModelLayerOpacity(200);
    m_recipes = items().m_makeTools;
    // The smaller size is taken, so the list is cut and never grown. Touch handling relies on this
    // when it uses a recipe's index for m_toolNodes.
    m_recipes.resize(std::min(m_recipes.size(), m_toolNodes.size()));
    for (size_t i = 0; i < m_recipes.size(); ++i) showItem(m_toolNodes[i], m_recipes[i], recipeSize);

    observe("mateTool.create.end", &ToolCreateView::showWork);
    observe("updateLockCell", &ToolCreateView::showWork);
    observe("setViewByMate", &ToolCreateView::setViewByMate);
    observe("setViewByEquip", &ToolCreateView::setViewByEquip);
    everySecond(&ToolCreateView::onSecond);
    return true;
}

template <int Number>
void ToolCreateView::onCancelBtnClick() {
    // Buttons count from 1 and m_places from 0, so button 1 waits on m_places[0], while
    // cancelMakeTool gets the 1 itself.
    Waiting waiting(m_places[Number - 1].frame);
    items().cancelMakeTool(Number);
}

void ToolCreateView::bindLayout(LayoutBinder& layout) {
    for (int number = 0; auto& node : m_toolNodes) layout.member(fmt::format("m_tool{}Node", ++number), node);
    for (int number = 0; auto& place : m_places) {
        // Only this line raises the number; the two below reuse it, so the three nodes of a place
        // carry the same one.
        layout.member(fmt::format("m_waitNode{}", ++number), place.frame);
        layout.member(fmt::format("m_waitInNode{}", number), place.icon);
        layout.member(fmt::format("m_cancelBtn{}", number), place.cancelButton);
    }
    layout.member("m_touchNode", m_touchNode);
    layout.member("m_makeNode", m_makeNode);
    layout.member("m_make2Node", m_make2Node);
    layout.member("m_queueNode", m_queueNode);
    layout.member("m_curIconNode", m_curIconNode);
    layout.member("m_lastTime", m_lastTime);
    layout.member("m_spdIcon", m_spdIcon);
    layout.member("m_tipNode", m_tipNode);
    layout.member("m_tipName", m_tipName);
    layout.member("m_tipTime", m_tipTime);
    layout.member("m_flyNode", m_flyNode);
    layout.member("m_boxBtn", m_boxBtn);
    layout.member("m_buyTouchNode", m_buyTouchNode);
    layout.handler("onBoxBtnClick", this, &ToolCreateView::onBoxBtnClick);
    layout.handler("onCancelBtn1Click", this, &ToolCreateView::onCancelBtnClick<1>);
    layout.handler("onCancelBtn2Click", this, &ToolCreateView::onCancelBtnClick<2>);
    layout.handler("onCancelBtn3Click", this, &ToolCreateView::onCancelBtnClick<3>);
    layout.handler("onCancelBtn4Click", this, &ToolCreateView::onCancelBtnClick<4>);
    layout.handler("onCancelBtn5Click", this, &ToolCreateView::onCancelBtnClick<5>);
}

void ToolCreateView::onEnter() {
    showWork();
    m_phase = Phase::Opening;
    // hasOpened stays false until the animation reports its end.
    getAnimationManager()->setCompletion([this] { m_phase = Phase::Open; });
    getAnimationManager()->play("FadeIn");
    explainOnce();
}

void ToolCreateView::onExit() { UIComponent::getInstance()->showEquipOrBagBtn(0); }

bool ToolCreateView::onTouchBegan(Touch* touch) {
    // Ends a drag that is still on, so there is never more than one recipe in the air.
    putBack();
    // The loop stops at the first recipe that is hit, because pickUp sets m_dragged.
    for (int recipe = 0; recipe < std::ssize(m_recipes) && m_dragged == noRecipe; ++recipe)
        if (isSeenAt(m_toolNodes[size_t(recipe)], touch->getLocation())) pickUp(recipe);
    // Taken even when no recipe was hit, so that the end of a plain tap reaches tapAt.
    return true;
}

void ToolCreateView::onTouchMoved(Touch* touch) {
    if (m_dragged == noRecipe) return;
    m_flyNode->setPosition(m_flyNode->getParent()->toNode(touch->getLocation()));
    showPreview(isDropTarget(touch->getLocation()));
}

void ToolCreateView::onTouchEnded(Touch* touch) {
    if (m_dragged == noRecipe) return tapAt(touch->getLocation());
    // Read before putBack, which sets m_dragged back to noRecipe. putBack also wipes the grey
    // preview before the request goes out.
    int itemId = m_recipes[size_t(m_dragged)];
    putBack();
    if (isDropTarget(touch->getLocation())) make(itemId);
}

void ToolCreateView::showWork() {
    using namespace actions;
    m_curIconNode->removeAllChildren();
    if (auto* queue = runningQueue())
        showItem(m_curIconNode, itemInMaking(*queue), makingSize)
            ->runAction(repeatForever(sequence({fadeTo(0.5f, 120), fadeIn(0.5f)})));

    auto waiting = waitingItems();
    // With 2 items waiting and 3 places open, places 0 and 1 show items, 2 is empty and those from
    // 3 on show a lock. An empty place has to be cleared, or the preview of an ended drag would
    // stay in it.
    for (size_t i = 0; i < m_places.size(); ++i) {
        auto& place = m_places[i];
        place.cancelButton->setVisible(i < waiting.size());
        if (i < waiting.size()) showItem(place.icon, waiting[i], waitingSize);
        else if (int(i) >= openPlaces()) showIcon(place.icon, "iron_lock.png", 56);
        else place.icon->removeAllChildren();
    }
    showTime();
}

void ToolCreateView::showTime() {
    auto* queue = runningQueue();
    m_spdIcon->setVisible(queue != nullptr);
    m_lastTime->setString(queue ? CC_SECTOA(secondsLeft(*queue)) : "");
}

void ToolCreateView::onSecond() {
    auto* queue = runningQueue();
    if (!queue || secondsLeft(*queue) > 0) return showTime();
    // The picture is taken away at once; the news that the making has ended draws everything again
    // through showWork.
    QueueController::getInstance()->autoHavestMateTool(queue->qid, m_workshopKey);
    m_curIconNode->removeAllChildren();
    showTime();
}

void ToolCreateView::offerMaterial(int itemId, std::function<void()> returnToOrigin) {
    // A later offer replaces the earlier way back, so goBack follows the last one.
    m_returnToOrigin = std::move(returnToOrigin);
    m_boxBtn->setVisible(false);
    m_buyTouchNode->setVisible(true);
    m_buyTouchNode->removeAllChildren();
    auto* offer = engine::make<MaterialOffer>(itemId);
    offer->setAnchorPoint({});
    m_buyTouchNode->addChild(offer);
}

void ToolCreateView::setViewByMate(int itemId) {
    offerMaterial(itemId, [itemId] {
        openFullView(EquipmentBagView::create());
        openFullView(MateCreateView::create(itemId));
    });
}

void ToolCreateView::setViewByEquip(Dictionary& need) {
    // The id is copied out now, because the function runs only when the screen closes, after this
    // call and its reference are gone. An id of 0 opens nothing.
    offerMaterial(need.integer("itemId"), [equipId = need.integer("equipId")] {
        if (equipId > 0) openFullView(EquipmentCreateView::create(equipId));
    });
}

void ToolCreateView::pickUp(int recipe) {
    m_dragged = recipe;
    auto& slot = m_toolNodes[size_t(recipe)];
    auto& item = items().getToolInfoById(m_recipes[size_t(recipe)]);
    slot->setVisible(false);
    showItem(m_flyNode, item.itemId, draggedSize);
    // The slot's own position is used unconverted, so both nodes need parents that share an
    // origin. onTouchMoved converts the finger's place instead.
    m_flyNode->setPosition(slot->getPosition());
    m_flyNode->setVisible(true);
    m_tipName->setString(item.getName());
    m_tipTime->setString(CC_SECTOA(item.make2));
    m_tipNode->setPosition(tipPlaceOf(recipe));
    m_tipNode->setVisible(true);
}

/// Shows the dragged recipe in grey where it would land.
void ToolCreateView::showPreview(bool isOver) {
    // Stores the new answer and compares it with the old, so moves that do not cross the edge of
    // the target change nothing.
    if (std::exchange(m_isOverTarget, isOver) == isOver) return;
    bool isIdle = !runningQueue();
    // The shadow starts only over an idle workshop but is stopped on each leaving, so it also ends
    // if work began during the drag.
    if (!isOver || isIdle) post(isOver ? "msg_play_build_shadow" : "msg_stop_build_shadow", boxed(CC_ITOA(m_workshopKey)));
    if (!isOver) return showWork();
    if (!hasRoom()) return;
    // With work running and 2 items waiting, the preview goes into m_places[2]. The test of
    // hasRoom above has to keep this index inside the array.
    auto& holder = isIdle ? m_curIconNode : m_places[waitingItems().size()].icon;
    showItem(holder, m_recipes[size_t(m_dragged)], isIdle ? makingSize : waitingSize)->setGrey(true);
}

void ToolCreateView::putBack() {
    if (m_dragged == noRecipe) return;
    showPreview(false);
    // The exchange ends the drag and gives the index of the slot to show again.
    m_toolNodes[size_t(std::exchange(m_dragged, noRecipe))]->setVisible(true);
    m_flyNode->setVisible(false);
    m_tipNode->setVisible(false);
}

bool ToolCreateView::isDropTarget(Vec2 place) const { return isSeenAt(m_queueNode, place) || isSeenAt(m_make2Node, place); }

void ToolCreateView::make(int itemId) {
    if (!hasRoom()) return CCCommonUtils::flyWarning(textFor("111401"));
    Waiting waiting(m_touchNode);
    items().startMakeTool(itemId);
}

void ToolCreateView::tapAt(Vec2 place) {
    if (isSeenAt(m_makeNode, place)) return offerFinish();
    // Starts behind the open places, so only locked ones count. Whichever is tapped, the offer is
    // for the next one.
    for (int i = openPlaces(); i < waitingPlaces; ++i)
        if (isSeenAt(m_places[size_t(i)].frame, place)) return offerPlace();
    // A tap outside these areas closes the screen.
    if (!isSeenAt(m_touchNode, place) && !isSeenAt(m_queueNode, place) && !isSeenAt(m_buyTouchNode, place)) goBack();
}

void ToolCreateView::offerFinish() {
    auto* queue = runningQueue();
    if (!queue) return;
    auto& item = items().getToolInfoById(itemInMaking(*queue));
    // The start time identifies the work. If other work is running by the time the player agrees,
    // it does not match and finishNow is not called.
    auto* finish = Callback::create(this, [this, start = queue->startTime](Object*) {
        Waiting waiting(m_touchNode);
        if (auto* running = runningQueue(); running && running->startTime == start) finishNow();
    });
    YesNoDialog::showTime(textFor("102283"), finish, secondsLeft(*queue), textFor("104903"), false, item.make2, item.make3);
}

void ToolCreateView::offerPlace() {
    auto price = priceOfNextPlace();
    // Without a price there is no place to offer, and the tap does nothing.
    if (!price) return;
    auto* buy = Callback::create(this, [this](Object*) {
        Waiting waiting(m_queueNode);
        buyNextPlace();
    });
    YesNoDialog::showResCost(textFor("135012"), buy, textFor(price->amount <= 0 ? "103672" : "102148"), false, price->amount,
                             price->resource);
}

void ToolCreateView::onBoxBtnClick() {
    // Gives its own next screen, so m_returnToOrigin is not followed.
    close([] { openFullView(EquipmentBagView::create()); });
}

void ToolCreateView::close(std::function<void()> afterwards) {
    // A second call during the fade ends here, so the screen closes once and only the first next
    // step runs.
    if (std::exchange(m_phase, Phase::Closing) == Phase::Closing) return;
    // Without this, a screen closed while still opening could be set back to Phase::Open by the
    // completion from onEnter.
    getAnimationManager()->setCompletion(nullptr);
    getAnimationManager()->play("FadeOut");
    runAction(actions::sequence({actions::delay(0.2f), actions::call([this, afterwards] {
                                     auto next = afterwards;  // closing ends this action
                                     closeSelf();
                                     if (next) next();
                                 })}));
}
