/*
 * Carries out what changes when the player joins, leaves or acts within an alliance, and keeps the
 * alliance's history. Joining runs through `enterAlliance`, which clears the remains of an earlier
 * alliance, takes the new record and sets the player's id last; `exitAlliance` clears that id
 * first, then the rest, and then tells the screens. Calls for help change the local state at once
 * and put it back if the server refuses. The functions that open screens first check for the
 * building or march they need and tell the player what is missing.
 */
#include "game/alliance/AllianceManager.h"

#include "game/alliance/commands/EconomyCommands.h"
#include "game/alliance/commands/HelpCommands.h"
#include "game/alliance/commands/HomeCommands.h"
#include "game/alliance/commands/SearchCommands.h"
#include "game/alliance/economy/AllianceLevelText.h"
#include "game/alliance/economy/AllianceResourceTradeView.h"
#include "game/alliance/events/SiegePhase.h"
#include "game/alliance/HelpCalls.h"
#include "game/alliance/home/AllianceInfoView.h"
#include "game/alliance/members/AllianceInfoMembersView.h"
#include "game/alliance/News.h"
#include "game/alliance/OwnAlliance.h"
#include "game/alliance/war/AllianceMassTeamView.h"
#include "game/alliance/war/YuanJunTipView.h"
#include "game/app/News.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/buildings/FunBuildController.h"
#include "game/chat/ChatController.h"
#include "game/chat/News.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/common/Display.h"
#include "game/common/PlayerPictures.h"
#include "game/hud/UIComponent.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/research/ScienceController.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/texts/castle/Rooms.h"
#include "game/texts/Dialogs.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/commands/MoveCommands.h"
#include "game/world/MarchLimit.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

// Ten minutes, as `countDownToTip` takes off one each second.
constexpr int secondsBetweenTips = 600;
// Shares the map with events whose keys are numbers written as text. It begins with a letter, so
// it cannot meet one of them, and it sorts behind them all.
constexpr auto announcementKey = "notice_0123456789";

/// Whether a building is missing; a hint says then what it is needed for.
bool tellIfNotBuilt(int type, const char* hint) {
    // A highest level of 0 counts as not built. Callers go on when this function returns false.
    if (city().getMaxLvByType(type) > 0) return false;
    CCCommonUtils::flyWarning(textFor(hint));
    return true;
}

/// Tells the player of the title that goes with his alliance's level.
void tellOfLevel(int level) {
    auto title = allianceLevelName(level);
    if (!title.empty()) CCCommonUtils::flyHint("icon_lianmeng.png", "", textFor(Text::allianceTitleReached, title));
}

}  // namespace

AllianceInfo* allianceFrom(const Dictionary* data) {
    auto* alliance = make<AllianceInfo>();
    alliance->updateAllianceInfo(data);
    return alliance;
}

std::vector<CCSafeObject<AllianceInfo>> alliancesIn(const Array* list) {
    std::vector<CCSafeObject<AllianceInfo>> alliances;
    for (auto* entry : recordsOf(list)) alliances.emplace_back(allianceFrom(entry));
    return alliances;
}

AllianceManager* AllianceManager::getInstance() { return PlayerObjects::get<AllianceManager>(); }

// `addAnnounceEvent` reads the announcement from `ownAlliance()`, so that record must be reachable
// before this object is made.
AllianceManager::AllianceManager() {
    addAnnounceEvent();
    observe(this, News::dayChanged, &AllianceManager::askForDonationsLeft);
    everySecond(this, &AllianceManager::countDownToTip);
}
AllianceManager::~AllianceManager() = default;

/// Asks how often the player may still donate: the count begins anew each day.
void AllianceManager::askForDonationsLeft() {
    if (player().isInAlliance()) (new AllianceDonateFreshCommand)->sendAndRelease();
}

void AllianceManager::enterAlliance(const Dictionary* alliance) {
    // Clears the old alliance's remains only for a player who is not yet a member, and only if the
    // record names an alliance. A member's fresh record is laid over what he has, so his history
    // and siege survive.
    if (!player().isInAlliance() && alliance->has("uid")) forgetAlliance();
    takeNews(alliance);
    // Comes last: the uid is known only after `takeNews`, and the test above must still see a
    // player without an alliance.
    player().setAllianceId(ownAlliance().uid);
}

