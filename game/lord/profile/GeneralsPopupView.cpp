/*
 * Shows the profile of a lord, either the player's own or one built from a server reply, and
 * `m_other` decides between the two throughout. `init` reads the reply first, then builds the
 * equipment and the parts for that case; `shown` gives the later methods the right lord. His own
 * profile is filled from the local state, while another's is asked for again on fresh state.
 * Levels, experience and stamina are polled each second. Leaving goes through `fadeOutAndThen`,
 * which runs the next step after the animation.
 */
#include "game/lord/profile/GeneralsPopupView.h"

#include "engine/system/HttpClient.h"
#include "game/alliance/AllianceRights.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/joining/CheckAllianceInfoView.h"
#include "game/alliance/News.h"
#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/Percent.h"
#include "game/common/PlayerPictures.h"
#include "game/kingdom/ranks/AllRankListPopUpView.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/identity/ChangeNickNameView.h"
#include "game/lord/identity/ChangePicView.h"
#include "game/lord/identity/IdentityItems.h"
#include "game/lord/LordCommands.h"
#include "game/lord/News.h"
#include "game/lord/profile/ClickTipView.h"
#include "game/lord/profile/MedalBadge.h"
#include "game/lord/skills/GeneralSkillListPopUpView.h"
#include "game/lord/skills/LevelupGift.h"
#include "game/mail/MailOpening.h"
#include "game/models/State.h"
#include "game/net/SendAndOpen.h"
#include "game/net/SendAndThen.h"
#include "game/quests/AchievementController.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/quests/honours/AchievementNewView.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/settings/community/QQGroupJoinView.h"
#include "game/settings/SettingPopUpView.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

void showShare(ProgressBar* bar, Label* text, int64_t count, int64_t most) {
    bar->setPercent(percentOf(double(count), double(most)));
    text->setString(shareText(count, most));
}

void openSettings() {
    playSoundEffect("currency");
    openFullView(SettingPopUpView::create());
    tellGuide("General_set");
}

void openRanks() {
    playSoundEffect("currency");
    // The check itself tells the player when the rankings are closed, so there is nothing more to
    // say here.
    if (!AllRankListPopUpView::tellIfKingdomRanksAreClosed())
        openFullView(AllRankListPopUpView::create(AllRankListPopUpView::Kingdom));
}

void openAchievements() {
    // Unless the flag is 1 the tap does nothing, not even a sound.
    if (achievements().getOpenFlag() != 1) return;
    playSoundEffect("currency");
    achievements().firstOpenPopup();
    openFullView(AchievementNewView::create(AchievementNewView::Achievements));
}

void openGifts() {
    playSoundEffect("currency");
    openFullView(LevelupGift::create());
}

}  // namespace

void GeneralsPopupView::createInfoByUid(const std::string& uid) {
    if (uid.empty()) return;
    // The player's own data is already here, so no request is sent and the view is built without a
    // reply. For anyone else the view comes into being when the reply arrives.
    if (uid == player().uid) return openFullView(create());
    sendAndOpen(new GetUserInfoCommand(uid), [](Dictionary* reply) { openFullView(makeInitialised<GeneralsPopupView>(reply)); });
}

bool GeneralsPopupView::init(const Dictionary* other) {
    if (!setLayout("GeneralDetailCCB02")) return false;
    // Has to come before the slots are made: they take `m_other` once, in their constructor, and
    // would treat null as the player himself.
    if (other) readOther(other);
    m_slots = make<EquipmentSlots>(m_other);
    m_slotsNode->addChild(m_slots);
    m_staminaTip = ClickTipView::create();
    m_staminaTip->setVisible(false);
    m_tipPlace->addChild(m_staminaTip);

    // These belong to the player's own profile, `m_otherNode` to another's; exactly one of the two
    // sets shows.
    for (auto& own : std::initializer_list<Node*>{m_selfInfoNode, m_nameSprite, m_nameTouch}) own->setVisible(!other);
    m_otherNode->setVisible(other);
    m_joinNode->setVisible(!other && QQGroupJoinView::isOffered());
    if (other) initOther();
    else initOwn();

    // Fresh state says nothing about another lord, so his profile sends a new request, and its
    // first filling is left to `onEnter`.
    if (other) follow(News::freshState, &GeneralsPopupView::askForOther);
    else fillBy(&GeneralsPopupView::showLord);
    observe(News::portraitChanged, &GeneralsPopupView::refreshView);
    observe(News::lordRenamed, &GeneralsPopupView::updatePlayerName);
    // Experience, stamina and skill points have no news observed here, so this poll is what keeps
    // them up to date.
    everySecond(&GeneralsPopupView::showProgress);
    return true;
}

