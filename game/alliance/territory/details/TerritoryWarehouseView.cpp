/*
 * Lets the player choose amounts of each resource and sends a caravan to store or fetch them, in
 * the one direction fixed when the screen is made. The rows and the screen share a single
 * WarehouseTransfer: a row writes its choice there and posts warehouseLoadChosen, on which the
 * screen redraws the loads and the button. Rows appear only once the detail reply has been read
 * into the transfer. Confirming turns the chosen amounts into a march order.
 */
#include "game/alliance/territory/details/TerritoryWarehouseView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/GroundCommands.h"
#include "game/alliance/economy/Caravan.h"
#include "game/alliance/economy/CaravanCell.h"
#include "game/alliance/economy/SendCaravan.h"
#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/models/News.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/TerritoryDetails.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/effects/AttentionShake.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/MarchLimit.h"
#include "game/world/model/MarchRoutes.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

class TerritoryWarehouseCell : public CaravanCell {
public:
    void setData(int resource, WarehouseTransfer* transfer) {
        m_transfer = transfer;
        showResource(resource, WarehouseTransfer::canCarry(resource) ? "" : textFor(Text::resourceNotOpenYet));
    }

    /// Points out the resource, if all of it is chosen. For `playResourceAni`, which nothing calls.
    void pointOutIfAllIsChosen() {
        if (m_transfer->getAmount(m_resource) < m_transfer->getAtSource(m_resource)) return;
        m_resNode->runAction(attentionShake());
        flashLimit(m_heldTxt);
    }

private:
    void choose(int64_t wanted) override {
        // The transfer may keep less than what was wanted. The news therefore names only the
        // resource, and whoever needs the amount reads it back from the transfer.
        m_transfer->setAmount(m_resource, wanted);
        post(News::warehouseLoadChosen, boxed(CC_ITOA(m_resource)));
    }

    void showAmounts() override {
        // A row has no transfer until setData has run.
        if (!m_transfer) return;
        int64_t amount = m_transfer->getAmount(m_resource);
        m_heldTxt->setString(CC_CMDITOA(m_transfer->getAtSource(m_resource)));
        // The amount already at the destination stays as it is, and the choice is added as a
        // separate change: with 500 there and 200 chosen, the text is 500 followed by the change
        // for 200.
        m_valueTxt->setString(CC_CMDITOA(m_transfer->getAtDestination(m_resource)) + (amount > 0 ? changeText(amount) : ""));
        showChoice(amount, m_transfer->getMostOf(m_resource));
    }

    WarehouseTransfer* m_transfer = nullptr;  // of the screen that holds the row
};

void showLoad(Label* label, const char* caption, int64_t load, int64_t limit, bool flashes) {
    label->setString(textFor(caption) + shortAmount(double(load)) + "/" + shortAmount(double(limit)));
    if (flashes && load >= limit) flashLimit(label);
}

}  // namespace

bool TerritoryWarehouseView::init() {
    if (!setLayout("AllianceResourceTrade")) return false;
    setTitleName(textFor(m_transfer.stores() ? Text::warehouseDeposit : Text::warehouseWithdraw));
    CCCommonUtils::setButtonTitle(m_btnTrade, textFor(m_transfer.stores() ? Text::warehouseDeposit : Text::warehouseWithdraw));
    alliances().closeWithMembership(this);
    m_list = ListView::create(m_infoList);
    // Both limits bind storing only. Fetching is bounded by what the player has in the warehouse,
    // so the labels would mean nothing there.
    for (auto& limit : {m_rateTxt, m_loadTxt}) limit->setVisible(m_transfer.stores());
    showWay();
    // Nothing is chosen yet, so this leaves the button disabled until a row reports a choice.
    updateTradeData();
    fillBy(&TerritoryWarehouseView::askForDetails);
    observe(News::warehouseLoadChosen, &TerritoryWarehouseView::updateCurrentLoad);
    return true;
}

