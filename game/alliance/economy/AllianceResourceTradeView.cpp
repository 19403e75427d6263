/*
 * Lets the player load a caravan with resources and send it to an ally's city. Each row passes the
 * wanted amount to the view, which stores it in the one caravan that all rows share, and then
 * updates the load and the trade button. The view is opened either with a known member or through
 * a request for the player's data, which first checks whether he can trade. Sending hands the
 * cargo to sendCaravan along with two methods of this view to call back.
 */
#include "game/alliance/economy/AllianceResourceTradeView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/economy/CaravanCell.h"
#include "game/alliance/economy/SendCaravan.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/ResourceLevels.h"
#include "game/common/Resources.h"
#include "game/lord/LordCommands.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/world/WorldCityType.h"
#include "game/net/SendAndOpen.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/ui/effects/AttentionShake.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/FittedText.h"
#include "game/world/MarchLimit.h"
#include "game/world/model/MarchRoutes.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

class AllianceResourceCell : public CaravanCell {
public:
    void setData(int resource, int allyCastleLevel, AllianceResourceTradeView* view) {
        // Set before showResource, because showAmounts does nothing while there is no view.
        m_view = view;
        // An empty text means that the ally's castle is high enough; otherwise the row gives the
        // reason.
        showResource(resource, allyCastleLevel >= castleLevelFor(resource) ? "" : textFor(Text::allyCastleTooLow));
    }

private:
    // The row stores no amount itself: the view's caravan decides how much of the wish is taken.
    void choose(int64_t wanted) override { m_view->updateTradeValue(m_resource, wanted); }

    void showAmounts() override {
        if (!m_view) return;
        auto& caravan = m_view->getCaravan();
        m_heldTxt->setString(shortAmount(double(CCCommonUtils::getCurResourceByType(m_resource))));
        // What is received and what is chosen are separate figures of the caravan, so the label
        // and the chooser may differ.
        m_valueTxt->setString(CC_CMDITOA(caravan.getReceived(m_resource)));
        showChoice(caravan.getAmount(m_resource), caravan.getMostOf(m_resource));
    }

    AllianceResourceTradeView* m_view = nullptr;
};

}  // namespace

void AllianceResourceTradeView::createResurceTradeByUid(const Partner& partner) {
    if (partner.uid.empty()) return;
    // The lambda copies the partner, since the caller's object may be gone when the answer comes.
    sendAndOpen(new GetUserInfoCommand(partner.uid), [=](Dictionary* params) {
        constexpr int noTradingPost = 0, canTrade = 1;
        // Stays at canTrade if the answer has no "market", so a missing value does not block the
        // trade.
        int market = canTrade;
        params->readIfPresent("market", market);
        if (market == noTradingPost) CCCommonUtils::flyText(textFor(Text::allyLacksTradingPost));
        // Only 1 goes on. A 0 has had its message above, and any other value, such as 2, ends here
        // silently.
        if (market != canTrade) return;
        auto* ally = make<PlayerInfo>();
        ally->updateInfo(params);
        // The position and castle level are set after updateInfo, so the partner's values replace
        // whatever the answer put there.
        ally->pointId = partner.pointId;
        ally->mainCityLv = partner.castleLevel;
        openFullView(create(ally));
    });
}

bool AllianceResourceTradeView::init(const PlayerInfo* ally) {
    if (!setLayout("AllianceResourceTrade")) return false;
    m_pointId = ally->pointId;
    setTitleName(textFor(Text::sendResources));
    alliances().closeWithMembership(this);
    showFitted(m_tradePlayerTxt, textFor(Text::tradeAllyReceives, ally->name));
    double marchTime = MarchRoutes::getMarchTime(world().getOwnCityIndex(), m_pointId, WorldCityType::PlayerCity,
                                                 MethodResourceHelp, Footprint::TwoByTwo);
    // The march time is in milliseconds: 90500 is shown as 90 seconds.
    m_timeTxt->setString(CC_SECTOA(int64_t(marchTime / 1000)));
    // The castle level decides in each row whether the ally can take that resource.
    ListView::create(m_infoList)->show<AllianceResourceCell>(Caravan::getResources(), ally->mainCityLv, this);
    fillBy(&AllianceResourceTradeView::showState);
    return true;
}

void AllianceResourceTradeView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_tradePlayerTxt, m_infoList, m_loadTxt, m_rateTxt, m_timeTxt, m_btnTrade));
    layout.handler("onBtnTradeClick", this, &AllianceResourceTradeView::onBtnTradeClick);
}

void AllianceResourceTradeView::showState() {
    // Comes first, so that the tax and load shown below are read from a caravan that knows the
    // current stock.
    m_caravan.takeStock();
    m_rateTxt->setString(textFor(Text::tradeTax, CC_ITOA(m_caravan.getTaxPercent()) + "%"));
    updateTradeData();
}

void AllianceResourceTradeView::updateTradeValue(int resource, int64_t wanted) {
    m_caravan.setAmount(resource, wanted);
    updateTradeData();
    // Flashes at an exactly full load too, to show why no more can be added: 1000 of 1000 is
    // enough.
    if (m_caravan.getLoad() >= m_caravan.getCapacity()) flashLimit(m_loadTxt);
}

void AllianceResourceTradeView::updateTradeData() {
    m_loadTxt->setString(textFor(Text::tradeLoad, shareText(m_caravan.getLoad(), m_caravan.getCapacity())));
    // An empty caravan cannot be sent.
    m_btnTrade->setEnabled(m_caravan.getLoad() > 0);
}

void AllianceResourceTradeView::onBtnTradeClick() {
    // Position 0 stands for a city that was not found, so it is refused before anything about
    // marches is checked.
    if (m_pointId == 0) return CCCommonUtils::flyText(textFor(Text::allyCityNotFound));
    if (tellIfNoMarchIsFree()) return;
    // unload and tradeSuccess are only passed on here; sendCaravan decides when they run.
    sendCaravan({.point = m_pointId, .type = MethodResourceHelp, .resources = m_caravan.getCargo()}, this,
                &AllianceResourceTradeView::unload, &AllianceResourceTradeView::tradeSuccess);
}

void AllianceResourceTradeView::unload() {
    // The load must be shown again after clearing, which also disables the trade button.
    m_caravan.clear();
    updateTradeData();
}

void AllianceResourceTradeView::tradeSuccess() {
    CCCommonUtils::flyWarning(textFor(Text::tradeCaravanSent));
    // The world opens only if leaveAllViews returns true.
    if (leaveAllViews(this)) openWorld();
}
