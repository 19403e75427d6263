/*
 * Shows the tasks of one of two roads under a title for each day, with a tab for each road. The
 * selected tab alone records which road is shown: showRoad sets the title, the help button and the
 * list by it. When the tasks change, only showTasks runs, which rebuilds the list without sending
 * it back to its start as a change of tab does.
 */
#include "game/events/views/EmperorRoadView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/events/views/EventTaskCell.h"
#include "game/hud/UIComponent.h"
#include "game/hud/ViewHelp.h"
#include "game/models/quests/QuestInfo.h"
#include "game/quests/News.h"
#include "game/quests/QuestController.h"
#include "game/texts/events/EventScreens.h"
#include "game/ui/lists/ParchmentRows.h"

using namespace engine;

bool EmperorRoadView::init(int road) {
    if (!setLayout("EmperorRoadView")) return false;
    m_list = ListView::create(m_infoList);
    m_list->setEmptyNote(m_tipTxt);
    m_tabs.bind(this, {m_tab1, m_tab2}, [this](int) {
        showRoad();
        m_list->scrollToStart();
    });
    // The comparison gives the index of the tab: 1 for the second road, 0 for any other value.
    m_tabs.mark(road == QuestType::SecondRoad);
    observe(News::emperorRoadChanged, &EmperorRoadView::showTasks);
    return true;
}

void EmperorRoadView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_tab1, m_tab2, m_infoList, m_tipTxt)); }

void EmperorRoadView::onEnter() { showRoad(); }
// The button belongs to the shared HUD and not to this view, so it would stay there after the view
// has gone.
void EmperorRoadView::onExit() { hud().setCopyBtnVisible(false, ViewHelp::None); }

void EmperorRoadView::showRoad() {
    setTitleName(textFor(showsSecondRoad() ? Text::kingsRoad : Text::lordsRoad));
    hud().setCopyBtnVisible(true, showsSecondRoad() ? ViewHelp::SecondRoad : ViewHelp::FirstRoad);
    showTasks();
}

void EmperorRoadView::showTasks() {
    // The map sorts by day, so the titles come in rising order however sevenDayTasks is sorted.
    std::map<int, std::vector<QuestInfo*>> days;
    for (auto& [id, task] : quests().sevenDayTasks)
        if (task->type == (showsSecondRoad() ? QuestType::SecondRoad : QuestType::FirstRoad)) days[task->dayType].push_back(task);

    ListRows rows;
    for (auto& [day, tasks] : days) {
        rows.add<TitleRow>(day == QuestInfo::endOfRoad ? textFor(Text::roadEnd) : textFor(Text::roadDay, CC_ITOA(day)));
        rows.addAll<EventTaskCell>(tasks);
    }
    m_list->show(std::move(rows));
}
