/*
 * Shows a lord's card, either the player's own or another's. init() sorts out whose it is, and
 * from then on shown() gives the data, so that most of the code serves both. showPlayer() fills
 * the card and can run again; news of a changed name, portrait or kingdom refreshes just the part
 * concerned. On the player's own card the list of figures waits for the server: askForPowers()
 * sends the request, and updatePlayerInfo() sets m_hasFigures and fills the list. Taps lead on to
 * views for medals, alliance, kingdom, mail and the words of verified players.
 */
#include "game/lord/cards/RoleInfoView.h"

#include "game/alliance/AllianceRights.h"
#include "game/alliance/home/AllianceInfoView.h"
#include "game/alliance/joining/CheckAllianceInfoView.h"
#include "game/alliance/war/WarRules.h"
#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/chat/ChatLineActions.h"
#include "game/common/Switches.h"
#include "game/common/texts/NameTexts.h"
#include "game/kingdom/court/CheckKingdomView.h"
#include "game/lord/cards/QoSupermanTip.h"
#include "game/lord/identity/ChangeNickNameView.h"
#include "game/lord/identity/ChangePicView.h"
#include "game/lord/LordCommands.h"
#include "game/lord/News.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/lord/profile/MedalBadge.h"
#include "game/lord/ProfileCommands.h"
#include "game/mail/MailOpening.h"
#include "game/models/lord/PlayerGrade.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/quests/AchievementController.h"
#include "game/quests/honours/AchievementNewView.h"
#include "game/quests/honours/MedalNewView.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/Effects.h"
#include "game/texts/events/Events.h"
#include "game/texts/Hud.h"
#include "game/texts/lord/Cards.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/Kingdoms.h"
#include "game/world/News.h"
#include "game/world/TileTexts.h"

using namespace engine;

namespace {

// Another name for player(), which the parameters called `player` hide in the functions below.
PlayerInfo& viewer() { return player(); }

Honours ownHonours() {
    // The progress is a fraction, told in whole per cent: 0.426 becomes "43".
    return {fmt::format("{:.0f}", achievements().getAchieveProgress() * 100), CC_ITOA(achievements().getMedalComCnt()),
            state().medalId, achievements().myMedals};
}

/// Alliances take only players of their own kingdom.
bool canBeInvited(const PlayerInfo& player) {
    return player.selfServerId == viewer().selfServerId && !player.isInAlliance() && mayInvite();
}

// The badge needs both the grade and the server's switch, so the server can turn it off for all.
bool isVerified(const PlayerInfo& player) { return player.gmFlag == PlayerGrade::Celebrity && state().roleInfoSwitch == 1; }

}  // namespace

void RoleInfoView::createInfoByUid(const std::string& uid) { GeneralsPopupView::createInfoByUid(uid); }

bool RoleInfoView::init(PlayerInfo* player, const Honours& honours, AllianceInfo* alliance) {
    if (!player || !setLayout("RoleInfoView")) return false;
    // Settled before anything else, because the calls below choose their data by whose card it is.
    // m_other is set just for another lord; without a given alliance, one is made from what his
    // player data tells.
    if (player->uid != viewer().uid) {
        m_other = player;
        m_otherAlliance = alliance ? alliance : make<AllianceInfo>(player->allianceInfo);
    }
    m_honours = honours;
    setTitleName(textFor(Text::lordCard));
    m_otherNode->setVisible(!isOwn());
    m_changPicSpr->setVisible(isOwn());
    m_nameSpr->setVisible(isOwn());
    m_renzhengSp->setVisible(isVerified(shown()));
    showOffice();
    showAllianceButton();

    onTap(m_renzhengSp, &RoleInfoView::onBadgeTap);
    onTap(m_flgNode, [this] { openFullView(CheckKingdomView::create(homeOfShown())); });
    observe(News::portraitChanged, &RoleInfoView::showHead);
    observe(News::lordRenamed, &RoleInfoView::showName);
    observe(News::kingdomsCame, &RoleInfoView::showFigures);
    // Comes before the list is made and filled: it enlarges the list's node, and clears
    // m_hasFigures so that the first filling leaves the rows out.
    if (isOwn()) initOwn();
    m_list = ListView::create(m_infoList);
    fillBy(&RoleInfoView::showPlayer);
    return true;
}

