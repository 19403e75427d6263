/*
 * Lets the player choose an item from a grid and order a number of them, in one of three kinds of
 * building. init finds the building's Trade and its recipes; m_shown, m_chosen and the slider's
 * count then hold the order that the other methods read. refresh picks what stands below the grid:
 * the work under way, the cost of the chosen item, or the level that unlocks it. Both buttons
 * first check for shortages, may ask for a confirmation, and end in order, which pays and sends
 * the command.
 */
#include "game/castle/popups/RoomMake.h"

#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/castle/MainLayer.h"
#include "game/castle/popups/MakingCost.h"
#include "game/castle/popups/RoomMakeItem.h"
#include "game/castle/rooms/CastleRoom.h"
#include "game/common/Queues.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/equipment/EquipmentCommands.h"
#include "game/equipment/News.h"
#include "game/hud/UIComponent.h"
#include "game/items/ToolController.h"
#include "game/models/GlobalData.h"
#include "game/net/SendAndThen.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/army/Care.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/items/Bag.h"
#include "game/texts/Prices.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/ConfirmDialogView.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

std::string nameOf(int itemId) { return tools().getToolInfoById(itemId).getName(); }

/// Whether the player lacks anything but wood, for which alone gold makes up. He is told so before he reads a price.
bool tellIfMoreThanWoodIsShort(const MakingCost& cost) {
    // The first entry names its type in full, so that the braced ones after it can take the same
    // type. They are tried in order and the first shortage ends the search: with both iron and
    // silver short, the player reads of iron alone.
    for (auto& [resource, need] :
         {std::pair(Resource::Food, cost.food), {Resource::Iron, cost.iron}, {Resource::Silver, cost.silver}}) {
        if (!need.isShort()) continue;
        CCCommonUtils::flyWarning(textFor(Text::resourceIsShort, CCCommonUtils::getResourceNameByType(resource)));
        return true;
    }
    return false;
}

}  // namespace

/// What sets apart the buildings in which items are made.
struct RoomMake::Trade {
    int buildingType, mostAtOnce;
    const char *instantCaption, *makeCaption, *lackText, *lackCaption;
};

const RoomMake::Trade* RoomMake::tradeOf(int buildingType) {
    // The table is static because m_trade keeps a pointer into it for as long as the popup lives.
    static constexpr Trade trades[] = {
        {BuildingType::Alchemist, 20, Text::brewNow, Text::brewItem, Text::askWoodForAlchemist, Text::roomAlchemy},
        {BuildingType::TradingPost, 1000, Text::makeGoodsNow, Text::makeGoods, Text::askWoodForTrading, Text::roomCraft},
        {BuildingType::Forge, 20, Text::makeMaterialNow, Text::makeMaterial, Text::askWoodForForge, Text::makeMaterial},
    };
    auto* found = std::ranges::find(trades, buildingType, &Trade::buildingType);
    return found == std::end(trades) ? nullptr : found;
}

bool RoomMake::init(int buildingKey) {
    m_trade = tradeOf(FunBuildController::typeOfKey(buildingKey));
    if (!m_trade || !setLayout("roomMake.csb")) return false;
    // m_recipes keeps the whole table, while m_shown holds what the grid shows and is cut down
    // from it anew for each tab.
    WorkshopRecipes::readMakeTable(m_recipes, m_trade->buildingType);
    m_shown = m_recipes;
    m_instantCaption->setString(textFor(m_trade->instantCaption));
    m_makeCaption->setString(textFor(m_trade->makeCaption));
    m_count = CountSlider::create(m_sliderNode);
    m_count->setRange(1, m_trade->mostAtOnce);
    m_count->onChange([this](int64_t) {
        playSoundEffect("slide");
        refresh();
    });
    bool hasKinds = m_trade->buildingType == BuildingType::Forge;
    // This changes the height of m_listNode and marks a tab, so it comes before the list is
    // created there and before m_kinds.selected() is read.
    if (hasKinds) addKindTabs();
    m_list = ListView::create(m_listNode);
    m_list->onRowTap([this](int index) {
        setChoseIdx(index);
        refresh();
        tellGuide("Magic_type");
    });
    if (hasKinds) showKind(m_kinds.selected());

    fillBy(&RoomMake::updateItemNum);
    observe(News::materialMakingAnswered, &RoomMake::updateItemNum);
    refillAfter(this, StateKind::Goods);
    refillAfter(this, StateKind::Resources | StateKind::Queues, &RoomMake::refresh);
    schedule(&RoomMake::onSecond, 1);
    return true;
}

void RoomMake::setChoseIdx(int index) {
    // showWork comes here on every refresh, thus each second while work goes on; the grid is
    // refilled just when the index differs from the last one.
    if (std::exchange(m_chosen, index) != index) updateItemNum();
}

