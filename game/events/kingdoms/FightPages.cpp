/*
 * Fills two text boards from the server. Each asks when it is to be filled, and the answer goes to
 * a method that builds a complete set of rows and hands it to the list inherited from the base.
 */
#include "game/events/kingdoms/FightPages.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/common/texts/NameTexts.h"
#include "game/events/ActivityController.h"
#include "game/events/commands/KingdomFightCommands.h"
#include "game/events/views/ActivityRankReward.h"
#include "game/net/SendAndThen.h"
#include "game/texts/events/EventScreens.h"
#include "game/ui/lists/ParchmentRows.h"

using namespace engine;

bool FightPrizesView::init() {
    // The base is set up first; if that fails, nothing is requested.
    if (!TipsBoard::init(textFor(Text::kingdomWarPrizes), "")) return false;
    fillBy(&FightPrizesView::askForPrizes);
    return true;
}

void FightPrizesView::askForPrizes() { sendAndWait(new CKFRewardInfoCommand, m_list, this, &FightPrizesView::showPrizes); }

void FightPrizesView::showPrizes(NetResult* result) {
    ListRows rows;
    rows.add<TitleRow>(textFor(Text::kingdomWarPointSources));
    // The points come from the shared fight data and not from this answer, which brings just the
    // rank rewards. The text's key is built from the deed, so each deed needs a text of its own.
    for (auto& [deed, points] : events().kingdomFight.wbScore) rows.add<ParagraphRow>(textFor("fight_points_" + deed, points));
    for (auto* band : recordsOf(result->getParams()->array("list")))
        ActivityRankReward::addTo(rows, band, true, m_list->getContentSize().width);
    m_list->show(std::move(rows));
}

bool FightStreaksView::init() {
    if (!TipsBoard::init(textFor(Text::kingdomWarStreaks), textFor(Text::kingdomWarStreaksRule))) return false;
    fillBy(&FightStreaksView::askForStreaks);
    return true;
}

void FightStreaksView::askForStreaks() { sendAndWait(new CKFStreakListCommand, m_list, this, &FightStreaksView::showStreaks); }

void FightStreaksView::showStreaks(NetResult* result) {
    ListRows rows;
    for (auto* entry : recordsOf(result->getParams()->array("list")))
        rows.add<ParagraphRow>(textFor(Text::kingdomWarStreakHolder, nameWithAlliance(entry->text("abbr"), entry->text("name")),
                                       entry->text("num")));
    // An empty answer still gives one row, which says that nobody has a streak.
    if (rows.empty()) rows.add<ParagraphRow>(textFor(Text::kingdomWarNoStreaks));
    m_list->show(std::move(rows));
}
