/*
 * Lets the player choose with sliders how many wounded of each type to heal, and sends the order
 * for it. A slider writes into the choice that the army controller holds and posts
 * News::woundedChosen, upon which the window takes a new price and shows the costs again. Changes
 * of the player's state go through refreshView instead, which also rebuilds the rows and cuts the
 * choice to those still waiting. Before an order goes out, its cost is worked out afresh from the
 * choice and the goods held at that moment.
 */
#include "game/troops/BuildingHospitalPopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/BuildingTitle.h"
#include "game/buildings/income/ResourceIncome.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/upgrade/BuildMoreInfoView.h"
#include "game/common/prices/Prices.h"
#include "game/hud/UIComponent.h"
#include "game/hud/ViewHelp.h"
#include "game/items/use/UseResToolView.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/army/Care.h"
#include "game/texts/castle/Buildings.h"
#include "game/texts/castle/City.h"
#include "game/troops/HealingCost.h"
#include "game/troops/HospitalCommands.h"
#include "game/troops/News.h"
#include "game/troops/soldiers/FireSoldierView.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/ConfirmDialogView.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

// A reference to the controller's own map: rows, window and getTreatSolidierMaxNum all work on the
// same choice.
SoldierCounts& chosen() { return army().chosenWounded; }
bool isCrossFight() { return state().isCrossFight; }

// Works the cost out anew at each call. heal() hands this function itself to the dialog, not a
// result, so it must not depend on anything but the present state.
Shortage missingGoods() {
    HealingCost cost(chosen());
    return {{.wood = cost.needs[Resource::Wood].missing(),
             .stone = cost.needs[Resource::Stone].missing(),
             .iron = cost.needs[Resource::Iron].missing(),
             .food = cost.needs[Resource::Food].missing()},
            cost.goldForMissing()};
}

// Given to m_priceAtOnce as a function, so that the price can be asked for again after the
// player's goods have changed.
int64_t priceAtOnce() { return HealingCost(chosen()).goldAtOnce(); }

/// The wounded of one type, and how many of them are chosen.
class BuildingHospitalCell : public ListRow {
public:
    BuildingHospitalCell() {
        setLayout("BuildingHospitalCellView");
        // The slider needs its container, which is bound by the layout, so setLayout has to come
        // first.
        m_count = CountSlider::create(m_sliderContainer);
        m_count->onChange([this](int64_t count) { sliderCallBack(count); });
    }
    void setData(const std::string& id, int hospitalKey) {
        // The id is stored before the slider is touched, because sliderCallBack writes the count
        // under it.
        m_id = id;
        m_hospitalKey = hospitalKey;
        auto* wounded = ArmyController::findWounded(id);
        int64_t waiting = wounded ? wounded->dead : 0;
        m_count->setSubject(id);
        m_count->setRange(0, waiting);
        // Reading the choice this way adds an entry of 0 for a type that was not chosen yet. Such
        // entries do no harm: HealingCost and TreatCommand pass over them.
        m_count->setCount(chosen()[id]);
        m_numMaxText->setString("/" + CC_CMDITOA(waiting));
        if (auto* type = ArmyController::findSoldiers(id)) showType(*type);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_armyIconContainer, m_levelNode, m_sliderContainer, m_nameText, m_numMaxText));
        layout.handler("onInfoClick", this, &BuildingHospitalCell::onInfoClick);
        layout.handler("onFireClick", this, &BuildingHospitalCell::onFireClick);
    }
    void showType(const ArmyInfo& type) {
        m_nameText->setString(type.getName());
        showIcon(m_armyIconContainer, type.getHeadIcon(), 84);
        // Clears the numeral of an earlier call, or a second one would be laid over it.
        m_levelNode->removeAllChildren();
        if (auto* numeral = CCCommonUtils::getRomanSprite(rankOf(type))) m_levelNode->addChild(numeral);
    }
    void sliderCallBack(int64_t count) {
        playSoundEffect("slide");
        // The count must be stored before the news goes out, since refreshTreatNum reads the
        // choice to answer it.
        chosen()[m_id] = count;
        post(News::woundedChosen);
    }
    void onInfoClick() { openPopup(BuildMoreInfoView::create(m_hospitalKey)); }
    void onFireClick() { openPopup(FireSoldierView::create(ArmyController::findWounded(m_id))); }

    std::string m_id;
    int m_hospitalKey = 0;
    CCSafeObject<Node> m_armyIconContainer, m_levelNode, m_sliderContainer;
    CCSafeObject<Label> m_nameText, m_numMaxText;
    CCSafeObject<CountSlider> m_count;
};

}  // namespace

