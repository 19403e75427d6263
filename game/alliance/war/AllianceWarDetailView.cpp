/*
 * Shows one war of the alliance in a popup: its target, the troops on the alliance's side, a
 * progress bar and the orders the player may give. `init` draws what stays the same, while
 * `showTroops` redraws the list on entering and after each change to the troops. The server's
 * answer replaces `m_team` as a whole, so the other methods read it afresh each time. The rows
 * report taps and dismissals through news, which the view applies to `m_team` before it updates
 * the list. A tick each second follows the phase of the war and closes the view when the time has
 * run out.
 */
#include "game/alliance/war/AllianceWarDetailView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/WarCommands.h"
#include "game/alliance/News.h"
#include "game/alliance/war/AllianceTeamDetailCell.h"
#include "game/alliance/war/WarRules.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/base/Unasked.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceWar.h"
#include "game/texts/world/MarchMap.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/animations/Torches.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/layout/Stretching.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

/// A rally goes by its team, any other attack by its march.
bool isSame(const AllianceTeamInfo& war, const AllianceTeamInfo& other) {
    // Two empty team ids are equal as well and prove nothing, so then the march ids decide. A
    // rally and a plain march already differ in their team id.
    return war.teamId == other.teamId && (!war.teamId.empty() || war.marchId == other.marchId);
}

}  // namespace

bool AllianceWarDetailView::init(AllianceTeamInfo* team) {
    if (!team || !setLayout("AllianceWarDetailView")) return false;
    // Has to be set before the steps below, since the bar and the sides are both worked out from
    // it.
    m_team = team;
    setTitleName(textFor(Text::rallyDetails));
    alliances().closeWithMembership(this);
    // Goes before the list is made, because it may still make `m_infoList` taller.
    arrangeBottomBar();
    m_list = ListView::create(m_infoList);
    showSides();

    onTap(m_posNode1, [this] { WarLooks::flashThen(m_posNode1, [target = m_team->targetId] { openWorldTile(target); }); });
    follow(News::freshState, &AllianceWarDetailView::askForTeam);
    follow(News::warsCounted, &AllianceWarDetailView::askForTeam);  // this war may have been called off
    observe(News::rallyTroopsTapped, &AllianceWarDetailView::onCellClick);
    observe(News::rallyTroopsDismissed, &AllianceWarDetailView::qianFanCallBack);
    ::observe(m_listener.get(), News::rallyHastened, [this](const Dictionary& news) { updateArriveTime(news); });
    everySecond(&AllianceWarDetailView::updateTime);
    return true;
}

void AllianceWarDetailView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_cityIconNode, m_teamTargetTxt, m_posNode1, m_targetPosTxt, m_leaderTxt, m_txtNum1, m_armyNum, m_qizi,
                           m_battleTxt, m_clipperNode, m_statusTxt, m_infoList, m_bottomNode, m_fireNode1, m_fireNode2,
                           m_jieSanBtn, m_attackBtn, m_supportBtn, m_goHomeBtn));
    layout.member("num_zongzhanli", m_numZongzhanli);
    layout.handler("jieSanAlliacne", this, &AllianceWarDetailView::jieSanAlliacne);
    layout.handler("onAttackClick", this, &AllianceWarDetailView::onAttackClick);
    layout.handler("onSupportClick", this, &AllianceWarDetailView::onSupportClick);
    layout.handler("onGoHomeClick", this, &AllianceWarDetailView::onGoHomeClick);
}

// The list is first drawn here and not in `init`. This also gives `m_isGathering` its first real
// value, which the tick compares with.
void AllianceWarDetailView::onEnter() { showTroops(); }

bool AllianceWarDetailView::getIsAttackPer() const { return War::isOwn(*m_team); }

/// Shows the bar of orders, or gives its room to the list when there is nothing to order. Who is in a rally may leave it, or
/// disband it; in all else, those who are fighting already have no order to give.
void AllianceWarDetailView::arrangeBottomBar() {
    constexpr float barHeight = 100;
    bool leads = War::isLedByPlayer(*m_team);
    // In our own rally the bar is there for the leader and for whoever has troops in it. Elsewhere
    // it is missing for the one who leads and for the lord under attack. This is settled once,
    // from `init`; `showButtons` later switches only the single buttons.
    bool hasOrders = m_team->battleType == AllianceTeamInfo::OwnRally ? leads || ownTroops()
                                                                      : !leads && m_team->targetUid != player().uid;
    m_bottomNode->setVisible(hasOrders);
    if (hasOrders) {
        lightLivelyTorches({m_fireNode1, m_fireNode2});
    } else {
        extendDown(m_infoList, barHeight);
    }
}