const _MAKE_LEVEL_INFO* RoomMake::getItemInfoById(int index) const {
    // A negative index turns into a huge size_t, so one comparison rejects both ends, and an empty
    // grid gives null for 0 too. The pointer leads into m_shown and dies when showKind refills it.
    return size_t(index) < m_shown.size() ? &m_shown[size_t(index)] : nullptr;
}

Node* RoomMake::getGuideNode(std::string_view key) const {
    // The part before the first underscore is ignored. Magic_type gives the grid, Magic_kind_3 the
    // button at index 2, and a number out of range is clamped to the first or last button. Any
    // other key means the make button, or null while no order can be given.
    auto parts = CCCommonUtils::splitString(key, "_");
    if (parts.size() > 1 && parts[1] == "type") return m_list;
    if (parts.size() > 2 && parts[1] == "kind")
        return m_kindButtons[size_t(std::clamp(intOf(parts[2]), 1, int(m_kindButtons.size())) - 1)];
    return m_needResource->isVisible() ? m_makeBtn.get() : nullptr;
}

void RoomMake::bindLayout(LayoutBinder& layout) {
    // The order counts: the button at index n opens tab n, which shows the recipes whose itemKind
    // is n + 1.
    for (auto* name : {"xiezi_kuang", "jiezhi_kuang", "wuqi_kuang", "toukiu_kuang", "hujia_kuang", "dun_kuang"})
        layout.member(name, m_kindButtons.emplace_back());
    for (size_t need = 0; need < m_needs.size(); ++need) layout.member(fmt::format("needCnt_{}", need + 1), m_needs[need]);
    layout.member("Node_1", m_kindsNode);
    layout.member("listNode", m_listNode);
    layout.member("makingState", m_makingState);
    layout.member("makeItemDec", m_itemName);
    layout.member("makeItemTime", m_itemState);
    layout.member("progressPlace", m_progressPlace);
    layout.member("progressBar", m_progressBar);
    layout.member("needResource", m_needResource);
    layout.member("makeCountSlider", m_sliderNode);
    layout.member("makeBtn", m_makeBtn);
    layout.member("Text_10", m_makeCaption);
    layout.member("makeSpendTime", m_time);
    layout.member("Text_9", m_instantCaption);
    layout.member("makeNoTimeSpendCoin", m_gold);
    layout.handler("onMakeClick", this, &RoomMake::onMakeClick);
    layout.handler("onInstantClick", this, &RoomMake::onInstantClick);
}

void RoomMake::onEnter() {
    hud().showResourceBar(true);
    refresh();
}

void RoomMake::addKindTabs() {
    auto [width, height] = m_listNode->getContentSize();
    m_listNode->setContentSize({width, height - m_kindsNode->getContentSize().height});
    m_kindsNode->setVisible(true);
    m_kinds.bind(this, m_kindButtons, [this](int tab) {
        playSoundEffect("currency");
        showKind(tab);
        refresh();
        tellGuide(fmt::format("Magic_kind_{}", tab + 1));
    });
    m_kinds.mark(firstOpenKind());
}

/// The tab to begin with: a new forge makes nothing for boots yet.
int RoomMake::firstOpenKind() const {
    // The first unlocked recipe decides: itemKind 3 gives tab 2. With all locked, or no recipes,
    // it is tab 0.
    auto open = std::ranges::find_if_not(m_recipes, isLocked);
    return open == m_recipes.end() ? 0 : open->itemKind - 1;
}

void RoomMake::showKind(int tab) {
    m_shown = m_recipes;
    std::erase_if(m_shown, [&](auto& recipe) { return recipe.itemKind != tab + 1; });
    // Set directly, since setChoseIdx would skip the refill if 0 was chosen before, though the
    // rows are new.
    m_chosen = 0;
    updateItemNum();
    m_list->scrollToStart();
}

void RoomMake::updateItemNum() { m_list->show<RoomMakeItem>(m_shown, m_chosen); }

/// Shows how the work goes, and leaves when it is done: what was made lies in the room, where the player has to fetch it before
/// he orders more.
void RoomMake::onSecond(float) {
    refresh();
    if (!hasGoodsWaiting()) return;
    playSoundEffect("currency");
    leaveView(this);
}

void RoomMake::refresh() {
    auto* queue = runningQueue();
    auto* recipe = getItemInfoById(m_chosen);
    // A running queue comes first, then an unlocked recipe, then a locked one. Without queue and
    // recipe, as with an empty grid, both halves stay hidden.
    bool canOrder = !queue && recipe && !isLocked(*recipe);
    m_needResource->setVisible(canOrder);
    m_makingState->setVisible(!canOrder && (queue || recipe));
    m_progressPlace->setVisible(queue);
    if (queue) return showWork(*queue);
    if (canOrder) return showCost(*recipe);
    if (!recipe) return;
    m_itemName->setString(nameOf(recipe->itemId));
    m_itemState->setString(textFor(Text::levelOpensBenefit, CC_ITOA(recipe->unlockLevel), nameOf(recipe->itemId)));
}