/// Prepares the player's own profile: the list takes the room of the buttons, and waits for the newest figures.
void RoleInfoView::initOwn() {
    constexpr float buttonsHeight = 90;
    for (Node* part : {m_bgSpr.get(), m_infoList.get()}) {
        // Going down by 90 and growing by 90 takes the room of m_otherNode, which is hidden on the
        // player's own card.
        part->setPositionY(part->getPositionY() - buttonsHeight);
        part->setContentSize({part->getContentSize().width, part->getContentSize().height + buttonsHeight});
    }
    m_hasFigures = false;
    for (Node* part : std::initializer_list<Node*>{m_nameTxt, m_nameSpr}) onTap(part, openRename);
    for (Node* part : std::initializer_list<Node*>{m_head, m_changPicSpr}) onTap(part, openPortraits);
    askForPowers();
}

void RoleInfoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_head, m_changPicSpr, m_flgNode, m_playId, m_serverTxt, m_nameTxt, m_nameSpr, m_renzhengSp,
                           m_levelTxt, m_powerTxt, m_killTxt, m_name, m_achieveTTF, m_medalTTF, m_tipNode, m_desName, m_desLabel,
                           m_infoList, m_otherNode, m_btnAlliance, m_superManTipNode));
    layout.member("bgSpr", m_bgSpr);
    layout.handler("onAllianceClick", this, &RoleInfoView::onAllianceClick);
    layout.handler("onMessageClick", this, &RoleInfoView::onMessageClick);
}

void RoleInfoView::showPlayer() {
    // The player's own honours may have changed since the last filling; another's stay as they
    // were handed to init().
    if (isOwn()) m_honours = ownHonours();
    showName();
    showHead();
    showFigures();
    showHonours();
    // On the player's own card the rows are left out until the server has answered;
    // updatePlayerInfo() then adds them.
    if (m_hasFigures) initPlayerStats();
}

PlayerInfo& RoleInfoView::shown() const { return isOwn() ? viewer() : *m_other; }
// The player's own home comes from nativeKingdom(), another's from the server id in his data.
int RoleInfoView::homeOfShown() const { return isOwn() ? nativeKingdom() : m_other->selfServerId; }

void RoleInfoView::askForPowers() {
    auto* command = new GetPowerInfoCommand;
    // The wait is shown over the list alone, so the rest of the card can be read meanwhile.
    command->waitOver(m_infoList);
    sendAndHear(command, this, &RoleInfoView::updatePlayerInfo);
}

void RoleInfoView::updatePlayerInfo() {
    // The answer can change the power and kills in the head of the card too, so these are written
    // again along with the rows.
    showFigures();
    m_hasFigures = true;
    initPlayerStats();
}

/// Shows the name, which the pen and the badge follow.
void RoleInfoView::showName() {
    constexpr float step = 44, widestName = 320;
    m_nameTxt->setString(nameWithAlliance(shown().isInAlliance() ? shown().allianceInfo.abbr : "", shown().name));
    // Long names shrink to 320 and short ones keep their size: a width of 400 gives a scale of
    // 0.8, one of 200 stays at 1. The lower bound of 1 avoids a division by zero for an empty
    // text.
    m_nameTxt->setScale(std::min(1.f, widestName / std::max(m_nameTxt->getContentSize().width, 1.f)));
    // The bounding box takes the scale into account, so it is read after the scale is set.
    float behindName = m_nameTxt->getBoundingBox().maxX() + 28;
    m_nameSpr->setPositionX(behindName);
    // Only the player's own card has the pen, so another's badge moves into its place: with the
    // name ending at 300, the pen stands at 328, and the badge at 372 on the own card but at 328
    // on another's.
    m_renzhengSp->setPositionX(behindName + (isOwn() ? step : 0));
}

void RoleInfoView::showHead() { showPortrait(m_head, shown().uid, shown().pic, shown().picVer, 116); }

void RoleInfoView::showFigures() {
    auto& player = shown();
    auto line = [](const char* key, const std::string& value) { return textFor(key) + ": " + value; };
    m_playId->setString(player.uid);
    m_serverTxt->setString(CCCommonUtils::isServerCrossOpen() ? kingdomText(homeOfShown()) : "");
    m_levelTxt->setString(line(Text::levelBeforeNumber, CC_ITOA(player.level)));
    // The player's own power is added up from his data, while for another only the sum that came
    // with him is known.
    m_powerTxt->setString(line(Text::overallPower, CC_CMDITOA(int64_t(isOwn() ? player.getTotalPower() : player.power))));
    m_killTxt->setString(line(Text::lordKills, CC_CMDITOA(player.armyKill)));
    m_name->setString(line(Text::playerAlliance,
                           player.allianceInfo.name.empty() ? textFor(Text::lordWithoutAlliance) : player.allianceInfo.name));
}