void GeneralsPopupView::bindLayout(LayoutBinder& layout) {
    layout.member("lingzhu_role", m_lingzhuRole);
    layout.members(BY_NAME(m_slotsNode, m_bustPic, m_nameSprite, m_nameTxt, m_nameTouch, m_joinNode, m_expBar, m_expTxt,
                           m_selfInfoNode, m_touchNode, m_staminePro, m_stamineText, m_clickNode7, m_skillNumNode, m_pointText,
                           m_clickNodeSkill, m_clickNode6, m_bagTipNode, m_bagTipNum, m_clickNode5, m_clickNode2, m_clickNode3,
                           m_tipPlace, m_otherNode, m_medalNode, m_noMedalLable, m_btnAlliance, m_allianceBtn));
    layout.member("name_texiao", m_nameTexiao);
    layout.member("lingzhu_lv", m_lingzhuLv);
    layout.member("lv_jiangli_hongdian", m_lvJiangliHongdian);
    layout.handler("onjoinClick", this, &GeneralsPopupView::onjoinClick);
    layout.handler("onDetailsClick", this, &GeneralsPopupView::onDetailsClick);
    layout.handler("onAddExpClick", this, &GeneralsPopupView::onAddExpClick);
    layout.handler("onMessageClick", this, &GeneralsPopupView::onMessageClick);
    layout.handler("onAllianceClick", this, &GeneralsPopupView::onAllianceClick);
    layout.handler("onInviteClick", this, &GeneralsPopupView::onInviteClick);
}

void GeneralsPopupView::readOther(const Dictionary* reply) {
    // A new object on each reply, so no value of the earlier reply lingers in it.
    m_other = make<PlayerInfo>();
    m_other->updateInfo(reply);
    // The alliance lies one dictionary deeper, under the same key. Without it the id isn't set and
    // the lord counts as having no alliance.
    if (auto* alliance = reply->dictionary("alliance")->as<Dictionary>("alliance")) {
        m_other->setAllianceId(alliance->text("uid"));
        m_other->allianceInfo.updateAllianceInfo(alliance);
    }
    m_otherAlliance = make<AllianceInfo>(m_other->allianceInfo);
    // Fills `otherMedals`, which is copied into `m_honours` just below, so the order matters.
    achievements().getOtherMedalInfo(reply->array("medalList"));
    // The server sends a fraction: 0.254 becomes 25.4 and is shown as "25".
    m_honours = {.achievedPercent = fmt::format("{:.0f}", reply->number("achieveNum") * 100),
                 .medalCount = CC_ITOA(reply->array("medalList")->size()),
                 .medalId = reply->text("medal"),
                 .medals = achievements().otherMedals};
}

/// Fetches the other lord anew: he may have joined an alliance meanwhile, or left his.
void GeneralsPopupView::askForOther() {
    sendAndThen(new GetUserInfoCommand(m_other->uid), this, [this](NetResult* result) {
        // Replaces `m_other`, so name, picture and alliance buttons are drawn again from the new
        // object.
        readOther(result->getParams());
        showLord();
        showWaysToOther();
    });
}

void GeneralsPopupView::initOwn() {
    if (auto* sparks = ParticleController::createParticle("lingzhu_042")) m_nameTexiao->addChild(sparks);
    onTap(m_clickNode7, &GeneralsPopupView::onSkillClick);
    setTapHandler(m_nameTouch, this, openRename);
    setTapHandler(m_clickNode2, this, openPortraits);
    setTapHandler(m_clickNode3, this, openSettings);
    setTapHandler(m_clickNode5, this, openRanks);
    setTapHandler(m_clickNode6, this, openAchievements);
    setTapHandler(m_clickNodeSkill, this, openGifts);
    GuideController::share()->guideArm();
}