void TerritoryWarehouseView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_cityNameTxt, m_wayNode, m_fromIcon, m_toIcon, m_tradePlayerTxt, m_infoList, m_infoTxt, m_loadTxt,
                           m_rateTxt, m_timeTxt, m_btnTrade));
    layout.handler("onBtnTradeClick", this, &TerritoryWarehouseView::onBtnTradeClick);
}

void TerritoryWarehouseView::askForDetails() {
    sendAndWait(new AllianceTerritoryDetailCommand(m_point), m_infoList, this, &TerritoryWarehouseView::onDetailCallback);
}

void TerritoryWarehouseView::showWay() {
    bool stores = m_transfer.stores();
    m_cityNameTxt->setString(textFor(stores ? Text::transferYourCity : Text::allianceWarehouse));
    m_tradePlayerTxt->setString(textFor(stores ? Text::transferWarehouse : Text::transferYourCity));
    m_infoTxt->setString(textFor(stores ? Text::storedGoodsAreSafe : Text::caravanBringsStoredGoods));
    m_wayNode->setVisible(true);
    // The left and right ends swap with the direction: the castle is the source when storing and
    // the destination when fetching.
    showIcon(stores ? m_fromIcon : m_toIcon, "icon_castle.png", 40);
    showIcon(stores ? m_toIcon : m_fromIcon, "territory_warehouse0.png", 40);
    double oneWay = MarchRoutes::getMarchTime(world().getOwnCityIndex(), m_point, WorldCityType::AllianceWarehouse,
                                              MethodWarehouse, Footprint::TwoByTwo);
    // The caravan goes there and back. Milliseconds become whole seconds before doubling, so
    // 90,500 one way gives 90 and shows 180 seconds.
    m_timeTxt->setString(CC_SECTOA(2 * int64_t(oneWay / 1000)));
}

void TerritoryWarehouseView::onDetailCallback(NetResult* result) {
    // Must come before the rows are shown, as they take their amounts from the transfer. Reading
    // may also cut what was chosen, which is why the loads are redrawn afterwards.
    m_transfer.read(*result->getParams());
    m_list->show<TerritoryWarehouseCell>(Caravan::getResources(), &m_transfer);
    updateTradeData();
}

void TerritoryWarehouseView::updateTradeData(bool flashes) {
    showLoad(m_rateTxt, Text::warehouseLoadToday, m_transfer.getLoadOfToday(), m_transfer.getDailyLimit(), flashes);
    showLoad(m_loadTxt, Text::warehouseLoadInAll, m_transfer.getLoadInAll(), m_transfer.getCapacity(), flashes);
    // Goes by load and not by a count of resources; as only resources with a weight can be chosen,
    // any choice at all makes it positive.
    m_btnTrade->setEnabled(m_transfer.getLoad() > 0);
}

void TerritoryWarehouseView::onBtnTradeClick() {
    if (tellIfNoMarchIsFree()) return;
    sendCaravan({.point = m_point,
                 .type = MethodWarehouse,
                 .resources = m_transfer.getCargo(),
                 .resourceMode = m_transfer.stores() ? MarchOrder::Bring : MarchOrder::Retrieve},
                this, &TerritoryWarehouseView::unload, &TerritoryWarehouseView::tradeSuccess);
}

void TerritoryWarehouseView::unload() {
    // With the choice gone the load is 0, so the redraw disables the button and the same cargo
    // can't be sent again by another tap.
    m_transfer.clear();
    updateTradeData();
}

void TerritoryWarehouseView::tradeSuccess() {
    post(News::resourcesChanged);
    // The world opens only if leaveAllViews reports success.
    if (leaveAllViews(this)) openWorld();
}

// Nothing in the game calls these.

void TerritoryWarehouseView::playResourceAni() {
    for (int i = 0; i < m_list->count(); ++i)
        if (auto* row = m_list->rowAt<TerritoryWarehouseCell>(i)) row->pointOutIfAllIsChosen();
}
