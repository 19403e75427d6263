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
    m_bar->setPercent(100 * share);
    m_sparkNode->setPositionX(m_bar->getPositionX() + share * m_bar->getContentSize().width);
}

void CityStatusView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_board, m_infoList, m_timeNode, m_timeLabel, m_bar, m_sparkNode, m_descriptionText));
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
    layout.members(BY_NAME(m_picNode, m_nameLabel, m_desLabel, m_useBtn, m_buyNode, m_buyBtn, m_btnMsgLabel, m_inBtnGoldNum));
    for (auto* name : {"onClickUseBtn", "onClickBuyBtn"}) layout.handler(name, this, &CityStatusCell::onButtonClick);
}
