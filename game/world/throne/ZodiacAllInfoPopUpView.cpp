/*
 * Shows either the list of palaces or the explanation of a war, above all with a countdown to the
 * war's start or end. init picks the mode from its flags and then asks the server for an overview.
 * The answer sets the two times that the countdown reads every second, and in list mode the rows
 * too. The explanation doesn't wait for the answer, as its texts come from elsewhere.
 */
#include "game/world/throne/ZodiacAllInfoPopUpView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/events/ActivityController.h"
#include "game/items/rewards/Reward.h"
#include "game/kingdom/ThroneCommands.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/world/Wars.h"
#include "game/texts/world/World.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/lists/ParchmentRows.h"
#include "game/world/model/Palaces.h"
#include "game/world/model/WorldGeometry.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

/// What can be won in the war for the palaces. How much gold the members get stands in the event's data.
std::string prizesOfPalaces() {
    // Begins with the fixed text and adds a line for each gold reward that the event promises.
    // Rewards of other kinds are left out.
    auto text = textFor(Text::palaceWarPrizes);
    auto* event = events().findEventOfType(ActivityEventObj::PalaceWar);
    for (auto& reward : Reward::allPromised(event ? event->reward : nullptr))
        if (reward.type == Resource::Gold) text += "\n" + textFor(Text::warGoldForMembers, CC_CMDITOA(reward.amount));
    return text;
}

}  // namespace

bool ZodiacAllInfoPopUpView::init(bool activityMode, bool throneVariant) {
    if (!WarBoard::init(activityMode)) return false;
    m_explains = activityMode;
    m_isOfThrone = throneVariant;
    m_titleText->setString(textFor(m_isOfThrone ? Text::kingdomThrone : Text::palacesTitle));
    m_infoNode->setVisible(false);
    m_kingRecordBtn->setVisible(false);
    // This button switches between rules and prizes here, so the list of palaces has no use for
    // it.
    m_historyBtn->setVisible(m_explains);
    m_historyBtn->setPositionX(0);
    // Rows count from 0 but palaces from 1, so a tap on row 2 leads to palace 3. The kingdom is
    // read at the tap, not when the view opens.
    if (m_explains) showExplanation();
    else m_list->onRowTap([](int row) { openWorldTile(tileOfPalace(row + 1), shownKingdom()); });

    everySecond(&ZodiacAllInfoPopUpView::countDown);
    fillBy(&ZodiacAllInfoPopUpView::askForOverview);
    return true;
}

/// Asks about the war. An event's explanation is about the player's kingdom, the list of palaces about the one on the map. The
/// answer is also posted, but that news may be about another war.
void ZodiacAllInfoPopUpView::askForOverview() {
    int throne = world().getIndexByPoint(WorldGeometry::thronePoint, WorldGeometry::kingdomSide, WorldGeometry::kingdomSide);
    int kingdom = m_explains ? ownKingdom() : shownKingdom();
    // The cast gives both branches of the conditional the common type CommandBase*, without which
    // the two command classes would not fit together.
    auto* command = m_isOfThrone ? static_cast<CommandBase*>(new CrossWorldActivityGetCommand(throne, kingdom))
                                 : new ZodiacActivityAllGetCommand(kingdom);
    sendAndThen(command, this, &ZodiacAllInfoPopUpView::dataBack);
}

void ZodiacAllInfoPopUpView::onHistoryClick() {
    m_showsPrizes = !m_showsPrizes;
    showExplanation();
}

void ZodiacAllInfoPopUpView::showExplanation() {
    auto rules = textFor(m_isOfThrone ? Text::throneWarRules : Text::palaceWarRules),
         prizes = m_isOfThrone ? textFor(Text::throneWarPrizes) : prizesOfPalaces();
    // The button names the page it leads to, not the one on show: beside the prizes it offers the
    // rules.
    CCCommonUtils::setButtonTitle(m_historyBtn, textFor(m_showsPrizes ? Text::backToWarRules : Text::warPrizes));
    m_list->show<ParagraphRow>(std::array{m_showsPrizes ? prizes : rules});
    // The two texts differ in length, so a place scrolled to in one means nothing in the other.
    m_list->scrollToStart();
}

void ZodiacAllInfoPopUpView::dataBack(NetResult* result) {
    auto& overview = *result->getParams();
    auto war = timesOfWar(overview);
    // The war's own times count only as a pair. If its start is 500 but its end 0, both are taken
    // from the overview, so that start and end don't come from different sources.
    bool hasOwnTimes = war.startTime != 0 && war.endTime != 0;
    m_start = hasOwnTimes ? war.startTime : overview.number("startTime");
    m_end = hasOwnTimes ? war.endTime : overview.number("endTime");
    m_occupyTitle->setString(textFor(m_explains ? Text::howItWorks : Text::tapPalaceToVisit));
    if (!m_explains) showPalaces(overview.array("zodiacArr"));
    countDown();
}

void ZodiacAllInfoPopUpView::showPalaces(const Array* palaces) {
    ListRows rows;
    // The number is the palace's place in the array, counted from 1. The tap handler works it out
    // again as row + 1, so sorting or filtering the rows here would make taps lead to the wrong
    // palace.
    for (int number = 1; auto* palace : recordsOf(palaces)) rows.add<FightInfoCell>(FightInfo::ofPalace(*palace, number++));
    m_list->show(std::move(rows));
}

void ZodiacAllInfoPopUpView::countDown() {
    // With a start of 1000 and an end of 5000, a map time of 999 counts down to 1000, and from
    // 1000 on it counts down to 5000.
    if (mapTime() < m_start) showCountdown(Text::palaceWarBeginsIn, m_start);
    else showCountdown(Text::palaceWarEndsIn, m_end);
}
