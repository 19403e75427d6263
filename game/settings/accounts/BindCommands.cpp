/*
 * Asks the server to bind, change or unbind an account, and brings the device's memory and the
 * player's records in line with the answer. refusalIn sorts an answer to a binding: a refusal
 * becomes a text on the screen, a success goes on to handleBound or handleOther. A change of
 * character passes two questions before it is stored and the player logged out, and a no to either
 * leaves the account again. Unbinding runs letGo twice, before sending and after success.
 */
#include "game/settings/accounts/BindCommands.h"

#include "game/app/GameController.h"
#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/login/LogoutCommand.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/settings/accounts/LeavingPlayer.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/settings/News.h"
#include "game/texts/lord/Community.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

/// The platform's record of the player, or null.
UserPlatformInfo* platformRecord(std::string_view platform) {
    // An empty name matches no record, even one whose bindPf is empty, so an account that carries
    // no platform gets null.
    for (auto& [type, record] : player().bindInfo)
        if (!platform.empty() && record.bindPf == platform) return &record;
    return nullptr;
}

std::string_view platformOf(const PlatformAccount& account) {
    // An account of a platform from bindInfo has none of these three ids and gives "", so leaving
    // it posts no news.
    if (!account.facebookId.empty()) return PlatformName::facebook;
    if (!account.googlePlayId.empty()) return PlatformName::google;
    return account.mail.empty() ? "" : PlatformName::mail;
}

}  // namespace

UserBindCommand::UserBindCommand(const PlatformAccount& account, BindAction action)
    : CommandBase("user.bind"), m_account(account), m_action(action) {
    putParam("googlePlay", account.googlePlayId);
    putParam("facebook", account.facebookId);
    putParam("deviceId", account.deviceId);
    putParam("mail", account.mail);
    putParam("pass", account.password);
    putParam("optType", int(action));
    putParam("googleAccountName", account.googlePlayName);
    putParam("facebookAccountName", account.facebookName);
    putParam("bindId", account.id);
    putParam("bindPf", account.platform);
}

std::string UserBindCommand::refusalIn(const Dictionary* params) const {
    // The order decides what is reported: an error outranks a found character, which outranks the
    // status. A gameUid of "77" refuses a Bind, as that account has another lord, but passes for a
    // Switch, which then offers that lord in handleOther. Without a gameUid, status 0 is success
    // and status 2 is returned as "2".
    for (auto* key : {"errorCode", "alreadyBind"})
        if (auto reason = params->text(key); !reason.empty()) return reason;
    if (!params->text("gameUid").empty()) return m_action == BindAction::Bind ? Text::accountHasAnotherLord : "";
    return params->integer("status") == 0 ? "" : params->text("status");
}

void UserBindCommand::handleRefusal(Dictionary* params) {
    constexpr int unconfirmed = 1, wrongPassword = 2;
    // Follows the order of refusalIn closely enough that the mail account below is forgotten just
    // for a refusal by status, including a status that has no text here.
    if (!params->text("alreadyBind").empty())
        return CCCommonUtils::flyText(textFor(Text::accountAlreadyBound, textFor(Text::networkFacebook)));
    if (!params->text("errorCode").empty())
        return CCCommonUtils::flyText(m_action == BindAction::Bind ? textFor(Text::accountBindingFailed)
                                                                   : textFor(Text::networkLoginFailed, platformName()));
    if (!params->text("gameUid").empty()) return CCCommonUtils::flyText(textFor(Text::accountHasAnotherLord));
    forgetMailAccount();
    if (params->integer("status") == unconfirmed) CCCommonUtils::flyText(textFor(Text::accountMailUnconfirmed));
    if (params->integer("status") == wrongPassword) CCCommonUtils::flyText(textFor(Text::accountPasswordWrong));
}

void UserBindCommand::handleFailure() {
    theGame().removeWaitInterface();
    changeAccountCancelCallback();
}

void UserBindCommand::handleSuccess(Dictionary* params) {
    theGame().removeWaitInterface();
    // A Bind answer with a gameUid has been refused by refusalIn, so this branch serves a Switch.
    if (!params->text("gameUid").empty()) return handleOther(params);
    if (m_action == BindAction::Bind) return handleBound();
    YesNoDialog::show(textFor(Text::accountHasNoLord), nullptr);
    changeAccountCancelCallback();
}

/// Offers the character that the account has already.
void UserBindCommand::handleOther(const Dictionary* params) {
    // Returns without the cancel step: the account leads to the present character, so the player
    // may stay logged in to its network.
    if (params->text("gameUid") == player().uid) return CCCommonUtils::flyText(textFor(Text::accountIsThisLords));
    m_other = {.ip = params->text("ip"),
               .zone = params->text("zone"),
               .port = params->integer("port"),
               .uuid = params->text("uuid"),
               .gameUid = params->text("gameUid")};
    constexpr auto indent = "          ";
    auto question = fmt::format("{}\n{}{}  {}\n{}{}  {}\n{}", textFor(Text::accountHasThisLord), indent,
                                textFor(Text::boundLordName), params->text("gameUserName"), indent, textFor(Text::boundLordLevel),
                                params->text("gameUserLevel"), textFor(Text::askToPlayLord));
    askWhetherToChange(question, Callback::create(this, &UserBindCommand::changeAccountOKCallback));
}

