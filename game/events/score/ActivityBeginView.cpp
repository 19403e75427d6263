/*
 * Fills the popup of the event that counts points from two sources: events() holds times, phases
 * and prizes, while the detail reply brings score, ranks, targets and the deeds that earn points.
 * The chain runs from askForEvent through updateEventData to getServerData, which sets the labels
 * and rebuilds the list; news of a changed event enters it at updateEventData. m_isWaiting spans
 * the requests and keeps the clock in updateTime from closing the view meanwhile. m_shownStage
 * notes which stage the figures belong to, so that a refusal clears them only when they are
 * outdated.
 */
#include "game/events/score/ActivityBeginView.h"

#include "game/alliance/economy/AllianceSciences.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/Names.h"
#include "game/events/ActivityCommands.h"
#include "game/events/ActivityController.h"
#include "game/events/News.h"
#include "game/events/score/ScoreStanding.h"
#include "game/events/views/ActivityHistoryView.h"
#include "game/events/views/ActivityRankReward.h"
#include "game/events/views/ActivityRewardView.h"
#include "game/events/views/EventTexts.h"
#include "game/items/rewards/Reward.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/texts/events/EventScreens.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

ActivityEventInfo& event() { return events().currentEvent; }
// The begin time belongs to the pair because phase numbers recur: phase 2 of one event must not
// pass for phase 2 of the next.
ActivityBeginView::Stage presentStage() { return {event().beginTime, event().curPhase}; }
void explain(const std::string& text) { openPopup(TipsView::create(text, HorizontalAlignment::Left)); }

/// A score to reach, and its prize.
class TargetLine : public CCAniNode {
public:
    TargetLine(const Dictionary& target, const char* caption, int64_t score) {
        setLayout("ActivityTarget");
        setAnchorPoint({0, 0});
        m_targetTxt->setString(CC_CMDITOA(target.integer64("score")));
        // A score equal to the target counts as reached.
        m_trTxt->setString(textFor(score < target.integer64("score") ? caption : Text::eventGoalReached));
        auto rewards = Reward::allPromised(target.array("reward"));
        // The line has room for one prize. With none or several, the icon, name and amount stay as
        // the layout has them, while the score and the caption above are already set.
        if (rewards.size() != 1) return;

        showIcon(m_targetIcon, rewards[0].picture(), 60);
        m_trNum->setString(amountText(rewards[0].amount));
        m_tRewardTxt->setString(rewards[0].name());
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_targetTxt, m_targetIcon, m_trTxt, m_trNum, m_tRewardTxt));
    }

    Sheets m_sheets{Sheet::common(11), Sheet::common(105)};
    CCSafeObject<Label> m_targetTxt, m_trTxt, m_trNum, m_tRewardTxt;
    CCSafeObject<Node> m_targetIcon;
};

/// A deed that earns points.
class ActivityEarnPointCell : public ListRow {
public:
    ActivityEarnPointCell() { setLayout("ActivityEarnPointCell"); }

    void setData(const std::string& id) {
        m_nameTxt->setString(CCCommonUtils::getNameById(id));
        m_pointTxt->setString(rowFor(id)->text("points"));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_nameTxt, m_pointTxt)); }

    CCSafeObject<Label> m_nameTxt, m_pointTxt;
};

}  // namespace

bool ActivityBeginView::init() {
    if (!setLayout("ActivityBeginView")) return false;
    setModelLayerOpacity(160);
    closeOnTapOutside(m_clickNode);
    m_lines->detachAllChildren();  // they become rows of the list
    m_list = ListView::create(m_funList);
    onTap(m_tab1, [this] { goToTab(Score); });
    onTap(m_tab2, [this] { goToTab(StageRank); });
    onTap(m_tab3, [this] { goToTab(TotalRank); });
    // Only colours the tab. There are no rows to scroll to until getServerData has run.
    markTab(Score);

    fillBy(&ActivityBeginView::askForEvent);
    // Both news ask for the details again without the check in askForEvent, which matters only
    // while the event itself is not loaded.
    for (auto news : {News::scoreEventReplaced, News::scoreEventChanged}) observe(news, &ActivityBeginView::updateEventData);
    everySecond(&ActivityBeginView::updateTime);
    return true;
}

