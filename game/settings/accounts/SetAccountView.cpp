/*
 * Shows which character is playing and whether outside accounts are tied to him, and leads to
 * binding, switching and beginning anew. init() sets the texts that stay, showPlayer() fills in
 * the rest, and onUpdateState() redoes just the account lines when an account is bound or let go.
 * A new character is asked for in steps: onNewAccountClick() may warn about the device's count,
 * onStartNewAccount() picks the stage, warn() opens the dialog, and its answer reaches
 * onSendNewAccount(). The server's own warning comes back as news and joins that path at warn().
 */
#include "game/settings/accounts/SetAccountView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/SocialPlatforms.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/scripts/LuaController.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/settings/accounts/SetAccountNextView.h"
#include "game/settings/News.h"
#include "game/texts/Login.h"
#include "game/texts/lord/Community.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/dialogs/CrossFightNotice.h"
#include "game/ui/dialogs/WarningView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

// The guide's name for the bind button. getGuideNode() answers to it and onBindClick() reports it,
// so both must use the same text.
constexpr auto bindStep = "SetAccount_bangding";

/// How many characters this device may still begin.
int accountsLeft() { return state().accountK1 - state().deviceBindTimes; }

// An empty account stands for "not bound"; "Ann" becomes "Ann", a space and the bound mark.
std::string bindingText(const std::string& account) {
    return account.empty() ? textFor(Text::networkNotBound) : account + " " + textFor(Text::accountBoundMark);
}

/// Where Weibo is offered, it takes Google's place.
std::string secondAccount() {
    if (!state().isWeiboEnabled()) return OutsideAccount::google.shownName();
    auto& weibo = player().bindInfo[SocialPlatform::Weibo];
    bool hasName = !weibo.bindId.empty() && !weibo.getBindName().empty();  // without an account the name is another lord's
    // Without a usable name the id itself is shown. If the id is empty too, the empty result makes
    // bindingText() say that nothing is bound.
    return hasName ? weibo.getBindName() : weibo.bindId;
}

}  // namespace

bool SetAccountView::init() {
    if (!setLayout("SetAccount")) return false;
    setTitleName(textFor(Text::playerAccount));
    m_txtFuwuqiName->setString(textFor(Text::whereYouPlay) + ": " + player().serverName);
    m_fbActLabel->setString(textFor(Text::networkFacebook) + ":");
    m_gpActLabel->setString(state().analyticID == "cn1" ? textFor(Text::networkWeibo) : textFor(Text::networkGoogle) + ":");

    fillBy(&SetAccountView::showPlayer);
    // Both news items redo the account lines only; name, portrait and castle level stay as
    // showPlayer() left them.
    observe(News::accountBound, &SetAccountView::onUpdateState);
    observe(News::accountLeft, &SetAccountView::onUpdateState);
    observe(News::newLordWarned, &SetAccountView::onRetWarOKNewAccount);
    return true;
}

void SetAccountView::showPlayer() {
    showPortrait(m_iconNode, player().uid, player().pic, player().picVer, 130);
    m_nameLabel->setString(player().name);
    m_castleLabel->setString(textFor(Text::accountCastleLevel) + CC_ITOA(city().getMainCityLv()));
    // Only the wording changes when no characters are left: the button still works, and
    // onNewAccountClick() then warns with another text.
    m_newActLabel->setString(textFor(accountsLeft() > 0 ? Text::beginWithAnotherLord : Text::deviceHasAllLords));
    onUpdateState();
}

void SetAccountView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_iconNode, m_nameLabel, m_castleLabel, m_fbActLabel, m_fbActMsgLabel, m_gpActLabel, m_gpActMsgLabel,
                           m_noAct1Label, m_noAct2Label, m_rdMsgLabel, m_bindBtn, m_newActLabel));
    // Bound apart from the others because its name in the layout differs from the member's, which
    // BY_NAME could not express.
    layout.member("txt_fuwuqi_name", m_txtFuwuqiName);
    layout.handler("onBindClick", this, &SetAccountView::onBindClick);
    layout.handler("onChangeClick", this, &SetAccountView::onChangeClick);
    layout.handler("onNewAccountClick", this, &SetAccountView::onNewAccountClick);
}

Node* SetAccountView::getGuideNode(std::string_view name) const { return name == bindStep ? m_bindBtn.get() : nullptr; }

void SetAccountView::onExit() { state().isLeavingForExternal = false; }

void SetAccountView::onUpdateState() {
    m_fbActMsgLabel->setString(bindingText(OutsideAccount::facebook.shownName()));
    m_gpActMsgLabel->setString(bindingText(secondAccount()));

    bool isBound = hasWayBack();
    m_noAct1Label->setString(textFor(Text::yourAccountIs) +
                             textFor(isBound ? Text::yourAccountIsBound : Text::yourAccountIsUnbound));
    m_noAct2Label->setString(isBound ? "" : textFor(Text::toKeepAccountSafe) + textFor(Text::bindAccount));
    m_rdMsgLabel->setVisible(!player().bindFlag);
}

void SetAccountView::onBindClick() {
    openPopup(SetAccountNextView::create(BindAction::Bind));
    tellGuide(bindStep);
}

void SetAccountView::onChangeClick() { openPopup(SetAccountNextView::create(BindAction::Switch)); }

void SetAccountView::onNewAccountClick() {
    constexpr int fewLeft = 2;
    auto server = CC_ITOA(player().selfServerId);
    if (tellIfInCrossFight()) return;
    // With a limit of 5 and 2 characters begun, 3 are left and this warning is skipped; with 3
    // begun, 2 are left and it appears. At zero or below the text speaks of a lord without gifts,
    // but the player may still go on.
    if (accountsLeft() > fewLeft) {
        onStartNewAccount();
    } else {
        auto text = accountsLeft() > 0
                        ? textFor(Text::lordsLeftOnDevice, server, CC_ITOA(state().deviceBindTimes), CC_ITOA(accountsLeft()))
                        : textFor(Text::newLordWithoutGifts, server);
        openPopup(WarningView::create(textFor(Text::takeCare), text, [self = Ref(this)] { self->onStartNewAccount(); }));
    }
}

/// Warns before a new beginning. A player whom no account leads back to is warned once more, by the server.
void SetAccountView::onStartNewAccount() {
    // A player with a way back is sent on as Confirmed after this one dialog. Others go as
    // Unconfirmed and get a last warning through onRetWarOKNewAccount(), so with one character
    // left on the device they meet three dialogs in all.
    if (hasWayBack())
        warn(Text::takeCare, textFor(accountsLeft() > 0 ? Text::askToBeginAnew : Text::askToBeginAnyway),
             NewACCCommand::Confirmed);
    else warn(Text::takeCare, textFor(Text::newLordRisksCity), NewACCCommand::Unconfirmed);
}

void SetAccountView::onRetWarOKNewAccount() {
    warn(Text::lastWarning, textFor(Text::newLordRisksCity), NewACCCommand::Confirmed);
}

void SetAccountView::warn(const char* titleKey, const std::string& text, NewACCCommand::Stage stage) {
    // Nothing is sent until the player agrees. The callback holds the view through a Ref and the
    // stage by value, because it runs after this method has returned.
    openPopup(WarningView::create(textFor(titleKey), text, [self = Ref(this), stage] { self->onSendNewAccount(stage); }));
}

// A player without a way back can pass here twice, first as Unconfirmed and then as Confirmed; the
// chat notice is cleared both times.
void SetAccountView::onSendNewAccount(NewACCCommand::Stage stage) {
    sendAndWait(new NewACCCommand(true, stage));
    scripts().clearChatNotice();
}
