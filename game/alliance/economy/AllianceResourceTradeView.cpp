#include "game/alliance/economy/AllianceResourceTradeView.h"

#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/NumberTexts.h"
#include "game/base/TimeTexts.h"
#include "game/common/Resources.h"
#include "game/common/ResourceTexts.h"
#include "game/lord/LordCommands.h"
#include "game/models/PlayerInfo.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/WrittenText.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/model/MarchRoutes.h"
#include "game/world/WorldCityType.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

class AllianceResourceCell : public ListRow {
public:
    AllianceResourceCell() {
        setLayout("AllianceTradeCell");
        m_slider = CountSlider::create(m_sliderNode);
        m_slider->onChange([this](int64_t wanted) {
            m_view->updateTradeValue(m_resource, wanted);
            showAmounts();
        });
        everySecond(&AllianceResourceCell::showAmounts);
    }

    void setData(int resource, int allyCastleLevel, AllianceResourceTradeView* view) {
        m_resource = resource;
        m_view = view;
        showIcon(m_resNode, CCCommonUtils::getResourceIconByType(resource), 48);
        m_nameTxt->setString(CCCommonUtils::getResourceNameByType(resource));
        bool isOpen = allyCastleLevel >= Caravan::getCastleLevelFor(resource);
        m_sliderNode->setVisible(isOpen);
        m_coverTxt->setString(isOpen ? "" : textFor("115083"));
        showAmounts();
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("m_resNode", m_resNode);
        layout.member("m_nameTxt", m_nameTxt);
        layout.member("m_heldTxt", m_heldTxt);
        layout.member("m_valueTxt", m_valueTxt);
        layout.member("m_sliderNode", m_sliderNode);
        layout.member("m_coverTxt", m_coverTxt);
    }

    void showAmounts() {
        if (!m_view) return;
        auto& caravan = m_view->getCaravan();
        int64_t amount = caravan.getAmount(m_resource);
        m_heldTxt->setString(CC_ITOA_K(double(CCCommonUtils::getCurResourceByType(m_resource))));
        m_valueTxt->setString(CC_CMDITOA(caravan.getReceived(m_resource)));
        m_slider->setRange(0, std::max(caravan.getMostOf(m_resource), amount));
        m_slider->setCount(amount);
    }

    int m_resource = 0;
    AllianceResourceTradeView* m_view = nullptr;
    CCSafeObject<CountSlider> m_slider;
    CCSafeObject<Node> m_resNode, m_sliderNode;
    CCSafeObject<Label> m_nameTxt, m_heldTxt, m_valueTxt, m_coverTxt;
};

}  // namespace

void AllianceResourceTradeView::createResurceTradeByUid(const std::string& uid, int pointId, int mainCityLv) {
    if (uid.empty()) return;
    Waiting waiting;
    sendAndThen(new GetUserInfoCommand(uid), [=](Dictionary* params) {
        int market = 1;
        params->readIfPresent("market", market);
        if (market == 0) CCCommonUtils::flyText(textFor("115500"));
        if (market != 1) return;
        auto* ally = make<PlayerInfo>();
        ally->updateInfo(params);
        ally->pointId = pointId;
        ally->mainCityLv = mainCityLv;
        openFullView(create(ally));
    });
}

bool AllianceResourceTradeView::init(const PlayerInfo* ally) {
    if (!setLayout("AllianceResourceTrade")) return false;
    m_pointId = ally->pointId;
    setTitleName(textFor("108729"));
    m_tradePlayerTxt->setString(textFor("115073", readable(ally->name, longestShownName)));
    m_rateTxt->setString(textFor("115072", CC_ITOA(m_caravan.getTaxPercent()) + "%"));
    double marchTime = MarchRoutes::getMarchTime(WorldController::getInstance()->getOwnCityIndex(), m_pointId,
                                                 WorldCityType::PlayerCity, MethodResourceHelp, Footprint::TwoByTwo);
    m_timeTxt->setString(CC_SECTOA(int64_t(marchTime / 1000)));
    ListView::create(m_infoList)->show<AllianceResourceCell>(Caravan::getResources(), ally->mainCityLv, this);
    updateTradeData();
    return true;
}

void AllianceResourceTradeView::bindLayout(LayoutBinder& layout) {
    layout.member("m_tradePlayerTxt", m_tradePlayerTxt);
    layout.member("m_infoList", m_infoList);
    layout.member("m_loadTxt", m_loadTxt);
    layout.member("m_rateTxt", m_rateTxt);
    layout.member("m_timeTxt", m_timeTxt);
    layout.member("m_btnTrade", m_btnTrade);
    layout.handler("onBtnTradeClick", this, &AllianceResourceTradeView::onBtnTradeClick);
}

void AllianceResourceTradeView::updateTradeValue(int resource, int64_t wanted) {
    m_caravan.setAmount(resource, wanted);
    updateTradeData();
    if (m_caravan.getLoad() >= m_caravan.getCapacity()) pulseLoad();
}

void AllianceResourceTradeView::updateTradeData() {
    m_loadTxt->setString(textFor("115074", fmt::format("{}/{}", m_caravan.getLoad(), m_caravan.getCapacity())));
    m_btnTrade->setEnabled(m_caravan.getLoad() > 0);
}

void AllianceResourceTradeView::pulseLoad() {
    using namespace actions;
    m_loadTxt->stopAllActions();
    m_loadTxt->runAction(scaleTo(0.1f, 1.05f));
    m_loadTxt->runAction(sequence({tintTo(0.25f, {255, 0, 0}), tintTo(0.01f, {0, 244, 0}), scaleTo(0.08f, 1)}));
}

void AllianceResourceTradeView::onBtnTradeClick() {
    if (m_pointId == 0) return CCCommonUtils::flyText(textFor("138063"));
    int most = WorldController::getMaxMarchCount();
    if (WorldController::getInstance()->getCurrentMarchCount() >= most) return WorldController::showMarchAlert(most);
    auto* command = new WorldMarchCommand({.point = m_pointId, .type = MethodResourceHelp, .resources = m_caravan.getCargo()});
    command->setSuccessCallback(Callback::create(this, &AllianceResourceTradeView::tradeSuccess));
    command->waitOver();
    command->sendAndRelease();
}

void AllianceResourceTradeView::tradeSuccess() {
    CCCommonUtils::flyWarning(textFor("115089"));
    PopupViewController::getInstance()->removeAllPopupView();
    SceneController::getInstance()->gotoScene(SceneController::World);
}
