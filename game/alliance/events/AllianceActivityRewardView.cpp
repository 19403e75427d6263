/*
 * Shows the siege's rewards under three tabs, drawn from lists that `events()` holds, so they
 * outlast the view. If the list by alliance rank is empty, the view asks the server, stores what
 * the reply brings and selects the open tab again to redraw it. The goals tab sets kills against
 * targets, with the rewards of each stage below it; the other two show a rank and the first group
 * of prizes, with a button line for the full list and the history. A separate tick keeps the time
 * line current.
 */
#include "game/alliance/events/AllianceActivityRewardView.h"

#include "game/alliance/events/AllianceActivityRewardCell.h"
#include "game/alliance/events/MonsterSiegeCommands.h"
#include "game/alliance/events/SiegePhase.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/RomanNumerals.h"
#include "game/base/text/TimeTexts.h"
#include "game/events/ActivityController.h"
#include "game/events/views/ActivityHistoryView.h"
#include "game/events/views/ActivityRewardView.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/State.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceEvents.h"
#include "game/texts/items/Bag.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

// The order matches that of the tab buttons bound in `init`, since the tabs report their position.
enum RewardTab { GoalsTab, AlliancesTab, PlayersTab };
// The values index `siegeRewardLists` as well as the `keys` in `callBack`, so all three must keep
// the same order.
enum RewardList : size_t { ByAllianceRank, ByKills, ByOwnRank };

Array* listOf(RewardList list) { return events().siegeRewardLists[list]; }
std::string figure(const char* key, int64_t number) { return textFor(key) + " " + CC_CMDITOA(number); }

std::string timeLine() {
    // Takes the time at which something happens and gives the text with what is left until then.
    auto until = [](const char* key, double time) { return textFor(key, CC_SECTOA(int64_t(time - gameTime()))); };
    switch (phaseOf(siege(), gameTime())) {
        case SiegePhase::Unknown: return textFor(Text::siegeNotAnnounced);
        case SiegePhase::Coming: return until(Text::siegeBeginsIn, siege().activityST);
        case SiegePhase::Reckoning: return until(Text::siegeRewardsIn, siege().rewardTime);
        default:
            // Serves the phases not named above: time left while the event's end lies ahead, and
            // from that moment on the text that the siege has ended.
            return gameTime() < siege().activityET ? until(Text::timeLeft, siege().activityET) : textFor(Text::reportSiegeEnded);
    }
}

/// The kills that a stage takes, and whether they are made.
class GoalRow : public ListRow {
public:
    GoalRow() { setLayout("SiegeGoalRow"); }

    void setData(const Dictionary* goal) {
        // Stages count from 0 in the data and from one on the screen: rank 0 is shown as I, rank 3
        // as IV.
        m_level->setString(textFor(Text::monsterSiegeStage, romanNumeral(goal->integer64("rank") + 1)));
        // Both targets are drawn before the results are joined. Were the calls put into the `&&`
        // below, a missed own target would leave the alliance's line and mark unset.
        bool byPlayer = showTarget(m_ownGoal, m_ownMark, Text::siegeOwnTarget, goal->integer64("memberKill"), siege().userKill);
        bool byAlliance = showTarget(m_allianceGoal, m_allianceMark, Text::siegeAllianceTarget, goal->integer64("allianceKill"),
                                     siege().allKill);
        m_state->setString(textFor(byPlayer && byAlliance ? Text::siegeTargetReached : Text::siegeTargetNotReached));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_level, m_state, m_ownMark, m_ownGoal, m_allianceMark, m_allianceGoal));
    }

    static bool showTarget(Label* line, Sprite* mark, const char* key, int64_t target, int64_t kills) {
        // Reaching the target exactly is enough: 50 kills meet a target of 50.
        bool isMet = kills >= target;
        line->setString(figure(key, target));
        line->setColor(isMet ? inkColor : alarmInkColor);
        mark->setFrame(CCLoadSprite::loadResource(isMet ? "green_yes.png" : "red_no.png"));
        return isMet;
    }

    CCSafeObject<Label> m_level, m_state, m_ownGoal, m_allianceGoal;
    CCSafeObject<Sprite> m_ownMark, m_allianceMark;
};

}  // namespace

bool AllianceActivityRewardView::init() {
    if (!setLayout("AllianceActivityRewardView")) return false;
    closeOnTapOutside(m_clickArea);
    // The list is made before a tab is selected, because `showRewardByTab` places and fills it.
    m_list = ListView::create(m_scNode);
    m_tabs.bind(this, {m_tab1, m_tab2, m_tab3}, &AllianceActivityRewardView::showRewardByTab);
    m_tabs.select(GoalsTab);
    everySecond(&AllianceActivityRewardView::scheduleHandle);
    fillBy(&AllianceActivityRewardView::askForRewards);
    return true;
}

