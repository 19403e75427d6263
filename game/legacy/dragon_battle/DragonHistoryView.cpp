/*
 * Shows the leagues with sample alliances whose texts and flags are fixed here. init() fills the
 * heading and calls showLeagues(), and the base class calls back for contents as it builds the
 * list: one large record for the open first league, fifty small rows for an open level of another.
 * The reward button leads to the rewards of the same leagues.
 */
#include "game/legacy/dragon_battle/DragonHistoryView.h"

#include "game/base/LocalController.h"
#include "game/legacy/dragon_battle/DragonBattleRewardView.h"
#include "game/texts/legacy/DragonBattle.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

// Takes no data, so each row of this kind reads the same: rank 1, 30% wins and kingdom 1.
class DragonHistoryRecordCell : public ListRow {
public:
    // The constructor sets the layout so that the labels are bound before setData() writes to
    // them.
    DragonHistoryRecordCell() { setLayout("DragonHistoryRecordCell"); }
    void setData() {
        showIcon(m_flagNode, "Allance_flay.png", 140);
        m_rankTxt->setString(textFor(Text::dragonBattleRank, "1"));
        m_winTxt->setString(textFor(Text::dragonBattleWins, "30%"));
        m_kingdomTxt->setString(textFor(Text::dragonBattleKingdom, "1"));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_flagNode, m_rankTxt, m_winTxt, m_kingdomTxt)); }

    CCSafeObject<Node> m_flagNode;
    CCSafeObject<Label> m_rankTxt, m_winTxt, m_kingdomTxt;
};

// The smaller row for a level's alliances, with the flag at 90 instead of 140 and only a rank
// beside it.
class DragonHistoryMemberCell : public ListRow {
public:
    DragonHistoryMemberCell() { setLayout("DragonHistoryMemberCell"); }
    void setData() {
        showIcon(m_flagNode, "Allance_flay.png", 90);
        m_rankTxt->setString(textFor(Text::dragonBattleRank, "1"));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_flagNode, m_rankTxt)); }

    CCSafeObject<Node> m_flagNode;
    CCSafeObject<Label> m_rankTxt;
};

}  // namespace

bool DragonHistoryView::init() {
    // A failed layout has to end here, since the lines below use labels that the layout binds.
    if (!setLayout("DragonHistoryView")) return false;
    setTitleName(textFor(Text::dragonBattleHistory));
    m_aTitleTxt->setString(textFor(Text::dragonHistoryLeague, ""));
    m_aRankTxt->setString(textFor(Text::dragonHistoryRank, ""));
    m_titleValue->setString(textFor(Text::dragonLeagueGold, "1"));
    // No limit is passed, so the default of SIZE_MAX lists all levels of the rank table, where
    // DragonBattleRewardView stops at three.
    showLeagues(m_infoList);
    return true;
}

void DragonHistoryView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_aTitleTxt, m_titleValue, m_aRankTxt, m_infoList));
    layout.handler("onRewardClick", this, &DragonHistoryView::onRewardClick);
}

void DragonHistoryView::addTopLeague(ListRows& rows) const { rows.add<DragonHistoryRecordCell>(); }

// Runs only for the open level, and one level at most is open, so the list never holds more than
// fifty of these rows.
void DragonHistoryView::addLevelContents(ListRows& rows) const {
    constexpr int samples = 50;
    for (int sample = 0; sample < samples; ++sample) rows.add<DragonHistoryMemberCell>();
}

void DragonHistoryView::onRewardClick() { openFullView(DragonBattleRewardView::create()); }