void RoomMake::showWork(const QueueInfo& queue) {
    auto made = std::ranges::find(m_shown, queue.itemId, &_MAKE_LEVEL_INFO::itemId);
    // Keeps the selection on the item in the making: after a tap on another row, the refresh that
    // follows moves it back. If the item belongs to another tab, it is not in m_shown and the
    // choice stays.
    if (made != m_shown.end()) setChoseIdx(int(made - m_shown.begin()));
    m_itemName->setString(nameOf(queue.itemId));
    QueueProgress progress(&queue);
    m_itemState->setString(CC_SECTOA(progress.secondsLeft));
    m_progressBar->setPercent(progress.percent);
}

void RoomMake::showCost(const _MAKE_LEVEL_INFO& recipe) {
    constexpr Color3 enough{120, 230, 90};
    MakingCost cost(recipe, count());
    // The order must match the labels needCnt_1 to needCnt_4. A resource that is not needed hides
    // its whole place, the label's parent.
    for (size_t place = 0; auto& need : {cost.wood, cost.food, cost.iron, cost.silver}) {
        auto& label = m_needs[place++];
        label->getParent()->setVisible(need.needed > 0);
        label->setString(CC_CMDITOA(need.needed));
        label->setColor(need.isShort() ? missingColor : enough);
    }
    m_time->setString(CC_SECTOA(cost.seconds));
    showGoldPrice(m_gold, cost.goldAtOnce());
}

const QueueInfo* RoomMake::runningQueue() const {
    return queues().findBusy(CCCommonUtils::getQueueTypeByBuildType(m_trade->buildingType));
}

bool RoomMake::hasGoodsWaiting() const {
    // A room's goods may also be what is still being made, so a running queue has to be ruled out
    // before goods can mean finished work.
    if (runningQueue() || !isInCity()) return false;
    auto* room = MainLayer::getInstance()->getRoomByType(m_trade->buildingType);
    return room && room->goods;
}

/// A function that tells what the order takes at the moment.
std::function<MakingCost()> RoomMake::costOf(const _MAKE_LEVEL_INFO& recipe) const {
    // The recipe and count are copied, so the function can outlive a refill of m_shown. A new
    // MakingCost is worked out at each call, so a dialog that stays open can ask again.
    return [recipe, count = count()] { return MakingCost(recipe, count); };
}

void RoomMake::onMakeClick() {
    auto* recipe = getItemInfoById(m_chosen);
    if (!recipe) return;
    playSoundEffect("determine");
    if (!tellIfMoreThanWoodIsShort(costOf(*recipe)())) make(*recipe);
    tellGuide("Magic_btn");
}

void RoomMake::make(const _MAKE_LEVEL_INFO& recipe) {
    auto missing = [cost = costOf(recipe)] { return Shortage{{.wood = cost().wood.missing()}, cost().goldForWood()}; };
    if (missing().goods.wood < 1) return confirmCallBack();
    openPopup(ConfirmDialogView::create(missing, Callback::create(this, &RoomMake::confirmCallBack), textFor(m_trade->lackText),
                                        textFor(m_trade->lackCaption)));
}

void RoomMake::onInstantClick() {
    auto* recipe = getItemInfoById(m_chosen);
    if (!recipe) return;
    playSoundEffect("determine");
    auto price = [cost = costOf(*recipe)] { return cost().goldAtOnce(); };
    // The second check is skipped when the first has already warned, so at most one warning
    // appears. The note on missing wood is added just when part of the price pays for it.
    if (!tellIfMoreThanWoodIsShort(costOf(*recipe)()) && !tellIfTooLittleGold(price()))
        YesNoDialog::showButtonAndGold(textFor(Text::askToMakeInstantly, nameOf(recipe->itemId)),
                                       Callback::create(this, &RoomMake::onOkInstantUp), textFor(Text::makeItemAtOnce), price,
                                       costOf(*recipe)().goldForWood() > 0 ? textFor(Text::priceCoversMissing) : "");
}

void RoomMake::onOkInstantUp() {
    playSoundEffect("diamonds");
    order(true);
}

void RoomMake::order(bool atOnce) {
    // The recipe and count are read again here, after the dialogs, so the order follows what is
    // chosen at this moment.
    auto* recipe = getItemInfoById(m_chosen);
    if (!recipe) return;
    auto* command = new MaterialMadeCommand(CC_ITOA(recipe->itemId), count(), atOnce);
    // Paid last, after the confirmations, so a dismissed dialog costs nothing. What pay() returns
    // goes with the command.
    command->setAdvance(costOf(*recipe)().pay());
    sendAndWait(command);
}