bool BuildingHospitalPopUpView::init(int buildingKey) {
    m_buildingKey = buildingKey;
    // The choice outlives the window in the army controller, so what was left from the last visit
    // is dropped before any cost is shown.
    chosen().clear();
    if (!setLayout("BuildingHospital")) return false;
    setTitleOfBuilding(this, buildingKey);
    m_list = ListView::create(m_listContainer);
    m_list->setEmptyNote(m_noJnjureTxt);
    arrangeCosts();
    // Set ahead of fillBy, because refreshView ends in showCosts, which quotes this price.
    m_priceAtOnce = priceAtOnce;

    fillBy(&BuildingHospitalPopUpView::refreshView);
    refillAfter(this, StateKind::Army | StateKind::Queues | StateKind::Buildings | StateKind::Resources);
    // A moved slider leads to refreshTreatNum and not to refreshView, so the rows are not rebuilt
    // while the player is dragging.
    observe(News::woundedChosen, &BuildingHospitalPopUpView::refreshTreatNum);
    observe(News::healingAnswered, &BuildingHospitalPopUpView::healthCallBack);
    GuideController::share()->guideHospital();
    return true;
}

void BuildingHospitalPopUpView::bindLayout(LayoutBinder& layout) {
    // The order of the names must follow the numbers of the resources, because showCosts uses one
    // index for both m_costs and HealingCost::needs. Index 2, for example, binds "m_ironNode",
    // "m_ironIcon" and "m_ironText".
    for (size_t resource = 0; auto* name : {"wood", "stone", "iron", "food"}) {
        auto& group = m_costs[resource++];
        layout.member(fmt::format("m_{}Node", name), group.node);
        layout.member(fmt::format("m_{}Icon", name), group.icon);
        layout.member(fmt::format("m_{}Text", name), group.text);
    }
    layout.members(BY_NAME(m_listContainer, m_noJnjureTxt, m_tipTxt, m_needNode, m_yesSprite, m_troopText, m_timeText, m_goldText,
                           m_allBtn, m_selectBtn, m_healthBtn, m_instantBtn));
    layout.handler("onAllClick", this, &BuildingHospitalPopUpView::onAllClick);
    layout.handler("onSelectClick", this, &BuildingHospitalPopUpView::onSelectClick);
    layout.handler("onTipBtnClick", this, &BuildingHospitalPopUpView::onTipBtnClick);
    layout.handler("onHealthClick", this, &BuildingHospitalPopUpView::onHealthClick);
    layout.handler("onInstantClick", this, &BuildingHospitalPopUpView::onInstantClick);
}

void BuildingHospitalPopUpView::onEnter() { hud().setCopyBtnVisible(true, ViewHelp::Hospital); }

/// Places the costs: the resources that the castle has opened share a line.
void BuildingHospitalPopUpView::arrangeCosts() {
    // Healing takes no resources in a fight between kingdoms, so the tip is shown in place of the
    // costs.
    m_tipTxt->setVisible(isCrossFight());
    m_needNode->setVisible(!isCrossFight());
    std::vector<int> open{Resource::Wood, Resource::Food, Resource::Iron, Resource::Stone};
    std::erase_if(open, ResourceIncome::isLocked);
    // Starting half a step before 0 puts each cost in the middle of its column. A width of 400
    // with four open resources gives a step of 100 and the places 50, 150, 250 and 350; with two
    // open it gives 100 and 300.
    float step = m_needNode->getContentSize().width / float(open.size()), x = -step / 2;
    for (int resource : open) {
        // The group is found by resource and not by place in the line, as the line has another
        // order: food comes second here but last in m_costs.
        auto& group = m_costs[size_t(resource)];
        group.node->setVisible(true);
        group.node->setPositionX(x += step);
        onTap(group.icon, [resource] { openFullView(UseResToolView::create(resource)); });
    }
}

void BuildingHospitalPopUpView::refreshView() {
    ListRows rows;
    for (auto& [id, wounded] : state().treatList) {
        // Wounded may have left since the choice was made: of 50 chosen with 30 still waiting, 30
        // remain. This has to happen before showCosts, which would otherwise charge for all 50.
        chosen()[id] = std::min(chosen()[id], wounded.dead);
        if (wounded.dead > 0) rows.add<BuildingHospitalCell>(id, m_buildingKey);
    }
    m_list->show(std::move(rows));
    showTotals();
    showCosts();
}

void BuildingHospitalPopUpView::showTotals() {
    int64_t total = army().getTotalDead(), beds = army().getMaxNumByType(Capacity::Wounded);
    m_troopText->setString(isCrossFight() ? textFor(Text::woundedCount, CC_CMDITOA(total))
                                          : textFor(Text::woundedOfCapacity, CC_CMDITOA(total), CC_CMDITOA(beds)));
    // The smaller of the two is above 0 only if there are both wounded and beds. This also holds
    // in a fight between kingdoms, where the text leaves out the beds.
    for (auto& button : {m_allBtn, m_selectBtn}) button->setEnabled(std::min(total, beds) > 0);
}

/// Shows the costs of a new choice. Its price may be higher than the one that the player has read before: he has chosen that
/// himself.
void BuildingHospitalPopUpView::refreshTreatNum() {
    m_priceAtOnce = priceAtOnce;
    showCosts();
}