/// Asks whether to change. Whoever closes the question has said no, too: else he would stay logged in to the other account's
/// network.
void UserBindCommand::askWhetherToChange(const std::string& question, Callback* onYes) {
    auto* onNo = Callback::create(this, &UserBindCommand::changeAccountCancelCallback);
    auto* dialog = YesNoDialog::show(question, onYes, 0, onNo);
    if (!dialog) return;
    dialog->showCancelButton();
    dialog->setCloseCallback(onNo);
}

void UserBindCommand::handleBound() {
    rememberPlatform();
    if (auto* record = platformRecord(m_account.platform)) {
        record->bindId = m_account.id;
        record->setBindName(m_account.name);
    }
    player().bindFlag = true;
    CCCommonUtils::flyWarning(textFor(Text::accountWasBound));
    // Comes last, since listeners redraw their buttons from the records changed above.
    post(News::accountBound);
}

/// Keeps the account under which the player is known.
void UserBindCommand::rememberPlatform() const {
    // With both ids given, neither is kept; with one, the other network's stored account stays as
    // it is.
    auto &facebook = m_account.facebookId, &google = m_account.googlePlayId;
    if (!facebook.empty() && google.empty()) OutsideAccount::facebook.keep(facebook, m_account.facebookName);
    if (!google.empty() && facebook.empty()) OutsideAccount::google.keep(google, m_account.googlePlayName);
}

std::string UserBindCommand::platformName() const {
    return !m_account.facebookId.empty()     ? textFor(Text::networkFacebook)
           : !m_account.googlePlayId.empty() ? textFor(Text::networkGoogle)
                                             : "";
}

void UserBindCommand::changeAccountOKCallback() {
    askWhetherToChange(textFor(Text::askToAbandonLord), Callback::create(this, &UserBindCommand::changeAccountSecondOKCallback));
}

void UserBindCommand::changeAccountSecondOKCallback() {
    // Both are written even if one is empty: after a change through Google with id "g1",
    // Facebook's entry is cleared, so no old account is left there that leads to the abandoned
    // lord.
    OutsideAccount::facebook.keep(m_account.facebookId, m_account.facebookName);
    OutsideAccount::google.keep(m_account.googlePlayId, m_account.googlePlayName);
    m_other.serverId = deviceStore().text("server_id");
    m_other.isChosen = true;
    m_other.store();
    endNotices();
    m_other.use();
    LogoutCommand::logOutHere();
}

/// Leaves the account again, and has its platform log the player out.
void UserBindCommand::changeAccountCancelCallback() {
    auto platform = platformOf(m_account);
    if (platform == PlatformName::mail) forgetMailAccount();
    if (!platform.empty()) post(News::accountLeft, TextValue::create(platform));
}

UserBindCancelCommand::UserBindCancelCommand(BindType type) : BannerCommand("bind.cancel"), m_type(type) {
    putParam("type", std::to_string(int(type)));
}

void UserBindCancelCommand::send() {
    letGo();
    BannerCommand::send();
}

// The device forgot the account before the server said no, so the two may now disagree.
void UserBindCancelCommand::handleRefusal(Dictionary*) { transport().doubtState(); }
void UserBindCancelCommand::handleFailure() { theGame().removeWaitInterface(); }

void UserBindCancelCommand::handleSuccess(Dictionary*) {
    theGame().removeWaitInterface();
    CCCommonUtils::flyWarning(textFor(Text::accountWasUnbound));
    auto platform = letGo();  // older data may have brought it back
    // Read after letGo, or the account just unbound would still count.
    player().bindFlag = hasWayBack();
    if (!platform.empty()) post(News::accountLeft, TextValue::create(platform));
}

/// Forgets the account, and returns its platform's short name.
std::string_view UserBindCancelCommand::letGo() {
    switch (m_type) {
        case BindType::Device: remember("device_uid", ""); return PlatformName::device;
        case BindType::Facebook: OutsideAccount::facebook.forget(); return PlatformName::facebook;
        case BindType::GooglePlay:
        case BindType::GooglePlayToo: OutsideAccount::google.forget(); return PlatformName::google;
        case BindType::Mail: forgetMailAccount(); return PlatformName::mail;
        case BindType::Weibo:
        case BindType::VK: break;
    }
    // Weibo and VK are kept in the player's records instead; VK, for one, is looked up under 9.
    // Clearing id and name but not bindPf lets listeners still find the record by its platform.
    auto& records = player().bindInfo;
    auto* record = findIn(records, int(m_type));
    if (!record) return "";
    record->bindId = "";
    record->setBindName("");
    return record->bindPf;
}
