/*
 * Draws one row of a rally's team, which is either a member's troops or a place that is free or
 * locked, and handles its taps. setData chooses between these by the entry's index, then
 * updateTime and unfold set the progress bar and the height. A member's tap goes out as news,
 * while a free place leads through checks and warnings to the march screen. The leader can also
 * send a member's troops home from an unfolded row. The row keeps pointers to its entry and view,
 * so both must outlive its use of them.
 */
#include "game/alliance/war/AllianceTeamDetailCell.h"

#include "game/alliance/commands/WarCommands.h"
#include "game/alliance/News.h"
#include "game/alliance/war/AllianceWarDetailView.h"
#include "game/alliance/war/WarRules.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/items/use/UseCDToolView.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/models/world/WorldCityType.h"
#include "game/texts/alliance/AllianceWar.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/MarchMap.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"
#include "game/world/tiles/menus/CityAttack.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum WorldCityType;
using CCCommonUtils::flyWarning;

namespace {

/// All that joining a rally takes. It is a copy: the row may show something else when a dialog is answered.
struct RallyJoining {
    std::string teamId;
    MarchTarget leadersTile;
    int room;
    int members;
    WorldCityType target;
};

void attendRally(const RallyJoining& rally) {
    // Only this target has a limit on members. The limit itself is already full: with 5 allowed, a
    // rally of 5 takes no sixth.
    if (int most = state().worldConfig.bossMaxMember; rally.target == ActivityBoss && rally.members >= most)
        return flyWarning(textFor(Text::bossRallyIsFull, CC_CMDITOA(most)));
    warnFirstTime(rally.target, Text::rallyMarch, [rally] {
        world().openMarchDeploy({.point = rally.leadersTile,
                                 .type = MethodRallyJoin,
                                 .team = rally.teamId,
                                 .maxSoldiers = rally.room,
                                 .rallyTargetType = rally.target});
    });
}

void forgetApproach(const std::string& uuid) {
    // The march may be in either list, so both are searched.
    for (auto* marches : {&watchtower().enemies, &watchtower().friends})
        std::erase_if(*marches, [&](auto& march) { return march.uuid == uuid; });
}

void sendTroopsHome(const YuanJunInfo& troops, AllianceWarDetailView* view) {
    auto* command = new YuanYunReturnCommand(troops.uuid, view->getTeam().teamId);
    // Bound to no object and holding its own copy of the uuid, so it needs neither the row nor its
    // entry when the reply comes.
    command->setSuccessCallback(Callback::create(nullptr, [uuid = troops.uuid](Object*) { forgetApproach(uuid); }));
    // A refusal makes the view ask for the team again, so that it shows what really stands.
    command->setFailCallback(Callback::create(view, &AllianceWarDetailView::askForTeam));
    command->waitOver();
    command->sendAndRelease();
    // Goes out at once, without waiting for the reply, whereas the watchtower's lists change only
    // on success.
    post(News::rallyTroopsDismissed, boxed(troops.uid));
}

}  // namespace

AllianceTeamDetailCell::AllianceTeamDetailCell() {
    setLayout("AllianceTeamDetailCell");
    // The timer may fire before setData has given the row an entry; updateTime returns early then.
    everySecond(&AllianceTeamDetailCell::updateTime);
}

void AllianceTeamDetailCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_renderBg, m_unUseNode, m_tipTxt, m_scienceNode, m_scienceTxt, m_moveNode, m_icon, m_nameTxt,
                           m_statusTxt, m_armyNum, m_arrow, m_funNode, m_progress, m_proTxt, m_qianfanbtn, m_soldierNode));
    layout.member("num_zhanli", m_numZhanli);
    layout.handler("onSpeedClick", this, &AllianceTeamDetailCell::onSpeedClick);
    layout.handler("onQianfanClick", this, &AllianceTeamDetailCell::onQianfanClick);
}

void AllianceTeamDetailCell::setData(YuanJunInfo* entry, AllianceWarDetailView* view) {
    m_entry = entry;
    m_view = view;
    bool isPlace = entry->index == FreePlace || entry->index == LockedPlace;
    // A free place is offered only while the rally gathers. After that it shows that the rally has
    // set out, and a locked place shows that research is needed.
    bool isOffered = entry->index == FreePlace && War::isGathering(view->getTeam());
    m_moveNode->setVisible(!isPlace);
    m_unUseNode->setVisible(isOffered);
    m_tipTxt->setString(textFor(whyNotToJoin() ? Text::rallyPlaceIsFree : Text::joinRally));
    m_scienceNode->setVisible(isPlace && !isOffered);
    m_scienceTxt->setString(textFor(entry->index == LockedPlace ? Text::rallyPlaceNeedsResearch : Text::rallyHasSetOut));
    if (!isPlace) showMember();
    // Must come before unfold, which reads from m_funNode's visibility whether to leave room for
    // the button line.
    updateTime();
    unfold();
}

