/*
 * Builds what the views of the city's troubles share. A derived view hands its title and rows to
 * init, and a row calls showIconAndButton once it knows its data. From then on both are asked each
 * second, through showStatus, to show how things stand.
 */
#include "game/buildings/status/CityStatusView.h"

#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

bool CityStatusView::init(std::string_view title, ListRows rows) {
    // The layout comes first, as the list and the bar are created on nodes that it binds.
    if (!setLayout("CityStatusView")) return false;
    setTitleName(title);
    auto* list = ListView::create(m_infoList);
    list->setBoard(m_board);
    list->show(std::move(rows));
    m_bar = SparkBar::create(m_timeNode);
    m_bar->setPicture("bar_red.png");
    everySecond(&CityStatusView::showStatus);
    return true;
}

void CityStatusView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_board, m_infoList, m_timeNode, m_descriptionText));
}

CityStatusCell::CityStatusCell() { setLayout("CityStatusCell"); }

void CityStatusCell::showIconAndButton(std::string_view icon, bool hasPrice) {
    showIcon(m_picNode, icon, 100);
    m_buyNode->setVisible(hasPrice);
    m_useBtn->setVisible(!hasPrice);
    // Runs the derived row's showStatus at once, so whatever that reads must be set before
    // showIconAndButton is called.
    showStatus();
    everySecond(&CityStatusCell::showStatus);
}

void CityStatusCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_picNode, m_nameLabel, m_desLabel, m_useBtn, m_buyNode, m_buyBtn, m_btnMsgLabel, m_inBtnGoldNum));
    // Both buttons share one handler, since only one of them is visible, depending on whether
    // there is a price.
    for (auto* name : {"onClickUseBtn", "onClickBuyBtn"}) layout.handler(name, this, &CityStatusCell::onButtonClick);
}