void AllianceWarDetailView::showSides() {
    auto& team = *m_team;
    bool isOwn = getIsAttackPer();
    showIcon(m_cityIconNode, WarLooks::targetPicture(team), 136);
    showFitted(m_teamTargetTxt, War::targetName(team));
    m_targetPosTxt->setString(WarLooks::getPosStr(team.targetId));
    showFitted(m_leaderTxt, textFor(Text::rallyLeader) + " " + (isOwn ? War::attackerName(team) : War::defenderName(team)));
    m_battleTxt->setString(textFor(isOwn ? Text::rallyMarch : Text::allianceDefence));
    m_qizi->setFrame(CCLoadSprite::loadResource(WarLooks::flagOf(team)));
}

void AllianceWarDetailView::showTroops() {
    auto& team = *m_team;
    // The tick compares the war with this value, so a change of phase leads to one redraw and not
    // to one each second.
    m_isGathering = War::isGathering(team);
    bool isOwn = getIsAttackPer();
    // This is a copy, so the free places added below never get into `m_team`.
    auto listed = isOwn ? War::countedMembers(team) : team.reinforce;
    m_txtNum1->setString(CC_ITOA(listed.size() + (isOwn ? 0 : 1)));  // the lord who is attacked is not listed
    m_armyNum->setString(
        textFor(Text::troopsHeading) + ": " +
        (isOwn ? shareText(countSoldiers(), team.maxSoldiers) : shareText(team.reinfoceCount, team.reinforceMax)));
    int64_t power = 0;
    for (auto& member : team.member) power += member->power;
    m_numZongzhanli->setString(CC_CMDITOA(power));

    // With a limit of 5 the list has six rows: four lords get two free places, five lords get one.
    // The condition lets the list only grow; with more than six lords `resize` would cut some off.
    // All free rows share the one entry made here.
    if (team.battleType == AllianceTeamInfo::OwnRally && std::ssize(listed) <= War::rallyLimit())
        listed.resize(size_t(War::rallyLimit()) + 1, makeFreePlace());  // the leader has a place, too
    m_list->show<AllianceTeamDetailCell>(listed, this);
    showButtons();
}

void AllianceWarDetailView::showButtons() {
    auto* own = ownTroops();
    bool leads = War::isLedByPlayer(*m_team), isInRally = m_team->battleType == AllianceTeamInfo::OwnRally && m_isGathering;
    // `own` is null while the player has no troops listed, so it is tested before it is read.
    bool mayLeaveRally = isInRally && !leads && own && !War::isOnTheWay(*own);  // to turn back on the way takes an item
    m_jieSanBtn->setVisible(isInRally && leads);
    m_attackBtn->setVisible(m_team->battleType == AllianceTeamInfo::OwnMarch);
    m_supportBtn->setVisible(!getIsAttackPer() && !own);
    // In our rally a member whose troops have arrived may go home while it gathers. In defence the
    // button shows for whoever has troops listed, and the one for support for whoever has none.
    m_goHomeBtn->setVisible(getIsAttackPer() ? mayLeaveRally : own != nullptr);
}

void AllianceWarDetailView::updateTime() {
    auto& team = *m_team;
    if (m_isGathering != War::isGathering(team)) {
        showTroops();
        // The end of the gathering may leave the war's data out of date, so the server is asked
        // once, at the change.
        if (War::mustBeAsked(team)) askForTeam();
    } else {
        showButtons();  // the player's own troops may have arrived
    }
    // The bar runs twice. With a start at 1000, a wait until 1300 and an arrival at 1500, it first
    // spans 1000 to 1300 and then 1300 to 1500.
    double start = m_isGathering ? team.createTime : team.waitTime, end = m_isGathering ? team.waitTime : War::arrivalOf(team);
    if (War::secondsTo(end) <= 0) {
        // Stopped first, so that no later tick orders the closing a second time.
        stopEverySecond(&AllianceWarDetailView::updateTime);
        m_statusTxt->setString("");
        // Closes in the next frame: the view may be just entering.
        runAction(actions::call(this, &PopupBaseView::closeSelf));
        return;
    }
    m_clipperNode->setPercent(War::percentGone(start, end));
    m_statusTxt->setString(textFor(m_isGathering ? Text::rallyWaiting : Text::rallyMarching, CC_SECTOA(War::secondsTo(end))));
}

void AllianceWarDetailView::askForTeam() {
    // Needs a name to last until the end of the method. As a mere temporary it would be gone
    // before the command is sent.
    Unasked unasked;
    sendAndThen(new GetAllianceWarListCommand, this, &AllianceWarDetailView::takeTeam);
}

void AllianceWarDetailView::takeTeam(NetResult* result) {
    auto wars = War::listedIn(result->getParams());
    auto same = std::ranges::find_if(wars, [&](auto& war) { return isSame(*war, *m_team); });
    if (same == wars.end()) {
        m_team->waitTime = m_team->marchTime = 0;  // it is over: the next tick closes the view
    } else {
        // `known` keeps the old war alive until its unfolded rows are carried over; without that,
        // each answer would fold the list. Pointers to troops taken before this point belong to
        // the old war.
        auto known = std::exchange(m_team, *same);
        War::keepUnfolded(known->member, m_team->member);
        War::keepUnfolded(known->reinforce, m_team->reinforce);
    }
    showTroops();
}

