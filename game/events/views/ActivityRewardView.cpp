/*
 * Lists the prizes of an event in a popup. init chooses the title by the mode, turns each record
 * into rows through addPrize and then moves the finished rows into the list. addPrize is static
 * and works only on the rows it is given, so another list can show prizes in the same way.
 */
#include "game/events/views/ActivityRewardView.h"

#include "game/alliance/events/AllianceActivityRewardCell.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/events/views/ActivityRankReward.h"
#include "game/texts/alliance/AllianceEvents.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/lists/ParchmentRows.h"

using namespace engine;

bool ActivityRewardView::init(const Array* prizes, Mode mode) {
    // Indexed by Mode, so the order must stay that of its values 0 to 3.
    constexpr const char* titles[] = {Text::prizesOfStage, Text::prizesOfEvent, Text::eventAllianceRank, Text::eventPlayerRank};
    if (!setLayout("ActivityRewardView")) return false;
    closeOnTapOutside(m_viewBg);
    m_titleTxt->setString(textFor(titles[mode]));
    ListRows rows;
    for (auto* prize : recordsOf(prizes)) addPrize(rows, prize, mode);
    auto* list = ListView::create(m_infoList);
    list->setBoard(m_viewBg);
    list->show(std::move(rows));
    return true;
}

void ActivityRewardView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_viewBg, m_titleTxt, m_infoList));
    layout.handler("closeSelf", this, &ActivityRewardView::closeSelf);
}

void ActivityRewardView::addPrize(ListRows& rows, const Dictionary* prize, Mode mode) {
    // A record with "from" becomes one block for its whole band. Any other has a single rank
    // counted from 0, so rank 0 is headed as 1.
    if (prize->has("from")) return ActivityRankReward::addTo(rows, prize, true);
    rows.add<TitleRow>(textFor(mode == Alliances ? Text::eventAllianceRank : Text::eventPrizePlayerRank) + " " +
                       CC_ITOA(prize->integer64("rank") + 1));
    rows.addAll<AllianceActivityRewardCell>(prize->array("reward"));
}