void GeneralsPopupView::initOther() {
    // Null if the lord wears no medal; then the label that says so takes its place.
    auto* medal = MedalBadge::create(m_honours.medalId, m_honours.medals);
    if (medal) m_medalNode->addChild(medal);
    m_noMedalLable->setVisible(!medal);
    showWaysToOther();

    theGame().callZtApi("action=openFriendRoleInfoView");
    // The id becomes part of a query text, so characters with a meaning there have to be escaped.
    if (medal) theGame().callZtApi("action=displayMedal." + escapeForUrl(m_honours.medalId));
}

void GeneralsPopupView::showWaysToOther() {
    // Exactly one of the two buttons shows: a look at his alliance, or an invitation if he has
    // none.
    m_btnAlliance->setVisible(m_other->isInAlliance());
    m_allianceBtn->setVisible(!m_other->isInAlliance());
}

void GeneralsPopupView::fadeOut() {
    // The class is named on purpose. `goBack` is overridden to call `fadeOut`, so a plain call
    // would come back here instead of leaving.
    fadeOutAndThen([this] { PopupBaseView::goBack(); });
}

Node* GeneralsPopupView::getGuideNode(std::string_view name) const {
    // The names are those passed to `tellGuide`; a new step of the guide needs its name in both
    // places. An unknown name gives null.
    if (name == "General_set") return m_clickNode3;
    if (name == "General_talentpoints") return m_clickNode7;
    return name == "General_arm" ? m_slots->slotOf(0) : nullptr;
}

void GeneralsPopupView::onEnter() {
    // Drops what a former fade-out left to be done, so that it can't run at the end of the
    // fade-in. `fadeOutAndThen` also calls this method by hand to bring the view back.
    getAnimationManager()->setCompletion(nullptr);
    getAnimationManager()->play("FadeIn");
    // The player's own profile is filled through `fillBy` in `init` and needs nothing here.
    if (m_other) showLord();
}

void GeneralsPopupView::showLord() {
    updatePlayerName();
    refreshView();
    onSetBagTipNode();
}

bool GeneralsPopupView::onTouchBegan(Touch* touch) {
    m_staminaTip->setVisible(isSeenAt(m_touchNode, touch->getLocation()));
    // Claims the touch wherever it lands, so that its end or cancelling is reported and hides the
    // balloon again.
    return true;
}

// The reference is good until `readOther` replaces `m_other`, so ask anew rather than keep it
// across a reply.
PlayerInfo& GeneralsPopupView::shown() const { return m_other ? *m_other : player(); }

void GeneralsPopupView::updatePlayerName() {
    showFitted(m_nameTxt, shown().name);
    m_nameTexiao->setVisible(!m_other && canChooseName());
}

void GeneralsPopupView::refreshView() {
    constexpr float bustSize = 94;
    auto picture = CCCommonUtils::picOrStandard(shown().pic);
    showIcon(m_lingzhuRole, picture + "_role.png", m_lingzhuRole->getContentSize().height);
    // A photo of the lord's own is found by his uid and the picture's version; otherwise the bust
    // belonging to the chosen portrait is used.
    if (shown().isUseCustomPic()) showPortrait(m_bustPic, shown().uid, picture, shown().picVer, bustSize);
    else showIcon(m_bustPic, picture + "_bust.png", bustSize);
    // A fade-out begun by `fadeOutAndThen` may still be running and would work against the fade-in
    // below.
    m_bustPic->stopAllActions();
    m_bustPic->setOpacity(0);
    m_bustPic->runAction(actions::fadeIn(0.5f));
}

void GeneralsPopupView::showProgress() {
    m_lingzhuLv->setString(levelText(shown().level));
    showShare(m_expBar, m_expTxt, shown().exp, shown().maxExp);
    // What follows comes from the player's own state and would be wrong beside another lord's
    // name.
    if (m_other) return;
    showShare(m_staminePro, m_stamineText, world().stamina, state().worldConfig.monsterCount);
    // The dot shows while the level recorded in `levelUp` lags behind: with 4 recorded at level 6
    // it is visible, with 6 it isn't.
    m_lvJiangliHongdian->setVisible(state().lordInfo.levelUp < shown().level);
    auto* lord = GeneralManager::getLord();
    // Without a lord the count is 0, which also hides the badge.
    int points = lord ? generals().getTotalFreeSkillPoint(*lord) : 0;
    m_pointText->setString(CC_CMDITOA(points));
    m_skillNumNode->setVisible(points > 0);
}

