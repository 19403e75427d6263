/*
 * Puts the fight's figures above a list of tasks and opens two further popups from it. The tasks
 * belong to the quest controller; this view keeps no copy and rebuilds its rows whenever quests
 * change. The figures node fetches its own data, so nothing here has to update it.
 */
#include "game/events/kingdoms/CrossServiceTargetView.h"

#include "game/base/LocalController.h"
#include "game/events/ActivityController.h"
#include "game/events/kingdoms/FightPages.h"
#include "game/events/kingdoms/KingdomFightFigures.h"
#include "game/events/views/EventTaskCell.h"
#include "game/quests/News.h"
#include "game/quests/QuestController.h"
#include "game/texts/events/Events.h"
#include "game/ui/popups/ViewOpening.h"

#include <ranges>

using namespace engine;

bool CrossServiceTargetView::init() {
    if (!setLayout("CrossServiceTargetView")) return false;
    setTitleName(textFor(Text::warOfKingdoms));
    m_figuresNode->addChild(make<KingdomFightFigures>());
    m_list = ListView::create(m_infoList);
    m_list->setEmptyNote(m_tipTxt);
    // Decided once, on opening: a change while the popup is open doesn't show.
    m_streaksBtn->setVisible(events().checkLianShengOpen());
    fillBy(&CrossServiceTargetView::showTasks);
    // The first filling and later changes take the same path, so the rows can't differ between
    // them.
    observe(News::questsChanged, &CrossServiceTargetView::showTasks);
    return true;
}

void CrossServiceTargetView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_figuresNode, m_infoList, m_tipTxt, m_streaksBtn));
    layout.handler("onPrizesClick", this, &CrossServiceTargetView::onPrizesClick);
    layout.handler("onStreaksClick", this, &CrossServiceTargetView::onStreaksClick);
}

// The tasks are stored as pairs; the view passes on just their values, one for each cell.
void CrossServiceTargetView::showTasks() { m_list->show<EventTaskCell>(quests().crossKingdomTasks | std::views::values); }

void CrossServiceTargetView::onPrizesClick() { openPopup(FightPrizesView::create()); }
void CrossServiceTargetView::onStreaksClick() { openPopup(FightStreaksView::create()); }
