/*
 * Draws the entry screen of the dragon battle from the shared DragonBattleState that events()
 * returns. It is drawn twice: fill() shows the state already held and sends the info request, then
 * getData() has the reply parsed into that state and draws again. showBtn() alone turns the state
 * into visible buttons and times, so both passes follow the same rules. The click handlers only
 * open other views.
 */
#include "game/legacy/dragon_battle/DragonBattleJoinView.h"

#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/events/ActivityController.h"
#include "game/events/model/DragonBattleState.h"
#include "game/legacy/dragon_battle/AgainstInfoView.h"
#include "game/legacy/dragon_battle/DragonBattleCommands.h"
#include "game/legacy/dragon_battle/DragonBattleWarListView.h"
#include "game/legacy/dragon_battle/DragonHistoryView.h"
#include "game/legacy/dragon_battle/DragonManageView.h"
#include "game/legacy/dragon_battle/DragonStatisticsView.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/legacy/DragonBattle.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

/// Shows how long ago a moment was. False, and nothing changes, for one that is unknown or still to come.
bool showTimeSince(Label& label, const char* textKey, double moment) {
    // With gameTime() at 1000, a moment of 940 shows 60 seconds, while one of 1010 gives -10 and
    // is refused.
    auto seconds = gameTime() - int64_t(moment);
    // A moment of 0 needs its own test: it would pass the second one and show the whole of
    // gameTime() as an age.
    if (moment == 0 || seconds < 0) return false;
    label.setString(textFor(textKey, CC_SECTOA(seconds)));
    return true;
}

}  // namespace

bool DragonBattleJoinView::init() {
    if (!setLayout("DragonBattleJoinView")) return false;
    setTitleName(textFor(Text::dragonBattle));
    fillBy(&DragonBattleJoinView::fill);
    return true;
}

void DragonBattleJoinView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_moveNode, m_startTime, m_endNode, m_endTime, m_joinBtn, m_infoBtn, m_manageBtn));
    layout.handler("onClickJoin", this, &DragonBattleJoinView::onClickJoin);
    layout.handler("onClickInfo", this, &DragonBattleJoinView::onClickInfo);
    layout.handler("onClickHelp", this, &DragonBattleJoinView::onClickHelp);
    layout.handler("onManageClick", this, &DragonBattleJoinView::onManageClick);
    layout.handler("onWarRankClick", this, &DragonBattleJoinView::onWarRankClick);
}

void DragonBattleJoinView::fill() {
    showBtn();
    sendAndWait(new DragonBattleInfoCommand, m_moveNode, this, &DragonBattleJoinView::getData);
}

void DragonBattleJoinView::getData(NetResult* result) {
    // The parsing has to come first, because showBtn() reads the shared state and not the reply.
    events().parssDragonData(result->getParams());
    showBtn();
}

// Join and manage exclude each other, so exactly one of them is visible. Signing up with an apply
// state of 0 shows join alone; Matched with an apply state of 1 shows manage and info together.
void DragonBattleJoinView::showBtn() {
    DragonBattleState& battle = events();
    bool isSigningUp = battle.dragonState == DragonStage::SigningUp;
    bool canJoin = isSigningUp && battle.dragonTeamApplyState == 0;
    m_joinBtn->setVisible(canJoin);
    m_manageBtn->setVisible(!canJoin);
    m_infoBtn->setVisible(battle.dragonState == DragonStage::Matched && battle.dragonTeamApplyState == 1);
    showTimeSince(*m_startTime, Text::dragonBattleBegan, battle.dragonFightBeginTime);
    // Outside the sign-up stage && skips the call, so the label keeps its old text, but the node
    // around it is hidden.
    m_endNode->setVisible(isSigningUp && showTimeSince(*m_endTime, Text::dragonSignUpEnded, battle.dragonApplyEndTime));
}

void DragonBattleJoinView::onClickJoin() { openFullView(DragonBattleWarListView::create()); }
void DragonBattleJoinView::onClickInfo() { openPopup(AgainstInfoView::create()); }
// Opens the statistics, unlike the handler of the same name in DragonBattleWarListView, which
// shows a help topic.
void DragonBattleJoinView::onClickHelp() { openFullView(DragonStatisticsView::create()); }
void DragonBattleJoinView::onManageClick() { openFullView(DragonManageView::create()); }
void DragonBattleJoinView::onWarRankClick() { openFullView(DragonHistoryView::create()); }