void AllianceActivityRewardView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_clickArea, m_timeTxt, m_tab1, m_tab2, m_tab3, m_tipTxt1, m_tipTxt2, m_tipTxt3, m_scNode, m_btnNode));
    layout.handler("onCloseClick", this, &AllianceActivityRewardView::onCloseClick);
    layout.handler("onInfoClick", this, &AllianceActivityRewardView::onInfoClick);
    layout.handler("onAllRewardsClick", this, &AllianceActivityRewardView::onAllRewardsClick);
    layout.handler("onPlayersClick", this, &AllianceActivityRewardView::onPlayersClick);
    layout.handler("onAlliancesClick", this, &AllianceActivityRewardView::onAlliancesClick);
}

void AllianceActivityRewardView::askForRewards() {
    // The list by alliance rank stands for all three: once it holds something, opening the view
    // again sends nothing.
    if (!listOf(ByAllianceRank)->empty()) return;
    sendAndWait(new MonsterSiegeRewardInfoCommand, this, this, &AllianceActivityRewardView::callBack);
}

void AllianceActivityRewardView::callBack(NetResult* result) {
    constexpr const char* keys[] = {"allianceKill", "gole", "memberKill"};
    // A list that the reply lacks leaves the one already held in place. The order of `keys`
    // follows `RewardList`.
    for (auto list : {ByAllianceRank, ByKills, ByOwnRank})
        if (auto* table = result->getParams()->dictionary("msReward")->as<Array>(keys[list]))
            events().siegeRewardLists[list] = table;
    // The tab stays the same; selecting it again rebuilds its rows from the new lists.
    m_tabs.select(m_tabs.selected());
}

void AllianceActivityRewardView::scheduleHandle() { m_timeTxt->setString(timeLine()); }

void AllianceActivityRewardView::showRewardByTab(int tab) {
    constexpr float buttonLine = 90;
    m_btnNode->setVisible(tab != GoalsTab);
    // The ranking tabs give up 90 to the button line: a node 600 high leaves a list of 510, moved
    // up by 90. Position and size are both set at each change of tab, so that the goals tab gets
    // the full height back.
    float taken = tab == GoalsTab ? 0 : buttonLine;
    m_list->setPositionY(taken);
    m_list->setViewSize({m_scNode->getContentSize().width, m_scNode->getContentSize().height - taken});
    m_list->show(tab == GoalsTab ? showGoals() : showRanking(tab == AlliancesTab));
    m_list->scrollToStart();
}

ListRows AllianceActivityRewardView::showGoals() {
    m_tipTxt1->setString(textFor(Text::siegeKillTargets));
    m_tipTxt2->setString(figure(Text::siegeOwnKills, siege().userKill));
    m_tipTxt3->setString(figure(Text::siegeAllianceKills, siege().allKill));
    ListRows rows;
    for (auto* goal : recordsOf(listOf(ByKills))) {
        rows.add<GoalRow>(goal);
        // The rewards follow directly after their goal, so the order of the rows alone tells which
        // stage they belong to.
        rows.addAll<AllianceActivityRewardCell>(goal->array("reward"));
    }
    return rows;
}

ListRows AllianceActivityRewardView::showRanking(bool ofAlliances) {
    int rank = ofAlliances ? siege().allRank : siege().userRank;
    // A rank of 0 or less means that there is no place to show. Up to the start of the event the
    // text says that there is no ranking yet; after it, an alliance reads "100+" and a player
    // "5000+".
    auto place = rank > 0                           ? CC_CMDITOA(rank)
                 : gameTime() <= siege().activityST ? textFor(Text::noRankingYet)
                 : ofAlliances                      ? "100+"
                                                    : "5000+";
    m_tipTxt1->setString(textFor(ofAlliances ? Text::siegeAlliancePrizes : Text::siegeLordPrizes));
    m_tipTxt2->setString(ofAlliances ? figure(Text::siegeAllianceKills, siege().allKill)
                                     : figure(Text::siegeOwnKills, siege().userKill));
    m_tipTxt3->setString(textFor(ofAlliances ? Text::siegeAllianceRank : Text::siegeOwnRank) + " " + place);
    ListRows rows;
    // Shows the first entry alone, and no rows while the list is empty. The whole list opens
    // through `onAllRewardsClick`.
    if (auto* prizes = listOf(ofAlliances ? ByAllianceRank : ByOwnRank); !prizes->empty())
        ActivityRewardView::addPrize(rows, prizes->dictionary(0),
                                     ofAlliances ? ActivityRewardView::Alliances : ActivityRewardView::Players);
    return rows;
}

void AllianceActivityRewardView::onInfoClick() {
    openPopup(TipsView::create(textFor(Text::siegeRewardRules), HorizontalAlignment::Left));
}

void AllianceActivityRewardView::onAllRewardsClick() {
    // The button line is hidden on the goals tab, so whatever is not the alliances' tab here is
    // the players'.
    if (m_tabs.selected() == AlliancesTab)
        openPopup(ActivityRewardView::create(listOf(ByAllianceRank), ActivityRewardView::Alliances));
    else openPopup(ActivityRewardView::create(listOf(ByOwnRank), ActivityRewardView::Players));
}

void AllianceActivityRewardView::onPlayersClick() { openPopup(ActivityHistoryView::create(ActivityHistoryView::SiegePlayers)); }
void AllianceActivityRewardView::onAlliancesClick() {
    openPopup(ActivityHistoryView::create(ActivityHistoryView::SiegeAlliances));
}
