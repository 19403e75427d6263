/*
 * Lists the networks through which the player can bind his character or switch to another, and
 * carries out the log-in behind a row. updateButtonState turns the stored accounts and bindInfo
 * into Network entries, and a row decides from its entry and the action whether to log in, unbind
 * or warn. Log-ins are answered later by news: FacebookCallback and onResponsed_3rdPlatform lead
 * to bindAccount, whose outcome may return as accountBound or accountLeft, and then the rows are
 * built anew. The flag behind isAway is raised for a log-in and lowered on failure, on Facebook's
 * answer and on exit.
 */
#include "game/settings/accounts/SetAccountNextView.h"

#include "engine/system/Json.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/CCDevice.h"
#include "game/base/java/JavaCall.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/channel/AppLibHelper.h"
#include "game/channel/FBUtilies.h"
#include "game/channel/News.h"
#include "game/common/SocialPlatforms.h"
#include "game/login/LogoutCommand.h"
#include "game/models/settings/UserPlatformInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/settings/accounts/BindCommands.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/settings/News.h"
#include "game/texts/Login.h"
#include "game/texts/lord/Community.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/WarningView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

constexpr int googlePlay = 0;  // among Java's platforms
constexpr auto bridge = "org/vantor/ext/CppCallJava";

bool& isAway() { return state().isLeavingForExternal; }
auto& otherPlatforms() { return player().bindInfo; }

// What a row needs to draw itself and to act, held as a copy, so a later change in bindInfo
// doesn't reach it until the list is rebuilt.
struct Network {
    std::string icon, title;
    BindType type{};
    bool isBound = false;
    std::function<void()> logIn;
    bool leadsBack = false;  // also to the present character, whether an account is bound to him or not
};

void OpenLoginFB() {
    if (!beginFacebookLogin()) CCCommonUtils::flyWarning(textFor(Text::facebookCannotOpen));
}

void leaveGoogle() {
    if (CCDevice::isConnected_Platform(googlePlay)) CCDevice::logout_Platform(googlePlay);
}

void OpenLoginGP() {
    isAway() = true;
    // Ends a running session first, so that the log-in starts anew rather than on top of the old
    // one.
    leaveGoogle();
    CCDevice::login_Platform(googlePlay);
}

Network networkOf(const OutsideAccount& account, BindAction action, const char* icon, void (*logIn)()) {
    // A switch ignores whether the account is bound; for a bind, a bound account offers to unbind.
    // leadsBack keeps its default of false.
    auto* deed = action == BindAction::Switch ? Text::playerAccount
                 : account.isBound()          ? Text::networkToUnbind
                                              : Text::networkToBind;
    return {icon, textFor(account.networkText) + " " + textFor(deed), account.type, account.isBound(), logIn};
}

Network networkOf(int platform, const UserPlatformInfo& record, BindAction action) {
    struct Looks {
        const char *icon, *change, *unbind, *bind;
    };
    // A platform that isn't Weibo gets VK's looks, so another entry in bindInfo would show as VK.
    auto looks = platform == SocialPlatform::Weibo
                     ? Looks{"weibo.png", Text::weiboAccount, Text::weiboToUnbind, Text::weiboToBind}
                     : Looks{"icon_vk_general.png", Text::vkAccount, Text::vkToUnbind, Text::vkToBind};
    bool isBound = !record.bindId.empty();
    // Copies the name, since the row may call this long after the reference to record has ended.
    auto logIn = [name = record.bindPf] {
        isAway() = true;
        callJava(bridge, "loginSNS", name);
    };
    // The key in bindInfo doubles as the BindType: 7 becomes BindType::Weibo and 9 BindType::VK,
    // and the unbind command looks up the record by the same number.
    return {looks.icon,
            textFor(action == BindAction::Switch ? looks.change
                    : isBound                    ? looks.unbind
                                                 : looks.bind),
            BindType(platform), isBound, logIn};
}