void ActivityBeginView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_clickNode, m_titleTxt, m_timeTxt, m_tab1, m_sorceTxt, m_sorceNum, m_tab2, m_rankTxt, m_rankNum,
                           m_tab3, m_totalRankTxt, m_totalRankNum, m_funList, m_lines, m_targetNode, m_bar, m_targets, m_earnNode,
                           m_titleNode2, m_titleNode3, m_btnRankReward, m_btnReward, m_totalRankTip, m_bottomFix));
    layout.handler("onCloseClick", this, &ActivityBeginView::closeSelf);
    layout.handler("onTargetInfoClick", this, &ActivityBeginView::onTargetInfoClick);
    layout.handler("onInfoBtnClick", this, &ActivityBeginView::onInfoBtnClick);
    layout.handler("onInfoBtn2Click", this, &ActivityBeginView::onInfoBtn2Click);
    layout.handler("onInfoBtn3Click", this, &ActivityBeginView::onInfoBtn3Click);
    layout.handler("onClickRankReward", this, &ActivityBeginView::onClickRankReward);
    layout.handler("onClickReward", this, &ActivityBeginView::onClickReward);
    layout.handler("onClickRecord", this, &ActivityBeginView::onClickRecord);
    layout.handler("onClickHistory", this, &ActivityBeginView::onClickHistory);
}

// The flag is raised before the command goes out, so that an outcome can lower it again. When the
// event is asked for first, its success callback is updateEventData, which asks anew: the flag
// then stays up across both requests.
void ActivityBeginView::ask(CommandBase* command, Callback* onSuccess) {
    m_isWaiting = true;
    command->setSuccessCallback(onSuccess);
    command->setFailCallback(Callback::create(this, &ActivityBeginView::onFailure));
    sendAndWait(command, m_funList);
}

/// Clears the figures after a refusal, if they are of an earlier stage. An answer that was lost is still to come: fresh data make
/// up for it.
void ActivityBeginView::onFailure(NetResult* result) {
    m_isWaiting = result->getErrorCode() == NetResult::ConnectionLost;
    // If the figures are of stage 2 and the event has moved on to stage 3, they go; if it is still
    // stage 2, they stay. Before the first answer m_shownStage is {0, 0}, which differs from the
    // stage of an event with a begin time, so a first refusal clears the labels too.
    if (!m_isWaiting && m_shownStage != presentStage()) clearStage();
}

/// Clears what is known of a stage that is over: it would stand beside the next one's countdown.
void ActivityBeginView::clearStage() {
    // The countdown is left out, since updateTime keeps writing it.
    for (auto& figure : {m_titleTxt, m_sorceNum, m_rankNum, m_totalRankNum}) figure->setString("");
    m_list->show({});
}

void ActivityBeginView::askForEvent() {
    // The stage's prizes serve as the sign that the event is loaded. With them present, one
    // request is saved and the details are asked for at once.
    if (ActivityRewardView::hasPrizes(event().rankReward)) updateEventData();
    else ask(new ActivityEventCommand, Callback::create(this, &ActivityBeginView::updateEventData));
}

void ActivityBeginView::updateEventData() {
    ask(new GetActivityDetailCommand, Callback::create(this, &ActivityBeginView::getServerData));
}

/// Shows what is left of the stage that the title names, and closes the view when nothing is left of the event. While an answer
/// is awaited it stays: the times may not be known yet.
void ActivityBeginView::updateTime() {
    int64_t now = gameTime();
    // With an end at 1000 and the next change at 950, the text at 900 is given 950; at 960 that
    // change is past, and the text is given 1000. From 999 on the view closes, unless an answer is
    // awaited.
    if (now < event().endTime - 1)
        m_timeTxt->setString(eventTimeText(event().beginTime, event().nextTime > now ? event().nextTime : event().endTime));
    else if (!m_isWaiting) closeSelf();
}

void ActivityBeginView::getServerData(NetResult* result) {
    m_isWaiting = false;
    // Noted as the answer arrives, for onFailure to compare with the stage present at a later
    // refusal.
    m_shownStage = presentStage();
    auto* reply = result->getParams();
    int64_t score = reply->integer64("score");
    // The phase can run past the last one: phase 4 of 3 is told as 3 of 3.
    auto phase = textFor(Text::eventStageOfAll, CC_ITOA(std::min(event().curPhase, event().maxPhase)), CC_ITOA(event().maxPhase));
    m_titleTxt->setString(phase + " " + textFor(reply->text("name")));
    m_sorceNum->setString(score == 0 ? noFigure : CC_CMDITOA(score));
    m_rankNum->setString(stageRankText(reply->integer("rank"), event()));
    m_totalRankNum->setString(totalRankText(reply->integer("totalRank"), event()));
    showTargets(*reply->array("reward"), score);
    // Must be filled before showRewards, which makes the rows of deeds from these ids.
    // onInfoBtnClick reads them later.
    m_earnIds = CCCommonUtils::splitString(reply->text("event"), "|");
    showRewards();
}

