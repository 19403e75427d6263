/*
 * Lets the player drag a recipe from a ring of slots onto a target, which starts its making. A
 * touch goes from onTouchBegan, which picks a recipe up, through onTouchMoved, which shows where
 * it would land, to onTouchEnded, which puts the slot back and then calls make. The index
 * m_dragged ties these steps together and points into both m_recipes and m_toolNodes. What is
 * being made isn't stored here: it is asked of runningQueue each time, on news and every second.
 * Subclasses decide what counts as target, whether there is room and what a plain tap does.
 */
#include "game/items/workshop/RecipeRingView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/texts/Names.h"
#include "game/hud/HudTitleBar.h"
#include "game/hud/UIComponent.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/items/workshop/MaterialWorkshop.h"
#include "game/models/city/BuildingInfo.h"
#include "game/net/Waiting.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/CityInfo.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;
using namespace MaterialWorkshop;

namespace {

constexpr float recipeSize = 84, makingSize = 120, draggedSize = 140;

/// Where the name of a recipe stands while it is dragged. The right half of the ring mirrors the left.
Vec2 tipPlaceOf(int recipe) {
    // Six places serve twelve slots: recipe 8 takes entry 8 % 6 = 2, {-170, 205}, and as 8 is not
    // below 6, its x is turned to 170.
    constexpr Vec2 left[] = {{-30, 365}, {-126, 308}, {-170, 205}, {-170, 93}, {-124, -12}, {-26, -73}};
    auto [x, y] = left[recipe % std::ssize(left)];
    return {recipe < std::ssize(left) ? x : -x, y};
}

}  // namespace

RecipeRingView::RecipeRingView() : m_workshopKey(city().getMaxLvBuildByType(BuildingType::MaterialWorkshop)) {}

// Must succeed before the view is shown, for the slots come from the layout.
bool RecipeRingView::setUp(std::string_view layout) {
    if (!setLayout(layout)) return false;
    m_recipes = tools().m_makeTools;
    // Recipes beyond the number of slots are dropped, so that an index into m_recipes is also
    // valid for m_toolNodes.
    m_recipes.resize(std::min(m_recipes.size(), m_toolNodes.size()));
    for (size_t i = 0; i < m_recipes.size(); ++i) showItem(m_toolNodes[i], m_recipes[i], recipeSize);

    // showWork is virtual, so the news reaches the override of a subclass too.
    observe(News::workshopChanged, &RecipeRingView::showWork);
    everySecond(&RecipeRingView::onSecond);
    return true;
}

void RecipeRingView::bindLayout(LayoutBinder& layout) {
    // The layout counts from 1: slot 0 is bound to "m_tool1Node".
    for (int number = 0; auto& node : m_toolNodes) layout.member(fmt::format("m_tool{}Node", ++number), node);
    layout.members(BY_NAME(m_touchNode, m_makeNode, m_make2Node, m_curIconNode, m_lastTime, m_spdIcon, m_tipNode, m_tipName,
                           m_tipTime, m_flyNode));
}

void RecipeRingView::onEnter() {
    showWork();
    m_phase = Phase::Opening;
    // The phase changes only when "FadeIn" has run to its end; until then hasOpened is false.
    getAnimationManager()->setCompletion([this] { m_phase = Phase::Open; });
    getAnimationManager()->play("FadeIn");
}

Sprite* RecipeRingView::showItem(Node* holder, int itemId, float size) {
    return showIcon(holder, CCCommonUtils::getIcon(itemId), size);
}

void RecipeRingView::showWork() {
    using namespace actions;
    // The old picture goes first, together with its endless fading; with nothing in the making the
    // middle stays empty.
    m_curIconNode->removeAllChildren();
    if (auto* queue = runningQueue())
        showItem(m_curIconNode, itemInMaking(*queue), makingSize)
            ->runAction(repeatForever(sequence({fadeTo(0.5f, 120), fadeIn(0.5f)})));

    showTime();
}

bool RecipeRingView::onTouchBegan(Touch* touch) {
    // A drag that is still going on, such as one by another finger, is undone first, so that no
    // slot stays hidden.
    putBack();
    // pickUp sets m_dragged, which ends the loop: one touch takes one recipe, even where slots
    // overlap.
    for (int recipe = 0; recipe < std::ssize(m_recipes) && m_dragged == noRecipe; ++recipe)
        if (isSeenAt(m_toolNodes[size_t(recipe)], touch->getLocation())) pickUp(recipe);
    return true;
}

void RecipeRingView::onTouchMoved(Touch* touch) {
    if (m_dragged == noRecipe) return;
    // The touch is converted to the space of the parent, in which a node's position is given.
    m_flyNode->setPosition(m_flyNode->getParent()->toNode(touch->getLocation()));
    showPreview(isDropTarget(touch->getLocation()));
}

