/*
 * Runs the common course of the building screens: build the layout, show what the tile's record
 * already tells, then ask the server for the rest. A successful reply updates m_building, goes to
 * the subclass through readDetail, and then refreshes the title, the summary and the rows.
 * Subclasses supply the content through readDetail, summary and showRows. Two flags steer this:
 * m_isRequestPending holds back a second request, and m_hasDetail tells told() when figures are
 * known.
 */
#include "game/alliance/territory/details/TerritoryDetailView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/GroundCommands.h"
#include "game/alliance/territory/details/TerritoryRemoval.h"
#include "game/alliance/territory/TerritoryActions.h"
#include "game/alliance/territory/TerritoryOverview.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/texts/NameTexts.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/texts/alliance/Territory.h"
#include "game/texts/alliance/TerritoryDetails.h"
#include "game/ui/animations/Torches.h"
#include "game/ui/controls/Offers.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

bool TerritoryDetailView::init() {
    if (!setLayout("TerritoryInfoDetailView")) return false;
    if (m_building.isOfOwnAlliance()) alliances().closeWithMembership(this);
    lightLivelyTorches({m_fireNode1, m_fireNode2});
    showIcon(m_picNode, territoryPicture(int(m_building.kind()), int(m_building.tile().superMine.tres)), 130);
    m_list = ListView::create(m_infoList);
    // Fills the title and summary from the tile's record, so the screen is not blank while the
    // first answer is awaited.
    refreshView();
    follow(News::freshState, &TerritoryDetailView::requestDetail);
    Waiting waiting(m_infoList);
    requestDetail();
    return true;
}

void TerritoryDetailView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_picNode, m_titleTxt, m_statLabel, m_speedAddText, m_tipsLabel, m_infoList, m_withdrawBtn,
                           m_fireNode1, m_fireNode2));
    // The three pairs of labels follow the order of Summary::figures: index 0 is the first caption
    // with its value, and so on.
    layout.member("m_defLabel1", m_captions[0]);
    layout.member("m_defLabel2", m_values[0]);
    layout.member("m_timeLabel1", m_captions[1]);
    layout.member("m_timeLabel2", m_values[1]);
    layout.member("m_troopLabel1", m_captions[2]);
    layout.member("m_troopLabel2", m_values[2]);
    layout.handler("onWithdrawClick", this, &TerritoryDetailView::onWithdrawClick);
    layout.handler("onTipBtnClick", this, &TerritoryDetailView::onTipBtnClick);
    layout.handler("Btnshaotaanniu", this, &TerritoryDetailView::onDefBuffBtnClick);
}

void TerritoryDetailView::requestDetail() {
    if (m_isRequestPending || !m_building.isAtHome()) return;
    m_isRequestPending = true;
    auto* command = new AllianceTerritoryDetailCommand(m_building.index());
    sendAndHear(command, this, &TerritoryDetailView::onDetailCallback);
}

void TerritoryDetailView::onDetailCallback(NetResult* result) {
    // Cleared before the result is checked, so that a failed request does not block later ones.
    m_isRequestPending = false;
    if (!result->isSuccess()) return;
    m_hasDetail = true;
    // The building is read first, because the subclasses' readDetail may decide by its new state
    // which rows to add.
    m_building.read(*result->getParams());
    readDetail(*result->getParams());
    refreshView();
    showRows();
}

void TerritoryDetailView::refreshView() {
    offer(m_withdrawBtn, TerritoryRemoval::obstacleTo(m_building));
    showFitted(m_titleTxt, nameWithAlliance(m_building.tile().territoryAbbr, m_building.name()));
    showSummary();
}

void TerritoryDetailView::showSummary() {
    auto shown = summary();
    // Without a summary the labels keep their earlier texts.
    if (!shown) return;
    m_statLabel->setString(shown->state);
    m_tipsLabel->setString(shown->tip);
    // A summary with fewer than three figures leaves the others empty, and setting these clears
    // what their labels showed before.
    for (size_t i = 0; i < shown->figures.size(); ++i) {
        m_captions[i]->setString(shown->figures[i].caption);
        m_values[i]->setString(shown->figures[i].value);
    }
    m_speedAddText->setString(shown->bonus);
    // Needs the new value to be set already, as its width decides the place: a value at x = 100,
    // 80 wide and scaled by 0.5, puts the bonus at 100 + 40 + 10 = 150.
    m_speedAddText->setPositionX(m_values[1]->getPositionX() + m_values[1]->getContentSize().width * m_values[1]->getScaleX() +
                                 10);
}

std::string TerritoryDetailView::told(const std::string& figure) const { return m_hasDetail ? figure : noFigure; }

TerritoryDetailView::Figure TerritoryDetailView::durabilityFigure() const {
    return {textFor(Text::territoryDurability, ""), shareText(m_building.durabilityNow(), m_building.work().maxDurability)};
}

TerritoryDetailView::Figure TerritoryDetailView::countdownFigure(const std::string& work) const {
    return {work + ": ", CC_SECTOA(m_building.secondsLeft())};
}

// Hands over the building itself, as the questions and the order may outlast this screen.
void TerritoryDetailView::onWithdrawClick() { make<TerritoryRemoval>(m_building, m_sound)->start(); }

void TerritoryDetailView::onTipBtnClick() {
    if (m_sound) playSoundEffect(m_sound);
    showTerritoryHelp();
}

void TerritoryDetailView::onDefBuffBtnClick() { YesNoDialog::showYesDialog(textFor(Text::buildingOnOwnGround)); }