void AllianceManager::takeNews(const Dictionary* alliance) {
    auto& own = ownAlliance();
    // Read before the update overwrites it.
    int formerLevel = own.allianceLevel;
    own.updateAllianceInfo(alliance);
    if (alliance->has("territoryNum")) post(News::allianceGrew);
    // A former level of 0 stays silent, so the first record after a reset brings no hint. A change
    // from 5 to 6 names the title of level 6, and a fall from 6 to 5 is told as well.
    if (formerLevel > 0 && own.allianceLevel != formerLevel) tellOfLevel(own.allianceLevel);
    // A record without research leaves the academy as it is.
    if (auto* research = alliance->as<Array>("allianceScience")) academy().initAllianceScienceData(research);
}

void AllianceManager::connectChat() {
    ChatServiceVantor::setPlayerAllianceInfo(ownAlliance().abbr, player().getAllianceId(), ownAlliance().rank,
                                             player().isfirstJoin != 0);
    chat().getNewMsg(ChatServiceVantor::getChannelInfo());
}

void AllianceManager::tellOfJoining() {
    alliances().closeOutdatedScreens();
    // During a tutorial step the welcome is left out, but the outdated screens have been closed
    // all the same.
    if (!GuideController::share()->getCurGuideID().empty()) return;
    auto* welcome = isAllianceLeader() ? Text::youFoundedAlliance : Text::youJoinedAlliance;
    YesNoDialog::showAllianceConfirm(textFor(welcome, ownAlliance().name), textFor(Text::confirm));
}

// Clears the player's id and the alliance's data before it posts any news, so that whoever hears
// it finds no traces of the old membership. The screens close last.
void AllianceManager::exitAlliance() {
    player().setAllianceId("");
    helpCalls().forgetOpen();
    endMembership();
    deviceStore().set("alliance_member_btn_status", "");
    post(News::helpCallsCounted);
    post(News::allianceGroundChanged);
    post(News::chatChanged);
    closeOutdatedScreens();
}

// Entries whose screen has gone are dropped first, since the weak references do not keep a screen
// alive. A screen that is already known keeps its place, which decides the order of closing.
void AllianceManager::closeWithMembership(PopupBaseView* screen) {
    std::erase_if(m_screensOfMembership, [](auto& known) { return !known; });
    bool isKnown = std::ranges::any_of(m_screensOfMembership, [screen](auto& known) { return known == screen; });
    if (!isKnown) m_screensOfMembership.emplace_back(screen);
}

/// Closes the screens that end when the player joins or leaves an alliance. The first to be opened goes first: it would else come
/// back for a moment when the one over it leaves.
void AllianceManager::closeOutdatedScreens() {
    // The list is emptied before the first screen closes, so one that registers meanwhile does not
    // disturb the loop. The test skips screens that have gone, even during this loop.
    for (auto& screen : std::exchange(m_screensOfMembership, {}))
        if (screen) leaveView(screen);
}

// Leaves the player's alliance id alone; `exitAlliance` clears that itself.
void AllianceManager::endMembership() {
    forgetAlliance();
    academy().onQuitAlliance();
    // Membership can end before the HUD exists, and then there is no channel to switch.
    if (state().isHudCreated) hud().changeChatChannel(ChatChannel::Country);
    chat().forgetAllianceMessages();
    player().isfirstJoin = 0;
    ChatServiceVantor::resetPlayerFirstJoinAlliance();
    ChatServiceVantor::resetPlayerIsInAlliance();
}

/// Forgets level, titles, funds, history and siege of an earlier alliance, which must not show in the next one.
void AllianceManager::forgetAlliance() {
    ownAlliance().reset();
    siege().siegeST = siege().siegeET = siege().nextRoundTime = siege().round = 0;
    clearEvents();
}

// The key is the "ct" as text, so a second record with the same "ct" refills the first event
// instead of adding one. The map sorts by text, not by value: "1000" comes before "999".
AllianceEventInfo& AllianceManager::addEvent(const Dictionary* data) {
    auto& event = events[std::to_string(data->integer64("ct"))];
    if (!event) event = AllianceEventInfo::create();
    event->parse(data);
    return *event;
}