YuanJunInfo* AllianceWarDetailView::findTroops(std::string YuanJunInfo::*key, const std::string& value) const {
    // The key is a pointer to a member, so one search serves for both `uid` and `uuid`. The first
    // match wins. The entry still belongs to the list, so the pointer holds only until that list
    // changes.
    auto found = std::ranges::find_if(troops(), [&](auto& entry) { return (*entry).*key == value; });
    return found == troops().end() ? nullptr : found->get();
}

YuanJunInfo* AllianceWarDetailView::ownTroops() const { return findTroops(&YuanJunInfo::uid, player().uid); }

int64_t AllianceWarDetailView::countSoldiers() const {
    // While the rally gathers, the war's own total is used, which `qianFanCallBack` keeps up to
    // date. Later the number is summed from the members that count.
    if (War::isGathering(*m_team)) return m_team->currSoldiers;
    int64_t soldiers = 0;
    for (auto& member : War::countedMembers(*m_team)) soldiers += member->num;
    return soldiers;
}

YuanJunInfo* AllianceWarDetailView::makeFreePlace() const {
    auto* place = make<YuanJunInfo>();
    // Parsed before the two fields below are set, so that it can't overwrite them. The place can't
    // be taken once the player has troops in the list.
    place->parseInfo(Dictionary::create());
    place->index = AllianceTeamDetailCell::FreePlace;
    place->canUse = !ownTroops();
    return place;
}

void AllianceWarDetailView::onCellClick(const std::string& uuid) {
    // The state is kept in the entry itself, so refreshing the rows is enough.
    War::toggle(troops(), uuid);
    m_list->refresh();
}

void AllianceWarDetailView::qianFanCallBack(const std::string& uid) {
    auto* leaving = findTroops(&YuanJunInfo::uid, uid);
    // Troops that are already gone are passed over, so a second report doesn't lower the total
    // twice.
    if (!leaving) return;
    // The soldiers are taken off before the entry is erased, since erasing may free what `leaving`
    // points to. From a total of 5000, troops of 1200 leave 3800.
    if (getIsAttackPer()) m_team->currSoldiers -= leaving->num;
    else m_team->reinfoceCount -= int(leaving->num);
    std::erase_if(troops(), [=](auto& entry) { return entry.get() == leaving; });
    showTroops();
}

void AllianceWarDetailView::updateArriveTime(const Dictionary& news) {
    auto uuid = news.text("uuid");
    // `et` is divided by 1000 to get from milliseconds to seconds before the change of clock.
    auto arrival = double(state().changeTime(news.integer64("et") / 1000));
    if (auto* entry = findTroops(&YuanJunInfo::uuid, uuid)) entry->arrivalTime = arrival;
    // If the hastened march is the war's own, the arrival moves too, and the next tick takes the
    // bar and the countdown from it.
    if (uuid == m_team->marchId) m_team->marchTime = arrival;
    m_list->refresh();
}

void AllianceWarDetailView::jieSanAlliacne() {
    // The boss changes only the question; both lead to `okJieSan`.
    bool costsStamina = War::targetOf(*m_team) == WorldCityType::ActivityBoss;
    YesNoDialog::show(textFor(costsStamina ? Text::askToRecallRally : Text::askToRecallTroops),
                      Callback::create(this, &AllianceWarDetailView::okJieSan));
}

void AllianceWarDetailView::okJieSan() {
    sendAndWait(new CancelAllianceTeamCommand(m_team->teamId));
    popups().removeAllPopupView();
}

void AllianceWarDetailView::onAttackClick() {
    TileActions::atCostOfShield(War::targetOf(*m_team),
                                [target = MarchTarget(m_team->targetId)] { alliances().onAttackView(target); });
}

void AllianceWarDetailView::onSupportClick() {
    // The button hides only with the next redraw or tick, so a tap may still come after the troops
    // were listed.
    if (ownTroops()) CCCommonUtils::flyWarning(textFor(Text::troopsAreAlreadyThere));
    else alliances().openYuanYunView(m_team->targetId);
}

void AllianceWarDetailView::onGoHomeClick() {
    playSoundEffect("currency");
    // The troops may have left the list since the button was shown, and their id is needed for the
    // command. Afterwards `sendBackArmy` takes them off the list here, without asking for the
    // whole war again.
    if (!ownTroops()) return;
    sendAndWait(new WorldMarchCancelCommand(ownTroops()->uuid, ""), m_goHomeBtn, this, &AllianceWarDetailView::sendBackArmy);
}

void AllianceWarDetailView::sendBackArmy() { qianFanCallBack(player().uid); }