// The store is written before the log-out, so the next log-in finds changePlayer set and no fresh
// Facebook account.
void chooseAtGate() {
    FBUtilies::fbLogout();
    deviceStore().set("changePlayer", true);
    OutsideAccount::facebook.forgetFresh();
    LogoutCommand::logOutHere();
}

/// The gate knows all characters of this device.
Network gate() {
    return {.icon = "set_logout.png", .title = textFor(Text::chooseYourKingdom), .logIn = chooseAtGate, .leadsBack = true};
}

class SettingAccountButton : public ListRow {
public:
    SettingAccountButton() { setLayout("SettingAccountButton"); }

    void setData(const Network& network, BindAction action) {
        m_network = network;
        m_action = action;
        showIcon(m_iconNode, network.icon, 52);
        m_label->setString(network.title);
        // Blue for a switch, red where a tap unbinds, green where it binds.
        CCCommonUtils::setButtonSprite(m_button, action == BindAction::Switch ? "but_blue.png"
                                                 : network.isBound            ? "btn_red.png"
                                                                              : "btn_green3.png");
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_button, m_iconNode, m_label));
        layout.handler("onBtnClick", this, &SettingAccountButton::onBtnClick);
    }

    void onBtnClick() {
        // Takes the type by value, so the warning can run it whatever has become of the row by
        // then.
        auto unbind = [type = m_network.type] { sendAndWait(new UserBindCancelCommand(type)); };
        // Unbinding asks first. So does a switch when no account is bound anywhere, since the
        // player might not find his way back to the present character; the gate is spared that
        // question through leadsBack.
        if (m_action == BindAction::Bind && m_network.isBound)
            openPopup(WarningView::create(textFor(Text::takeCare), textFor(Text::askToUnbindAccount), unbind));
        else if (m_action == BindAction::Switch && !m_network.leadsBack && !hasWayBack())
            openPopup(WarningView::create(textFor(Text::takeCare), textFor(Text::accountChangeRisksCity), m_network.logIn));
        else m_network.logIn();
    }

    Network m_network;
    BindAction m_action = BindAction::Bind;
    CCSafeObject<ControlButton> m_button;
    CCSafeObject<Node> m_iconNode;
    CCSafeObject<Label> m_label;
};

}  // namespace

bool SetAccountNextView::init(BindAction action) {
    if (!setLayout("SetAccountNext")) return false;
    m_action = action;
    closeOnTapOutside(m_viewBg);
    m_titleText->setString(textFor(action == BindAction::Bind ? Text::bindAccount : Text::switchAccount));
    m_description->setString(textFor(action == BindAction::Bind ? Text::bindAccountHint : Text::switchAccountHint));
    m_list = ListView::create(m_Listnode);
    m_list->setBoard(m_viewBg);

    fillBy(&SetAccountNextView::updateButtonState);
    observe(News::facebookLoggedIn, &SetAccountNextView::FacebookCallback);
    observe(News::facebookRefused, [this] { tellFailure(textFor(Text::networkLoginFailed, textFor(Text::networkFacebook))); });
    observe(News::platformAnswered, &SetAccountNextView::onResponsed_3rdPlatform);
    observe(News::accountBound, &SetAccountNextView::updateButtonState);
    observe(News::accountLeft, &SetAccountNextView::UserBindCancel);
    return true;
}

void SetAccountNextView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_viewBg, m_titleText, m_description, m_Listnode));
}

// A log-in left unanswered would otherwise keep the flag raised after the view has gone.
void SetAccountNextView::onExit() { isAway() = false; }