// Copies the announcement as it stands now; after a change this must be called again.
void AllianceManager::addAnnounceEvent() {
    auto& event = events[announcementKey];
    if (!event) event = AllianceEventInfo::create();
    event->type = AllianceEventType::Announcement;
    event->content = ownAlliance().announce;
}

// The announcement goes with the other events, and returns only with another `addAnnounceEvent`.
void AllianceManager::clearEvents() {
    events.clear();
    hasNewEvent = false;
}

// Counts all calls as answered before the server has agreed, so that the player sees the effect at
// once. A refusal takes back the marks and the count before `onFailure` runs, which may then fetch
// the list anew.
void AllianceManager::sendHelpAllToServer(Callback* onFailure) {
    // Kept for a refusal, because the next line sets the count to 0. If 4 calls were open and the
    // count is still 0 when the refusal comes, it returns to 4; a higher count stays.
    int calls = ownAlliance().helpcount;
    setHelpCount(0);
    helpCalls().answerAll();
    auto* command = new AllianceHelpAllCommand;
    sendAndHear(command, this, [calls, onFailure = Ref(onFailure)](NetResult* result) {
        if (result->isSuccess()) return CCCommonUtils::flyWarning(textFor(Text::allAlliesHelped));
        helpCalls().forgetAnswers();
        if (player().isInAlliance() && !transport().isCounted("helpcount"))  // no push has told it since
            setHelpCount(std::max(ownAlliance().helpcount, calls));
        if (onFailure) onFailure->run();
    });
}

void AllianceManager::callHelp(int qid) {
    auto* queue = findIn(state().allQueuesInfo, qid);
    if (!queue) return;
    // The flag falls before the request leaves, so the queue does not offer the same call again
    // while the reply is awaited. Its former value is kept for a refusal.
    bool couldAsk = std::exchange(queue->canHelp, false);
    auto* command = new AllianceCallHelpCommand(queue->uuid, queue->type, std::to_string(queue->itemId));
    sendAndHear(command, this, [qid, couldAsk, began = queue->startTime](NetResult* result) {
        if (result->isSuccess()) return CCCommonUtils::flyWarning(textFor(Text::helpRequestSent));
        // The queue is looked up anew, as it may have changed meanwhile. Another start time means
        // other work under the same id, whose flag must stay: if the request was for work begun at
        // 1000 and the queue now says 1500, nothing is put back.
        if (auto* same = findIn(state().allQueuesInfo, qid); same && same->startTime == began) same->canHelp = couldAsk;
    });
}

void AllianceManager::startInviteTeleport(const std::string& targetUid, const std::string& allianceId, int targetPoint) {
    // Leaves without a hint if an id is missing, the alliance is not the player's own, or his rank
    // is below 3: rank 2 is turned away, rank 3 may invite.
    if (targetUid.empty() || allianceId.empty() || allianceId != ownAlliance().uid || ownAlliance().rank < lowestRankToInviteMove)
        return;
    sendAndWait(new InviteTeleportCommand(targetUid, allianceId, targetPoint));
}

void AllianceManager::endInviteTeleport() {
    CCCommonUtils::flyWarning(textFor(Text::moveInvitationSent));
    post(News::invitedToMove);
}

void AllianceManager::endTeleport(const std::string& mailUid) {
    auto* mail = findObjectIn(state().mailList, mailUid);
    // A mail that has been deleted or is of another type is left alone.
    if (mail && mail->type == MailType::TeleportInvitation) mail->deal = 1;
}

void AllianceManager::startGetAllianceUrl(const std::string& allianceUid) {
    (new GetAllianceUrlCommand(allianceUid))->sendAndRelease();
}

void AllianceManager::endGetAllianceUrl(const Dictionary* params) {
    auto picture = params->text("pic");
    // A version other than 0 means a custom picture: its address is built from "uid" and the
    // version, and kept under "uuid" with the name. With version 0 nothing is kept, and the
    // picture's plain name is posted.
    if (int version = params->integer("picVer")) {
        picture = CCCommonUtils::getCustomPicUrl(params->text("uid"), version);
        allianceHeadUrls[params->text("uuid")] = picture;
        allianceHeadNames[params->text("uuid")] = params->text("name");
    }
    post(News::leaderPortraitCame, TextValue::create(picture));
}