void ActivityBeginView::showTargets(const Array& targets, int64_t score) {
    constexpr std::array captions{Text::eventFirstGoal, Text::eventSecondGoal, Text::eventThirdGoal};
    // There is one caption for each of three targets. With another number of targets, the lines
    // and the bar keep what they showed before.
    if (targets.size() != captions.size()) return;
    m_targets->removeAllChildren();
    std::array<int64_t, captions.size()> scores{};
    for (size_t i = 0; i < captions.size(); ++i) {
        auto* line = make<TargetLine>(*targets.dictionary(i), captions[i], score);
        line->setPositionY(line->getContentSize().height * float(i));
        m_targets->addChild(line);
        scores[i] = targets.dictionary(i)->integer64("score");
    }
    m_bar->setPercent(float(targetPercent(score, scores)));
}

// Builds the list anew from the layout's detached nodes and fresh cells. The sections follow the
// order of the tabs: targets and deeds, the stage's prizes, those of the whole event.
void ActivityBeginView::showRewards() {
    constexpr float buttonHeight = 90;
    ListRows rows;
    auto addLine = [&](Node* line) { rows.addNode(line, line->getContentSize().height); };
    addLine(m_targetNode);
    addLine(m_earnNode);
    rows.addAll<ActivityEarnPointCell>(m_earnIds);

    // The number of rows so far is the index of the title added next, to which goToTab scrolls. It
    // has to be taken before addLine, and again at each rebuild, as the number of deeds shifts it.
    // The entry for Score keeps its initial 0, the top of the list.
    m_tabRows[StageRank] = int(rows.size());
    addLine(m_titleNode2);
    // The prizes must be checked before the first entry is read. The button below gets its row
    // either way, so its handler has to check for null itself.
    if (ActivityRewardView::hasPrizes(event().rankReward))
        ActivityRankReward::addTo(rows, event().rankReward->dictionary(0), false);
    rows.addNode(m_btnRankReward, buttonHeight);

    m_tabRows[TotalRank] = int(rows.size());
    addLine(m_titleNode3);
    if (ActivityRewardView::hasPrizes(event().totalRankReward)) {
        ActivityRankReward::addTo(rows, event().totalRankReward->dictionary(0), false);
        rows.addNode(m_btnReward, buttonHeight);
    } else {
        // Without prizes for the whole event, a note takes the place of both the prizes and the
        // button.
        rows.addNode(m_totalRankTip, buttonHeight);
    }
    addLine(m_bottomFix);
    m_list->show(std::move(rows));
}

void ActivityBeginView::markTab(Tab tab) {
    constexpr Color3 chosenText{250, 180, 111}, plainText{128, 78, 35}, chosenGround{110, 70, 45}, plainGround{255, 255, 255};
    // The rows must stand in the order of Tab, because the chosen one is found by using the enum
    // as an index.
    Node* const tabs[][3] = {
        {m_tab1, m_sorceTxt, m_sorceNum}, {m_tab2, m_rankTxt, m_rankNum}, {m_tab3, m_totalRankTxt, m_totalRankNum}};
    for (auto& [ground, caption, value] : tabs) {
        bool isChosen = ground == tabs[tab][0];
        ground->setColor(isChosen ? chosenGround : plainGround);
        for (auto* label : {caption, value}) label->setColor(isChosen ? chosenText : plainText);
    }
}

// Until the first answer has come, every entry of m_tabRows is 0, so each tab leads to the top.
void ActivityBeginView::goToTab(Tab tab) {
    markTab(tab);
    m_list->scrollTo(m_tabRows[tab]);
}

void ActivityBeginView::onClickHistory() { openPopup(ActivityHistoryView::create(ActivityHistoryView::PastWinners)); }
void ActivityBeginView::onClickRecord() { openPopup(ActivityHistoryView::create(ActivityHistoryView::OwnScores)); }

void ActivityBeginView::onClickRankReward() {
    if (event().rankReward) openPopup(ActivityRewardView::create(event().rankReward, ActivityRewardView::Stage));
}

void ActivityBeginView::onClickReward() {
    if (event().totalRankReward) openPopup(ActivityRewardView::create(event().totalRankReward, ActivityRewardView::Total));
}

void ActivityBeginView::onTargetInfoClick() { explain(textFor(Text::eventGoalsRule)); }

void ActivityBeginView::onInfoBtnClick() {
    std::string text;
    // Each deed's row holds both a text and the points to put into it; the explanation gets one
    // line per deed, in the reply's order.
    for (auto& id : m_earnIds) text += textFor(rowFor(id)->text("tips"), rowFor(id)->text("points")) + "\n";
    explain(text);
}

void ActivityBeginView::onInfoBtn2Click() { explain(textFor(Text::eventStagePrizesRule)); }
void ActivityBeginView::onInfoBtn3Click() { explain(textFor(Text::eventTotalPrizesRule)); }