void BuildingHospitalPopUpView::showCosts() {
    HealingCost cost(chosen());
    for (size_t resource = 0; resource < m_costs.size(); ++resource) {
        m_costs[resource].text->setString(shortAmount(double(cost.needs[resource].needed)));
        m_costs[resource].text->setColor(cost.needs[resource].isShort() ? missingColor : white);
    }
    for (auto& button : {m_instantBtn, m_healthBtn}) button->setEnabled(cost.soldiers > 0);
    // The tick marks that everyone waiting is chosen, and onAllClick goes by it. Without the first
    // condition an empty hospital would show it, as 0 equals 0.
    m_yesSprite->setVisible(cost.soldiers > 0 && cost.soldiers == army().getTotalDead());
    m_timeText->setString(CC_SECTOA(cost.seconds));
    m_goldText->getParent()->setVisible(cost.soldiers > 0);
    showGoldPrice(m_goldText, m_priceAtOnce.quote());
}

// The choice is emptied first, so that the rebuilt rows start at 0; refreshTreatNum then replaces
// the price of the former choice.
void BuildingHospitalPopUpView::resetTreatNum() {
    chosen().clear();
    refreshView();
    refreshTreatNum();
}

// Works as a switch: the first tap chooses everyone, and a tap while the tick is visible chooses
// nobody.
void BuildingHospitalPopUpView::onAllClick() {
    if (m_yesSprite->isVisible()) resetTreatNum();
    else onSelectClick();
}

void BuildingHospitalPopUpView::onSelectClick() {
    playSoundEffect("currency");
    // The call fills the choice behind the sliders' backs, so the rows must be built again to show
    // it.
    if (army().getTreatSolidierMaxNum() > 0) refreshView();  // it has chosen all
    refreshTreatNum();
    tellGuide("BH_allBtn");
}

void BuildingHospitalPopUpView::onTipBtnClick() {
    playSoundEffect("currency");
    openPopup(TipsView::create(textFor(isCrossFight() ? Text::kingdomWarHealingExplained : Text::healingExplained)));
}

void BuildingHospitalPopUpView::onHealthClick() {
    playSoundEffect("currency");
    if (!tellIfHealersAreBusy()) heal();
    tellGuide("BH_cureBtn");
}

void BuildingHospitalPopUpView::onInstantClick() {
    playSoundEffect("currency");
    if (tellIfHealersAreBusy()) return;
    // A risen price stops the order here: the costs are shown again, and the player has to tap
    // once more to accept them.
    if (tellIfPriceHasRisen(m_priceAtOnce)) return showCosts();
    if (!tellIfTooLittleGold(m_priceAtOnce.quote())) sendCommand(new TreatStartUseGoldCommand(chosen()));
}

bool BuildingHospitalPopUpView::tellIfHealersAreBusy() const {
    // The search is given the time that the present choice would take. Finding no queue counts as
    // busy.
    bool isFree = queues().findFree(QueueType::Healing, HealingCost(chosen()).seconds);
    if (!isFree) CCCommonUtils::flyText(textFor(Text::allWorkersAreBusy));
    return !isFree;
}

void BuildingHospitalPopUpView::heal() {
    // With enough of each resource the order goes out at once, and gold is not asked for.
    // Otherwise the dialog comes first, and confirmCallBack sends the order.
    if (!HealingCost(chosen()).isShort()) return sendCommand(new TreatStartCommand(chosen(), false));
    openPopup(ConfirmDialogView::create(missingGoods, Callback::create(this, &BuildingHospitalPopUpView::confirmCallBack),
                                        textFor(Text::askGoldForHealing), textFor(Text::healWounded)));
}

void BuildingHospitalPopUpView::confirmCallBack() {
    playSoundEffect("diamonds");
    // Goods and wounded may have changed while the dialog was open. If the missing goods have
    // arrived by now, isShort() is false and the order no longer lets gold pay; if nobody is left
    // to heal, nothing is sent.
    HealingCost cost(chosen());
    if (cost.soldiers > 0) sendCommand(new TreatStartCommand(chosen(), cost.isShort()));
}

/// Leaves when a healing has begun, and stays when one has ended: the player may be choosing whom to heal next.
void BuildingHospitalPopUpView::healthCallBack() {
    // Both a started and an ended healing post this news. The finish time tells them apart, as
    // setTreatEndTime(0) leaves it at 0.
    if (army().getTreatFinishTime() != 0) closeSelf();
}

/// Keeps the choice after a refusal, for another try.
void BuildingHospitalPopUpView::sendCommand(CommandBase* command) {
    // The payment has to be worked out while the choice is still there, because resetTreatNum
    // empties it.
    command->setAdvance(HealingCost(chosen()).pay());
    sendAndWait(command, this, &BuildingHospitalPopUpView::resetTreatNum);
}
