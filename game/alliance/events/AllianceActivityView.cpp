/*
 * Leads the player through a siege, from its announcement to the reckoning, by drawing the phase
 * worked out from the siege's data and the clock. An answer from the server is parsed into the
 * shared `siege()`, and `freshView` then remembers the phase and sets the view up for it. Each
 * second the remembered phase is compared with the present one: if they agree, just the times
 * change, otherwise the view is drawn anew. While the siege runs, the tick also asks for the next
 * wave. Starting a siege takes a confirmation and then leads to its place in the world.
 */
#include "game/alliance/events/AllianceActivityView.h"

#include "game/alliance/events/AllianceActivityRewardView.h"
#include "game/alliance/events/MonsterSiegeCommands.h"
#include "game/alliance/joining/JoinAllianceView.h"
#include "game/alliance/OwnAlliance.h"
#include "game/alliance/war/AllianceWarView.h"
#include "game/alliance/war/WarLooks.h"
#include "game/alliance/war/WarRules.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/base/Unasked.h"
#include "game/common/texts/Names.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/texts/alliance/AllianceEvents.h"
#include "game/texts/castle/Watchtower.h"
#include "game/texts/items/Bag.h"
#include "game/texts/mail/BattleReports.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/controls/Offers.h"
#include "game/ui/dialogs/CrossFightNotice.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;
using enum SiegePhase;

namespace {

/// A siege is fought by one alliance. Who has left that may join another, for which the event is still open.
SiegePhase phaseNow() {
    auto phase = phaseOf(siege(), double(gameTime()));
    return phase == Running && !player().isInAlliance() ? Open : phase;
}

std::string timeTo(double time) { return CC_SECTOA(War::secondsTo(time)); }

void explain(const char* key) { openPopup(TipsView::create(textFor(key), HorizontalAlignment::Left)); }

/// What the player reads while he waits for his rewards.
const char* verdictOn(int userState) {
    // Any state other than these two reads as a siege withstood.
    switch (userState) {
        case AllianceActivityInfo::Beaten: return Text::siegeDefenceFailedTwice;
        case AllianceActivityInfo::Absent: return Text::siegeMissed;
        default: return Text::siegeMonstersWithdrew;
    }
}

class MonsterRow : public ListRow {
public:
    MonsterRow() { setLayout("SiegeMonsterRow"); }
    void setData(const std::string& name, int64_t count) {
        m_name->setString(name);
        m_count->setString(amountText(count));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_name, m_count)); }

    CCSafeObject<Label> m_name, m_count;
};

}  // namespace

bool AllianceActivityView::init() {
    if (!setLayout("AllianceActivityTipView")) return false;
    setModelLayerOpacity(160);
    closeOnTapOutside(m_clickArea);
    m_monsters = ListView::create(m_sNode);
    onTap(m_coordinateNode, &AllianceActivityView::goToWorld);
    everySecond(&AllianceActivityView::scheduleHandle);
    fillBy(&AllianceActivityView::fill);
    // Joining or leaving an alliance changes both the phase and the main button, so the view is
    // drawn again after such a change.
    refillAfter(this, StateKind::Alliance, &AllianceActivityView::freshView);
    return true;
}

void AllianceActivityView::fill() {
    // The request is the same as in `askForSiege`, but made under a `Waiting` at the loading node.
    // It suits the times when there is nothing to show yet: the opening, and a siege whose waves
    // are not known.
    Waiting waiting(m_loadingNode);
    askForSiege();
}

void AllianceActivityView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_clickArea, m_titleTxt, m_loadingNode, m_readyNode, m_readyTime, m_readyTip, m_startNode, m_startTxt,
                           m_btnBattle, m_detailNode, m_bTxt1, m_coordinateNode, m_bTxt3, m_bTxt2, m_sNode, m_bTxt4));
    layout.handler("onCloseClick", this, &AllianceActivityView::onCloseClick);
    layout.handler("onInfoClick", this, &AllianceActivityView::onInfoClick);
    layout.handler("onCheckReward", this, &AllianceActivityView::onCheckReward);
    layout.handler("onBattleClick", this, &AllianceActivityView::onBattleClick);
    layout.handler("onBattleDetail", this, &AllianceActivityView::onBattleDetail);
}

void AllianceActivityView::askForSiege() {
    auto* command = new MonsterSiegeActivityInfoCommand;
    sendAndHear(command, this, &AllianceActivityView::getInfoCallBack);
}

void AllianceActivityView::getInfoCallBack(NetResult* result) {
    // After a failure the view goes on with what `siege()` already held, provided that this yields
    // a phase.
    if (result->isSuccess()) siege().parse(result->getParams());
    else if (phaseNow() == Unknown) return;  // only an answer can say that no siege has been announced
    // From here on the tick may react to a change of phase; before, it merely refreshes the times.
    m_hasAnswer = true;
    freshView();
}

void AllianceActivityView::scheduleHandle() {
    Unasked unasked;
    if (!m_hasAnswer || m_phase == phaseNow()) {
        showTimes();
    } else {
        // `m_phase` is still the old phase here, so this must come before `freshView`, which
        // overwrites it. When a siege ends or the reckoning is over, the data held is out of date
        // and is asked for again; the view changes at once without waiting for the answer.
        if (m_phase == Running || m_phase == Reckoning) askForSiege();
        freshView();
    }
    // Reads the phase after a possible `freshView`, so waves are followed from the very tick in
    // which the siege is seen to run.
    if (m_phase == Running) followWaves();
}