void SetAccountNextView::updateButtonState() {
    std::vector<Network> networks{networkOf(OutsideAccount::facebook, m_action, "icon_facebook.png", OpenLoginFB),
                                  networkOf(OutsideAccount::google, m_action, "google_icon.png", OpenLoginGP)};
    // An entry without a platform name is skipped: loginSNS would have nothing to log in to.
    for (auto& [platform, record] : otherPlatforms())
        if (!record.bindPf.empty()) networks.push_back(networkOf(platform, record, m_action));
    if (m_action == BindAction::Switch) networks.push_back(gate());
    m_list->show<SettingAccountButton>(networks, m_action);
}

void SetAccountNextView::FacebookCallback() {
    isAway() = false;
    bindFacebookLogin(m_action, thenClose());
}

void SetAccountNextView::tellFailure(const std::string& text) {
    isAway() = false;
    CCCommonUtils::flyWarning(text);
}

void SetAccountNextView::onResponsed_3rdPlatform(const std::string& json) {
    auto* answer = parseJsonDictionary(json);
    auto message = answer->text("msgId"), id = answer->text("userId"), name = answer->text("userName");
    // A message with no branch here is ignored. Those of gamecenter are treated as Google's, and a
    // success among them needs an id.
    if (message == "login_failed_google" || message == "login_failed_gamecenter") {
        tellFailure(textFor(Text::networkLoginFailed, textFor(Text::networkGoogle)));
    } else if (message == "login_failed_weibo" || message == "login_failed_other") {
        tellFailure(textFor(Text::networkLoginFailed, answer->text("platform") == "weibo" ? "Weibo" : "VK"));
    } else if (message == "login_sucess_google") {
        // An answer without a name is taken for a failure; one with a name but no id gets as far
        // as loginGoogleAction, which then sends nothing.
        if (name.empty()) YesNoDialog::showYesDialog(textFor(Text::networkLoginFailed, textFor(Text::networkGoogle)));
        else loginGoogleAction(id, name);
    } else if (message == "login_sucess_gamecenter" && !id.empty()) {
        loginGoogleAction(id, name);
        AppLibHelper::updatePlatformScore(city().getMainCityLv());
    } else if (message == "login_sucess_weibo" || message == "login_sucess_other") {
        PlatformAccount account{.platform = answer->text("platform"), .id = id, .name = name};
        // A new answer cancels the wait of the one before: with answers at 0.0 and 0.4 seconds,
        // one request goes out at about 1.4, for the second account. Other actions running on the
        // list are stopped too.
        m_list->stopAllActions();  // of several answers within a second, the last counts
        m_list->runAction(
            actions::sequence({actions::delay(1), actions::call([=, this] { bindAccount(account, m_action, thenClose()); })}));
    }
}

void SetAccountNextView::loginGoogleAction(const std::string& id, const std::string& name) {
    // Stored under the fresh keys even when empty; the lasting ones wait for the server's answer.
    OutsideAccount::google.keepFresh(id, name);
    if (!id.empty()) bindAccount({.googlePlayId = id, .googlePlayName = name}, m_action, thenClose());
}

/// Returns what closes the view once an account is bound: there is nothing left to choose. Null for a change of account, which
/// asks first.
Callback* SetAccountNextView::thenClose() {
    return m_action == BindAction::Bind ? Callback::create(this, &SetAccountNextView::closeSelf) : nullptr;
}

/// Leaves the network whose account was let go or refused.
void SetAccountNextView::UserBindCancel(const std::string& platform) {
    // The news may follow an unbinding or a switch given up, so a session need not be running;
    // hence the check, which leaveGoogle makes for itself.
    if (platform == PlatformName::facebook && FBUtilies::fbIsLogin()) FBUtilies::fbLogout();
    if (platform == PlatformName::google) leaveGoogle();
    if (platform == PlatformName::mail) forgetMailAccount();
    for (auto& [type, record] : otherPlatforms()) {
        if (record.bindPf != platform) continue;
        isAway() = true;
        callJava(bridge, "logoutSNS", platform);
    }
    deviceStore().flush();
    // Redrawn after the stores are changed, since titles and colours depend on isBound.
    updateButtonState();
}