void RecipeRingView::onTouchEnded(Touch* touch) {
    if (m_dragged == noRecipe) return tapAt(touch->getLocation());
    // Read before putBack, which resets m_dragged to -1 and would leave no index to read with.
    int itemId = m_recipes[size_t(m_dragged)];
    putBack();
    if (isDropTarget(touch->getLocation())) make(itemId);
}

void RecipeRingView::onExit() { hud().showEquipOrBagBtn(ForgeShortcut::NoShortcut); }

void RecipeRingView::showTime() {
    auto* queue = runningQueue();
    m_spdIcon->setVisible(queue != nullptr);
    m_lastTime->setString(queue ? CC_SECTOA(secondsLeft(*queue)) : "");
}

void RecipeRingView::onSecond() {
    auto* queue = runningQueue();
    // While time is left, or nothing is made, only the text changes. At 0 the item is collected
    // and its picture removed at once, without waiting for news.
    if (!queue || secondsLeft(*queue) > 0) return showTime();
    queues().autoHavestMateTool(queue->qid, m_workshopKey);
    m_curIconNode->removeAllChildren();
    showTime();
}

// Hides the slot and lets the flying picture take its place, until putBack reverses both.
void RecipeRingView::pickUp(int recipe) {
    m_dragged = recipe;
    auto& slot = m_toolNodes[size_t(recipe)];
    auto& item = toolOf(m_recipes[size_t(recipe)]);
    slot->setVisible(false);
    showItem(m_flyNode, item.itemId, draggedSize);
    // Taken over unconverted, which relies on the slot and the flying node being placed in the
    // same space.
    m_flyNode->setPosition(slot->getPosition());
    m_flyNode->setVisible(true);
    m_tipName->setString(item.getName());
    m_tipTime->setString(CC_SECTOA(secondsToMake(item)));
    m_tipNode->setPosition(tipPlaceOf(recipe));
    m_tipNode->setVisible(true);
}

/// Shows the dragged recipe in grey where it would land.
void RecipeRingView::showPreview(bool isOver) {
    // Called on each move, but it goes on only when the recipe enters or leaves the target.
    if (std::exchange(m_isOverTarget, isOver) == isOver) return;
    bool isIdle = !runningQueue();
    // The light goes on only over an idle workshop, but leaving puts it out in either case, since
    // work may have begun while the recipe hovered.
    if (!isOver || isIdle) post(isOver ? News::workshopLit : News::workshopUnlit, boxed(CC_ITOA(m_workshopKey)));
    // Drawing the real work again removes the grey picture, also from the waiting places if a
    // subclass draws them.
    if (!isOver) return showWork();
    if (isIdle) showItem(m_curIconNode, m_recipes[size_t(m_dragged)], makingSize)->setGrey(true);
    else previewWaiting(m_recipes[size_t(m_dragged)]);
}

void RecipeRingView::putBack() {
    // Makes the call harmless when nothing is dragged, as at the start of most touches.
    if (m_dragged == noRecipe) return;
    showPreview(false);
    m_toolNodes[size_t(std::exchange(m_dragged, noRecipe))]->setVisible(true);
    m_flyNode->setVisible(false);
    m_tipNode->setVisible(false);
}

void RecipeRingView::make(int itemId) {
    if (!takesMore()) return CCCommonUtils::flyWarning(textFor(Text::materialQueueIsFull));
    Waiting waiting(m_touchNode);
    tools().startMakeTool(itemId);
}

void RecipeRingView::offerFinish() {
    auto* queue = runningQueue();
    if (!queue) return;
    // The item is recognised by its start time, as the queue may have moved on while the dialog is
    // open. If the item began at 1000 and the running one at 1600, the time left is 0 and not that
    // of the new item.
    auto timeLeft = [start = queue->startTime] {
        auto* running = runningQueue();
        return running && running->startTime == start ? secondsLeft(*running) : 0;
    };
    auto price = [] {
        auto* running = runningQueue();
        return running ? goldToFinish(*running) : 0;
    };
    YesNoDialog::showTime(textFor(Text::askToFinishNow), Callback::create(this, [](Object*) { finishNow(); }), timeLeft, price);
}

void RecipeRingView::goBack() {
    // A second call while the view is closing returns here, so closeSelf is scheduled once.
    if (std::exchange(m_phase, Phase::Closing) == Phase::Closing) return;
    // Otherwise the callback from onEnter could run at the end of "FadeOut" and set the phase back
    // to Open.
    getAnimationManager()->setCompletion(nullptr);
    getAnimationManager()->play("FadeOut");
    runAction(actions::sequence({actions::delay(0.2f), actions::call([this] { closeSelf(); })}));
}
