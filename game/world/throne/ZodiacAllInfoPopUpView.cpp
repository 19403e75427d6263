#include "game/world/throne/ZodiacAllInfoPopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/kingdom/ThroneCommands.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/lists/ParchmentRows.h"
#include "game/world/model/WorldGeometry.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;

bool ZodiacAllInfoPopUpView::init(bool activityMode, bool throneVariant) {
    if (!WarBoard::init(activityMode)) return false;
    m_explains = activityMode;
    m_isOfThrone = throneVariant;
    m_titleText->setString(textFor(m_isOfThrone ? "110070" : "S000207"));
    m_infoNode->setVisible(false);
    m_kingRecordBtn->setVisible(false);
    m_historyBtn->setVisible(m_explains);
    m_historyBtn->setPositionX(0);
    if (m_explains) showExplanation();
    else m_list->onRowTap([](int row) { openWorldTile(FightInfo::tileOfPalace(row + 1), shownKingdom()); });

    observe("getzodiacAllDataBack", &ZodiacAllInfoPopUpView::dataBack);
    everySecond(&ZodiacAllInfoPopUpView::countDown);
    int throne = WorldController::getInstance()->getIndexByPoint(WorldGeometry::thronePoint, WorldGeometry::kingdomSide,
                                                                 WorldGeometry::kingdomSide);
    if (m_isOfThrone) (new CrossWorldActivityGetCommand(throne))->sendAndRelease();
    else (new ZodiacActivityAllGetCommand)->sendAndRelease();
    return true;
}

void ZodiacAllInfoPopUpView::onHistoryClick() {
    m_showsPrizes = !m_showsPrizes;
    showExplanation();
}

void ZodiacAllInfoPopUpView::showExplanation() {
    auto *rules = m_isOfThrone ? "S000225" : "S000223", *prizes = m_isOfThrone ? "S000264" : "W000305";
    CCCommonUtils::setButtonTitle(m_historyBtn, textFor(m_showsPrizes ? "war_back_to_rules" : "S000256"));
    m_list->show<ParagraphRow>(std::array{textFor(m_showsPrizes ? prizes : rules)});
    m_list->scrollToStart();
}

void ZodiacAllInfoPopUpView::dataBack(Dictionary& overview) {
    WarTimes times(overview);
    bool hasOwnTimes = times.start != 0 && times.end != 0;
    m_start = hasOwnTimes ? times.start : overview.number("startTime");
    m_end = hasOwnTimes ? times.end : overview.number("endTime");
    m_occupyTitle->setString(textFor(m_explains ? "138056" : "S000220"));
    if (!m_explains) showPalaces(*overview.array("zodiacArr"));
    countDown();
}

void ZodiacAllInfoPopUpView::showPalaces(const Array& palaces) {
    ListRows rows;
    for (int number = 1; auto& palace : palaces)
        rows.add<FightInfoCell>(FightInfo::ofPalace(*CCCommonUtils::castDict(palace), number++));
    m_list->show(std::move(rows));
}

void ZodiacAllInfoPopUpView::countDown() {
    if (WorldController::getInstance()->getTime() < m_start) showCountdown("S000210", m_start);
    else showCountdown("S000211", m_end);
}
