/*
 * Shows three sample rows that unfold when tapped, under fixed texts. Which rows are open is kept
 * in m_isOpen and not in the rows: toggle() flips one flag and shows the list again from the
 * array. The array therefore also decides how many rows there are.
 */
#include "game/legacy/dragon_battle/DragonStatisticsView.h"

#include "game/base/LocalController.h"
#include "game/legacy/dragon_battle/DragonBattleCommands.h"
#include "game/net/SendAndThen.h"
#include "game/texts/legacy/DragonBattle.h"

using namespace engine;

namespace {

class DragonStatisticsCell : public ListRow {
public:
    // The list cannot assume one height for these rows, since setData() makes an open one 130 high
    // and a closed one 75.
    static constexpr bool variesInHeight = true;

    DragonStatisticsCell() { setLayout("DragonStatisticsCell"); }
    void setData(bool isOpen) {
        m_openNode->setVisible(isOpen);
        m_arrow->setRotation(isOpen ? 90 : 0);
        setHeight(isOpen ? 130 : 75);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_arrow, m_openNode)); }

    CCSafeObject<Sprite> m_arrow;
    CCSafeObject<Node> m_openNode;
};

}  // namespace

bool DragonStatisticsView::init() {
    if (!setLayout("DragonStatisticsView")) return false;
    setTitleName(textFor(Text::dragonBattle));
    m_tipTxt->setString(textFor(Text::dragonLeaguePromotion, "2"));
    m_timeTxt->setString(textFor(Text::dragonBattleTimeLeft, "00:00:09"));
    // The callback is empty, so choosing a tab leaves the list as it is.
    m_tabs.bind(this, {m_tab1, m_tab2, m_tab3}, [](int) {});
    m_tabs.select(0);
    m_list = ListView::create(m_listContainer);
    m_list->onRowTap([this](int row) { toggle(row); });
    m_list->show<DragonStatisticsCell>(m_isOpen);
    return true;
}

void DragonStatisticsView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_tab1, m_tab2, m_tab3, m_tipTxt, m_timeTxt, m_listContainer));
    layout.handler("onEnterClick", this, &DragonStatisticsView::onEnterClick);
}

void DragonStatisticsView::toggle(int row) {
    // std::array does not check the index, so the row must be 0 to 2. The list is filled from this
    // same array, which keeps its rows in that range.
    m_isOpen[size_t(row)] = !m_isOpen[size_t(row)];
    m_list->show<DragonStatisticsCell>(m_isOpen);
}

void DragonStatisticsView::onEnterClick() { sendAndWait(new DragonBattleLeaveCommand); }