void RoleInfoView::showHonours() {
    // Honours that are not known leave their lines empty, rather than showing a lone label or per
    // cent sign.
    m_achieveTTF->setString(
        m_honours.achievedPercent.empty() ? "" : textFor(Text::lordAchievements) + " " + m_honours.achievedPercent + "%");
    m_medalTTF->setString(m_honours.medalCount.empty() ? "" : textFor(Text::lordMedals) + " " + m_honours.medalCount);
}

void RoleInfoView::initPlayerStats() {
    auto* medal = MedalBadge::create(m_honours.medalId, m_honours.medals);
    // A lord may have no badge to show; the rows are then made without one.
    if (medal) onTap(medal, &RoleInfoView::onMedalTap);
    m_list->show(playerStatRows(shown(), this, medal));
}

void RoleInfoView::showTipNode(const std::string& title, const std::string& body, Touch* touch) {
    constexpr float aboveFinger = 130;
    m_desName->setString(title);
    m_desLabel->setString(body);
    // The box stands above the finger, so that the hand does not cover it. Only its height follows
    // the touch.
    m_tipNode->setPositionY(touch->getLocation().y + aboveFinger);
    m_tipNode->setVisible(true);
}

void RoleInfoView::showOffice() {
    m_flgNode->setVisible(!shown().officer.empty());
    // The office is looked up only if there is one; for the others the flag is hidden and its icon
    // left alone.
    if (!shown().officer.empty()) showIcon(m_flgNode, rowFor(shown().officer)->text("icon") + ".png", 56);
}

// For a member the button leads to his alliance and can be tapped in any case. For a lord without
// one it invites, and is disabled if canBeInvited() says no.
void RoleInfoView::showAllianceButton() {
    bool isMember = shown().isInAlliance();
    CCCommonUtils::setButtonTitle(m_btnAlliance, textFor(isMember ? Text::playerAlliance : Text::invitePlayer));
    m_btnAlliance->setEnabled(isMember || canBeInvited(shown()));
}

void RoleInfoView::showDescription(const std::string& description) {
    // Each tap on the badge brings a new box, so the former one goes first or they would pile up.
    m_superManTipNode->removeAllChildren();
    if (auto* tip = QoSupermanTip::create(isOwn(), description)) m_superManTipNode->addChild(tip);
}

void RoleInfoView::onMedalTap() {
    // The player's own medals open within his achievements, another's in a view of their own that
    // is given them through the shared otherMedals.
    if (isOwn()) return openFullView(AchievementNewView::create(AchievementNewView::Medals));
    theGame().callZtApi("action=clickFriendMedal");
    achievements().otherMedals = m_honours.medals;  // another lord may have been looked at since
    openFullView(MedalNewView::create());
}

void RoleInfoView::onBadgeTap() {
    // The words are fetched at each tap, with the lord's kingdom beside his uid, as he may live in
    // another one than the player.
    sendAndWait(new supermanDesGetCommand(shown().uid, shown().selfServerId), m_renzhengSp, this,
                [this](NetResult* result) { showDescription(result->getParams()->text("description")); });
}

void RoleInfoView::onAllianceClick() {
    // Both parts are needed: lords without an alliance could otherwise match by their empty
    // alliance uids. The player's own alliance opens in its full view, another's in the one for
    // outsiders.
    if (viewer().isInAlliance() && shown().allianceInfo.uid == viewer().allianceInfo.uid)
        return openFullView(AllianceInfoView::create(&viewer().allianceInfo));
    // The button is enabled only for members and for those who can be invited, so a lord who
    // cannot be invited has an alliance to look at here.
    if (!canBeInvited(shown())) return openFullView(CheckAllianceInfoView::create(m_otherAlliance));
    Waiting waiting;
    ChatLineActions::inviteJoinAlliance(shown().uid, shown().name);
}

void RoleInfoView::onMessageClick() { MailOpening::openMailDialogViewFirst(shown().name, shown().uid); }