void AllianceManager::showRecAlliance() {
    if (allianceTipCountdown > 0 || player().isInAlliance() || !isInCity()) return;
    hud().showAllianceTip();
    // The wait starts only when a tip has been shown; a call that was turned down above costs
    // nothing.
    allianceTipCountdown = secondsBetweenTips;
}

void AllianceManager::countDownToTip() {
    if (allianceTipCountdown > 0) --allianceTipCountdown;
}

void AllianceManager::joinAllianceSuccess() {
    if (!player().isInAlliance()) return;
    CCCommonUtils::setIsHDViewPort(true);
    forgetAllAndOpen<AllianceInfoView>(&ownAlliance());  // Back must not lead to the offer to join
    greetAlliance();
}

void AllianceManager::greetAlliance() { tellAllies(Text::iJoinedAlliance); }

// The march is checked first, so a player without a free one is told so whatever the tile. An
// index of 0 or less opens nothing.
void AllianceManager::openYuanYunView(int tileIndex) {
    if (tellIfNoMarchIsFree()) return;
    if (tileIndex > 0) openPopup(YuanJunTipView::create(tileIndex));
}

void AllianceManager::openAllianceTradeView(const std::string& uid, int cityLevel, int pointId) {
    if (!tellIfNotBuilt(BuildingType::TradingPost, Text::tradeNeedsTradingPost))
        AllianceResourceTradeView::createResurceTradeByUid({.uid = uid, .pointId = pointId, .castleLevel = cityLevel});
}

void AllianceManager::openAllianceMassView(const MarchTarget& target) {
    // The checks stop at the first obstacle, so the player hears of one reason at a time: the
    // target, then the war hall, then the march.
    if (!target.tellIfGone() && !tellIfNoWarHall() && !tellIfNoMarchIsFree()) openPopup(AllianceMassTeamView::create(target));
}

bool AllianceManager::tellIfNoWarHall() const { return tellIfNotBuilt(BuildingType::WarHall, Text::rallyNeedsWarHall); }

void AllianceManager::onAttackView(const MarchTarget& target) {
    world().openMarchDeploy({.point = target, .mode = MarchMode::WantsToFight});
}

void AllianceManager::openMarketView() {
    if (!tellIfNotBuilt(BuildingType::TradingPost, Text::tradeNeedsTradingPost))
        openFullView(AllianceInfoMembersView::create(ownAlliance().uid, {.titleKey = Text::sendResources}));
}

// Only the old city asks for alliances to recommend, and no scene leads there: `showRecAlliance` has none to show.

namespace {

/// The order of recommended alliances: the open ones first, then the strong.
bool sortItem(const AllianceInfo& first, const AllianceInfo& second) {
    // Both values sort downwards, and `fightpower` decides only between equal `recruit` values. An
    // alliance with recruit 1 and power 100 comes before one with recruit 0 and power 900. Two
    // equal ones give false both ways, as sorting requires.
    return std::tie(first.recruit, first.fightpower) > std::tie(second.recruit, second.fightpower);
}

}  // namespace

void AllianceManager::starGetRecAlliance() {
    // Asks only while the list is empty, so an empty reply lets the next call ask again.
    if (player().isInAlliance() || !recAllianceList.empty()) return;
    sendAndThen(new GetAllianceListCommand("", 1, GetAllianceListCommand::Recommended), this,
                &AllianceManager::endGetRecAlliance);
}

void AllianceManager::endGetRecAlliance(NetResult* result) {
    auto* params = result->getParams();
    // The index points into the list, so it starts over when the list is replaced.
    recAllianceIndex = 0;
    recAllianceList = alliancesIn(params->array("list"));
    // With a "total" of 0 the entries keep the order in which they came.
    if (params->integer("total") != 0) std::ranges::sort(recAllianceList, [](auto& a, auto& b) { return sortItem(*a, *b); });
}