void AllianceTeamDetailCell::showMember() {
    showFitted(m_nameTxt, m_entry->name);
    m_armyNum->setString(textFor(Text::troopsHeading) + ": " + CC_CMDITOA(m_entry->num));
    m_numZhanli->setString(CC_CMDITOA(m_entry->power));
    m_arrow->setRotation(m_entry->open ? 90 : 0);
    showTroopsPicture(m_icon, *m_entry, 88);
}

void AllianceTeamDetailCell::unfold() {
    constexpr float closedHeight = 126, buttonLine = 80, margin = 16, gap = 6;
    auto& team = m_view->getTeam();
    // All three must hold: the team is the player's own rally, he leads it, and it has not set
    // out. The next line leaves out the leader's own row.
    bool maySendHome = team.battleType == AllianceTeamInfo::OwnRally && War::isLedByPlayer(team) && War::isGathering(team);
    m_qianfanbtn->setVisible(m_entry->open && maySendHome && !m_entry->isLeader);
    float above = closedHeight + (m_qianfanbtn->isVisible() || m_funNode->isVisible() ? buttonLine : 0);
    float grid = YuanJunSoldierCell::showGrid(m_soldierNode, *m_entry);
    // An unfolded row with a button and a grid of 100 is 126 + 80 + 100 + 16 = 322 high, and its
    // background 316, which leaves the gap to the next row.
    float height = above + grid + (m_entry->open ? margin : 0);
    setHeight(height);
    m_soldierNode->setPositionY(closedHeight - above);
    m_renderBg->setContentSize({getContentSize().width, height - gap});
}

void AllianceTeamDetailCell::updateTime() {
    if (!m_entry) return;
    bool marches = War::isOnTheWay(*m_entry);
    m_statusTxt->setString(textFor(marches ? Text::marchRallying : Text::rallyTroopsArrived));
    // A folded row shows only the status text; the bar and remaining time need both a march under
    // way and an open row.
    m_funNode->setVisible(marches && m_entry->open);
    if (!m_funNode->isVisible()) return;
    m_proTxt->setString(textFor(Text::rallyMarching, CC_SECTOA(War::secondsTo(m_entry->arrivalTime))));
    m_progress->setPercent(War::percentGone(m_entry->startTime, m_entry->arrivalTime));
}

void AllianceTeamDetailCell::onTapped() {
    playSoundEffect("currency");
    if (m_entry->index == FreePlace) onFreePlaceClick();
    else if (m_entry->index == LockedPlace) flyWarning(textFor(Text::rallyPlaceNeedsResearch));
    else post(News::rallyTroopsTapped, boxed(m_entry->uuid));
}

// Gives the first reason that applies, or null if the player may join. It does not look at whether
// the rally still gathers, so callers check that themselves.
const char* AllianceTeamDetailCell::whyNotToJoin() const {
    if (War::isLedByPlayer(m_view->getTeam())) return Text::youLeadThisRally;
    if (!m_entry->canUse) return Text::alreadyInThisRally;
    return m_view->isFull() ? Text::rallyIsFull : nullptr;
}

void AllianceTeamDetailCell::onFreePlaceClick() const {
    auto& team = m_view->getTeam();
    if (auto* reason = whyNotToJoin()) return flyWarning(textFor(reason));
    // No message here, as the row already says that the rally has set out.
    if (!War::isGathering(team)) return;

    // Everything is copied before the dialogs open. Room is what the rally can still take: 100,000
    // at most with 70,000 there leaves 30,000.
    RallyJoining rally{team.teamId, team.attackId, int(team.maxSoldiers - team.currSoldiers), int(team.member.size()),
                       War::targetOf(team)};
    // The shield question comes first; attendRally, with its member limit and first-time warning,
    // runs only after it.
    TileActions::atCostOfShield(rally.target, [rally] { attendRally(rally); });
}

void AllianceTeamDetailCell::onSpeedClick() {
    playSoundEffect("currency");
    // Hands over the start as well as the arrival, the same two times the row's progress bar is
    // drawn from.
    UseCDToolView::Times approach{m_entry->startTime, m_entry->arrivalTime};
    openFullView(UseCDToolView::create(m_entry->uuid, UseCDToolView::March, approach));
}

void AllianceTeamDetailCell::onQianfanClick() {
    playSoundEffect("currency");
    auto sendHome = [troops = m_entry, view = Ref(m_view)] { sendTroopsHome(*troops, view); };
    YesNoDialog::show(textFor(Text::askToSendTroopsHome, m_entry->name), sendHome);
}
