/*
 * Shows one march in a list and keeps its countdown running. The cell stores the march's uuid
 * rather than the march, and looks it up again on every tick, because the list it comes from may
 * be rebuilt in between. setData() fills in what stays the same, while showProgress() sets the
 * bars and times, both then and once a second. When the march is gone or has arrived, the cell
 * posts news and leaves it to others to remove it.
 */
#include "game/buildings/watchtower/EnemyInfoCell.h"

#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/News.h"
#include "game/buildings/upgrade/BuildMoreInfoView.h"
#include "game/buildings/watchtower/MarchSighting.h"
#include "game/buildings/watchtower/NewEnemyInfoMoreView.h"
#include "game/common/Percent.h"
#include "game/models/State.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;
using namespace MarchSighting;

EnemyInfoCell::EnemyInfoCell() { setLayout("EnemyInfoCell"); }

void EnemyInfoCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_picNode, m_nameLabel, m_timeLabel, m_node1, m_bar, m_barLabel, m_node2, m_titleLabel0, m_bar0,
                           m_barLabel0, m_bar1, m_barLabel1));
    layout.handler("onClickWatchBtn", this, &EnemyInfoCell::onClickWatchBtn);
    layout.handler("onMoreClick", this, &EnemyInfoCell::onMoreClick);
}

void EnemyInfoCell::setData(const std::string& uuid, int buildingKey) {
    m_uuid = uuid;
    m_buildingKey = buildingKey;
    // The uuid is stored before this search, so a march that isn't found now can still be found by
    // a later tick.
    auto* march = MarchSighting::find(uuid);
    if (!march) return;

    bool isRally = march->type == EnemyInfo::Rally;
    auto kind = kindOf(*march, Wording::List);
    auto level = march->type == EnemyInfo::Monster ? "  " + levelText(march->level) : "";
    m_nameLabel->setString(senderOf(*march) + level);
    // A rally has its kind in the title label, which frees this label for the date of arrival.
    m_timeLabel->setString(isRally ? CCCommonUtils::timeStampToDate(march->arrivalTimeRaw) : kind);
    m_timeLabel->setColor(isRally ? m_titleLabel0->getColor() : colorOf(*march));
    m_titleLabel0->setString(kind);
    m_node1->setVisible(!isRally);
    m_node2->setVisible(isRally);
    showSender(m_picNode, *march, 95);
    showProgress(*march);
}

void EnemyInfoCell::onEnterFrame(float) {
    auto* march = MarchSighting::find(m_uuid);
    // The arrival is checked too, because a march can stay in the searched list after its time has
    // come.
    if (!march || march->arrivalTime <= gameTime()) post(News::sightingOver);
    else showProgress(*march);
}

void EnemyInfoCell::showProgress(const EnemyInfo& march) {
    if (march.type == EnemyInfo::Rally) return showRallyProgress(march);
    m_barLabel->setString(countdownOf(march, Wording::List));
    m_bar->setPercent(percentDone(secondsLeft(march), march.marchTime));
}

/// Shows how far a rally is, which gathers before it marches.
void EnemyInfoCell::showRallyProgress(const EnemyInfo& march) {
    // The march is the last part of the time left, the gathering is what comes before. With a
    // march of 300 seconds and 500 left, toMarch is 300 and toGather 200; with 200 left they are
    // 200 and 0.
    int64_t toMarch = std::min(secondsLeft(march), march.marchTime), toGather = secondsLeft(march) - toMarch;
    m_barLabel0->setString(CC_SECTOA(toGather));
    // Gathering lasts from creation to arrival less the march: created at 0, arriving at 900 and
    // marching for 300 makes 600.
    m_bar0->setPercent(percentDone(toGather, int64_t(march.arrivalTime - march.createTime) - march.marchTime));
    m_barLabel1->setString(CC_SECTOA(toMarch));
    m_bar1->setPercent(toGather > 0 ? 0 : percentDone(toMarch, march.marchTime));
}

void EnemyInfoCell::onClickWatchBtn() { openFullView(NewEnemyInfoMoreView::create(m_uuid, m_buildingKey)); }

void EnemyInfoCell::onMoreClick() { openPopup(BuildMoreInfoView::create(m_buildingKey)); }