/// Asks the server again when the next wave is due. A wheel stands in for the waves as long as none is known.
void AllianceActivityView::followWaves() {
    // With waves on the screen the request goes out quietly and they stay visible; without them
    // `fill` brings up the waiting.
    m_nextWave.askWhenDue(secondsToNextWave(), [this] {
        if (areWavesKnown()) askForSiege();
        else fill();
    });
}

void AllianceActivityView::freshView() {
    // Set first, because the lines below, and `showTimes` too, go by the remembered phase.
    m_phase = phaseNow();
    m_startNode->setVisible(m_phase == Open);
    // While a siege runs without known waves, none of the three nodes is visible, which leaves the
    // place to the loading node.
    m_detailNode->setVisible(m_phase == Running && areWavesKnown());
    m_readyNode->setVisible(m_phase != Open && m_phase != Running);
    CCCommonUtils::setButtonTitle(m_btnBattle, textFor(player().isInAlliance() ? Text::siegeStart : Text::joinAllianceForSiege));
    // The objection concerns members below officer rank. Someone without an alliance gets none, as
    // his button leads to joining one.
    offer(m_btnBattle, player().isInAlliance() && !isAllianceOfficer() ? textFor(Text::siegeNeedsHigherRank) : "");
    if (m_phase == Running) showWave();
    showTimes();
}

void AllianceActivityView::showWave() {
    m_bTxt1->setString(textFor(Text::siegeWaveNumber, CC_ITOA(siege().round)));
    m_bTxt2->setString(textFor(Text::siegeWaveMonsters, ""));
    m_bTxt3->setString(placeText({float(siege().x), float(siege().y)}));
    std::map<std::string, int64_t> counts;
    // Added up by name, so different ids that share a name make one row: 20 and 30 become 50. The
    // map also puts the rows in order of name.
    for (auto* monsters : recordsOf(siege().monsterInfo))
        counts[CCCommonUtils::getNameById(monsters->text("monsterId"))] += monsters->integer64("count");
    ListRows rows;
    for (auto& [name, count] : counts) rows.add<MonsterRow>(name, count);
    m_monsters->show(std::move(rows));
}

void AllianceActivityView::showTimes() {
    auto showReady = [this](const std::string& state, const std::string& tip) {
        m_readyTime->setString(state);
        m_readyTip->setString(tip);
    };
    m_titleTxt->setString(m_phase == Running ? textFor(Text::siegeEndsIn, timeTo(siege().siegeET))
                                             : textFor(Text::monsterSiegeEvent));
    // Each phase writes to the texts of its own node. `Over` has no time to tell and clears the
    // tip, which would otherwise keep the words of the phase before.
    switch (m_phase) {
        case Unknown: return showReady(textFor(Text::siegeNotAnnounced), textFor(Text::siegeIntroduction));
        case Coming: return showReady(textFor(Text::siegeBeginsIn, timeTo(siege().activityST)), textFor(Text::siegeIntroduction));
        case Open: return m_startTxt->setString(textFor(Text::timeLeft, timeTo(siege().activityET)));
        case Running:
            // Once the next wave is due, or if there is none ahead, the line is emptied rather
            // than left at a spent countdown.
            return m_bTxt4->setString(War::secondsTo(siege().nextRoundTime) > 0
                                          ? textFor(Text::nextSiegeWave) +
                                                textFor(Text::nextSiegeWaveIn, timeTo(siege().nextRoundTime))
                                          : "");
        case Reckoning:
            return showReady(textFor(Text::siegeRewardsIn, timeTo(siege().rewardTime)), textFor(verdictOn(siege().userState)));
        case Over: return showReady(textFor(Text::siegeMonstersWithdrew), "");
    }
}

void AllianceActivityView::onInfoClick() { explain(Text::siegeRules); }
void AllianceActivityView::onCheckReward() { openPopup(AllianceActivityRewardView::create()); }

void AllianceActivityView::onBattleDetail() {
    closeSelf();
    openFullView(AllianceWarView::create(AllianceWarView::Defence));
}

void AllianceActivityView::onBattleClick() {
    // Checked again on the tap, since the same button serves both joining and starting. A player
    // in a cross fight is told so and gets no question.
    if (!player().isInAlliance()) {
        closeSelf();
        openFullView(JoinAllianceView::create());
    } else if (!tellIfInCrossFight()) {
        YesNoDialog::show(textFor(Text::askToStartSiege), Callback::create(this, &AllianceActivityView::confirmFun));
    }
}

void AllianceActivityView::confirmFun() {
    sendAndWait(new MonsterSiegeStartCommand, this, &AllianceActivityView::battleCMDCallBack);
}

void AllianceActivityView::battleCMDCallBack(NetResult* result) {
    // The order of the conditions matters: the views are left only if the reply names a place, and
    // the world opens only if leaving them succeeded. Otherwise this view stays as it is.
    if (result->getParams()->has("pointId") && leaveAllViews(this)) openWorldTile(result->getParams()->integer("pointId"));
}

void AllianceActivityView::goToWorld() {
    // The place is worked out before the flash and captured by value, so an answer that arrives in
    // the meantime cannot change where the tap leads.
    int lair = world().getIndexByPoint({float(siege().x), float(siege().y)});
    WarLooks::flashThen(m_coordinateNode, [lair] { openWorldTileAtHome(lair); });
}