void GeneralsPopupView::onSetBagTipNode() {
    using namespace actions;
    // Another lord's profile counts as 0, which hides the badge and ends before the animation.
    int claimable = m_other ? 0 : achievements().getRewardAchieve();
    m_bagTipNum->setString(CC_ITOA(claimable));
    m_bagTipNode->setVisible(claimable > 0);
    m_bagTipNode->stopAllActions();
    // The bounce may have been stopped halfway, so the badge is put back before it starts again or
    // is hidden.
    m_bagTipNode->setPosition({});
    if (claimable == 0) return;
    // One bounce takes four moves of 0.2 seconds. Three of them last 2.4 seconds, and with the
    // pause of 5 a round takes 7.4.
    auto* bounce = sequence({exponentialIn(moveTo(0.2f, {0, 10})), exponentialOut(moveTo(0.2f, {})),
                             easeIn(moveTo(0.2f, {0, -10}), 2), moveTo(0.2f, {})});
    m_bagTipNode->runAction(repeatForever(sequence({repeat(bounce, 3), delay(5)})));
}

/// Fades out, and then does what is next. A popup that has opened meanwhile calls the leaving off.
void GeneralsPopupView::fadeOutAndThen(std::function<void()> next) {
    auto* animation = getAnimationManager();
    // A second tap during the fade is ignored, so the first step chosen is the one carried out.
    if (animation->isPlaying() && animation->current() == "FadeOut") return;
    animation->setCompletion([=, this] {
        // Guards against the end of another animation, such as a fade-in that has taken over.
        if (animation->current() != "FadeOut") return;
        // The next step may close this view and drop the last reference to it, so one is held
        // until the step is done.
        CCSafeObject<Node> kept = this;
        if (popups().getCurrentPopupView() == this) return next();
        // Another popup now lies on top: the next step is dropped and this view fades in again.
        onEnter();
        // The bust was faded out by its own action, which `FadeIn` doesn't undo, and `onEnter`
        // redraws it just for another lord.
        refreshView();
    });
    animation->play("FadeOut");
    m_bustPic->stopAllActions();
    m_bustPic->runAction(actions::fadeOut(0.2f));
}

void GeneralsPopupView::onSkillClick() {
    auto* lord = GeneralManager::getLord();
    // The check comes first because it tells the player why the skills are closed, even if there
    // is no lord.
    if (!GeneralSkillListPopUpView::tellIfNotOpenYet() && lord)
        fadeOutAndThen([uuid = lord->uuid] { openFullView(GeneralSkillListPopUpView::create(uuid, abilityTrees[0])); });
    tellGuide("General_talentpoints");
}

void GeneralsPopupView::onAddExpClick() { openPopup(PromoteInfoView::create(PromoteInfoView::Lord)); }

void GeneralsPopupView::onjoinClick() { openPopup(QQGroupJoinView::create()); }

void GeneralsPopupView::onDetailsClick() {
    playSoundEffect("currency");
    // In the player's own profile the honours are empty and the alliance is null, since
    // `readOther` is what fills them.
    openFullView(RoleInfoView::create(&shown(), m_honours, m_otherAlliance));
}

void GeneralsPopupView::onMessageClick() { MailOpening::openMailDialogViewFirst(m_other->name, m_other->uid); }

void GeneralsPopupView::onAllianceClick() { openFullView(CheckAllianceInfoView::create(m_otherAlliance)); }

void GeneralsPopupView::onInviteClick() {
    // Whoever may not invite learns it here, before being asked to confirm.
    if (!mayInvite()) return CCCommonUtils::tellInDialog(textFor(Text::invitingNeedsHigherRank));
    YesNoDialog::showVariableTitle(textFor(Text::askToInviteLord, m_other->name),
                                   Callback::create(this, &GeneralsPopupView::inviteCallBack), textFor(Text::confirm));
}

void GeneralsPopupView::inviteCallBack() {
    auto* command = new InvitesAllianceCommand(m_other->uid);
    command->waitOver();
    // The answer may come after this view is gone, so the step holds a copy of the uid and doesn't
    // touch `this`.
    sendAndThen(command, [uid = m_other->uid](auto*) {
        CCCommonUtils::flyWarning(textFor(Text::invitationSent));
        post(News::invitedCardLeaves, boxed(uid));
        post(News::lordInvited, boxed(uid));
    });
}
