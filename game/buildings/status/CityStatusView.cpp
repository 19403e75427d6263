#include "game/buildings/status/CityStatusView.h"

#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"

#include <algorithm>

using namespace engine;

bool CityStatusView::init(std::string_view title, ListRows rows) {
    if (!setLayout("CityStatusView")) return false;
    setTitleName(title);
    auto* list = ListView::create(m_infoList);
    list->setBoard(m_board);
    list->show(std::move(rows));
    addParticles(m_sparkNode, "Loading", 3);
    everySecond(&CityStatusView::showStatus);
    return true;
}

void CityStatusView::showBar(std::string_view text, double value, double full) {
    auto share = float(std::clamp(value / std::max(full, 1.0), 0.0, 1.0));
    m_timeLabel->setString(text);
    m_bar->setScaleX(share);
    m_sparkNode->setPositionX(m_bar->getPositionX() + share * m_bar->getContentSize().width);
}

void CityStatusView::bindLayout(LayoutBinder& layout) {
    layout.member("m_board", m_board);
    layout.member("m_infoList", m_infoList);
    layout.member("m_timeNode", m_timeNode);
    layout.member("m_timeLabel", m_timeLabel);
    layout.member("m_bar", m_bar);
    layout.member("m_sparkNode", m_sparkNode);
    layout.member("m_descriptionText", m_descriptionText);
}

CityStatusCell::CityStatusCell() { setLayout("CityStatusCell"); }

void CityStatusCell::showIconAndButton(std::string_view icon, bool hasPrice) {
    showIcon(m_picNode, icon, 100);
    m_buyNode->setVisible(hasPrice);
    m_useBtn->setVisible(!hasPrice);
    showStatus();
    everySecond(&CityStatusCell::showStatus);
}

void CityStatusCell::bindLayout(LayoutBinder& layout) {
    layout.member("m_picNode", m_picNode);
    layout.member("m_nameLabel", m_nameLabel);
    layout.member("m_desLabel", m_desLabel);
    layout.member("m_useBtn", m_useBtn);
    layout.member("m_buyNode", m_buyNode);
    layout.member("m_buyBtn", m_buyBtn);
    layout.member("m_btnMsgLabel", m_btnMsgLabel);
    layout.member("m_inBtnGoldNum", m_inBtnGoldNum);
    for (auto* name : {"onClickUseBtn", "onClickBuyBtn"}) layout.handler(name, this, &CityStatusCell::onButtonClick);
}
