#include "game/login/Gate.h"

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/app/News.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/channel/FBUtilies.h"
#include "game/channel/News.h"
#include "game/login/LoginNotice.h"
#include "game/login/News.h"
#include "game/login/ServerAccount.h"
#include "game/login/ServerListView.h"
#include "game/login/WayIn.h"
#include "game/models/State.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/texts/Login.h"
#include "game/texts/lord/Community.h"
#include "game/texts/Network.h"
#include "game/texts/Scenes.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/WaitInterface.h"

#include <span>

using namespace engine;

namespace {

// Buttons and what is written on them, by their names in the layout
constexpr std::string_view enterButton[] = {"Button_1", "Text_8"};
constexpr std::string_view socialLogin[] = {"Button_3", "Text_9"};
constexpr std::string_view serverChoice[] = {"Button_2", "Text_4", "Text_5", "Text_6", "Text_7"};

constexpr float secondsForServerList = 30;
constexpr float besideTheOther = -130;  // where the enter button stands while there are two

void setTextBelow(Node* panel, std::string_view name, std::string_view text) {
    if (auto* label = panel->find<Label>(name)) label->setString(text);
}

void showBelow(Node* panel, std::span<const std::string_view> names, bool show) {
    for (auto name : names)
        if (auto* node = panel->findNode(name)) node->setVisible(show);
}

void moveBelow(Node* panel, std::span<const std::string_view> names, float x) {
    for (auto name : names)
        if (auto* node = panel->findNode(name)) node->setPositionX(x);
}

}  // namespace

Gate::Gate(Node* panel) : m_gatePanel(panel) {
    onTap("Button_1", &Gate::onClickEnter);
    onTap("Button_2", &Gate::onClickServer);
    onTap("Button_3", &Gate::onClickFacebook);
    observe(this, News::facebookLoggedIn, &Gate::FacebookCallback);
    observe(this, News::facebookRefused, &Gate::FacebookCallback);
    observe(this, News::serverChosen, &Gate::serverSelect);
    observe(this, News::characterChosen, [this](const std::string& gameUid) { m_serverList.prefer(gameUid); });
    observe(this, News::playerReturned, &Gate::refreshServerList);
}

void Gate::onExit() { HttpClient::shared().cancel(m_serverListRequest); }

void Gate::onTap(std::string_view button, void (Gate::*method)()) {
    if (auto* control = m_gatePanel->find<Control>(button))
        control->addHandler(ControlEvent::TouchUpInside, this, [=, this](Object*, ControlEvent) { (this->*method)(); });
}

void Gate::open() {
    m_gatePanel->setVisible(true);
    cancelServerList();
    closeServerList();
    m_serverList = {};
    m_serverId.clear();
    m_serverListReady = false;
    m_ignoreFacebookId = true;
    showServer(false);
    showLoginButtons();
    m_opensKingdoms = deviceStore().flag("changePlayer");
    if (m_opensKingdoms) sendCmdGetServerList();
}

/// Who has changed to another of his lords, or whose account leads to his lord, goes straight on. Any other player chooses
/// between the social network and playing as a guest.
void Gate::showLoginButtons() {
    bool isBound = OutsideAccount::facebook.isBound() && !deviceStore().flag("changePlayer");
    bool isKnown = isBound || ServerAccount::stored().isChosen;
    showBelow(m_gatePanel, enterButton, true);
    showBelow(m_gatePanel, socialLogin, !isKnown);
    moveBelow(m_gatePanel, enterButton, isKnown ? 0 : besideTheOther);
    setTextBelow(m_gatePanel, "Text_8", textFor(isKnown ? Text::enterGame : Text::playAsGuest));
    setTextBelow(m_gatePanel, "Text_9", textFor(Text::enterWithFacebook));
    if (!isKnown) return;
    m_ignoreFacebookId = false;
    sendCmdGetServerList();
}

void Gate::onClickEnter() {
    m_waitsForFacebook = false;
    if (!m_serverListReady) return sendCmdGetServerList();
    deviceStore().set("changePlayer", false);
    enterKingdom();
}

/// The other buttons stay in use: the social network may never answer.
void Gate::onClickFacebook() { m_waitsForFacebook = FBUtilies::fbLogin(); }

void Gate::FacebookCallback() {
    if (!std::exchange(m_waitsForFacebook, false)) return;
    auto& facebook = OutsideAccount::facebook;
    if (!FBUtilies::fbIsLogin())
        return CCCommonUtils::flyWarning(textFor(Text::networkLoginFailed, textFor(facebook.networkText)));
    facebook.keep(facebook.freshId(), facebook.freshName());
    deviceStore().set("changePlayer", false);
    m_ignoreFacebookId = false;
    m_opensKingdoms = false;
    m_serverListReady = false;  // the list that is there may be a guest's
    m_serverId.clear();
    sendCmdGetServerList();
}

// The list of servers

void Gate::sendCmdGetServerList() {
    HttpClient::shared().cancel(m_serverListRequest);
    HttpRequest request{.url = ServerList::address(m_ignoreFacebookId ? "" : OutsideAccount::facebook.id()), .method = "POST"};
    request.connectMilliseconds = int(secondsForServerList * 1000);
    m_serverListRequest = HttpClient::shared().send(std::move(request), this,
                                                    [this](const HttpAnswer& answer) { onGetServerList(answer); });
    ++m_serverListSendCount;
    if (!m_serverListReady) awaitServerList(true);
}

/// The wheel turns over the way in, which leads nowhere before the list is there.
void Gate::awaitServerList(bool isAwaited) {
    if (isAwaited) schedule(&Gate::resendGetServerList, secondsForServerList);
    else unschedule(&Gate::resendGetServerList);
    if (isAwaited == bool(m_wheel)) return;
    if (isAwaited) m_wheel = WaitInterface::showOver(m_gatePanel->findNode("Button_1"));
    else std::exchange(m_wheel, nullptr)->remove();
}

void Gate::cancelServerList() {
    HttpClient::shared().cancel(m_serverListRequest);
    awaitServerList(false);
}

/// Asks for the list of kingdoms again, a few times. Each time, and also later, the player reads why he still waits.
void Gate::resendGetServerList(float) {
    constexpr int requestsWithoutAnswer = 4;
    CCCommonUtils::flyWarning(textFor(Text::stillLookingForServer));
    if (m_serverListSendCount < requestsWithoutAnswer) sendCmdGetServerList();
}

/// While the player was away a closed kingdom may have opened, and an open request have died.
void Gate::refreshServerList() {
    if (m_gatePanel->isVisible() && (m_wheel || m_serverListReady)) sendCmdGetServerList();
}

void Gate::onGetServerList(const HttpAnswer& answer) {
    awaitServerList(false);
    if (m_serverListReady && (!answer.succeeded() || answer.body.empty()))
        return;  // the player goes on with the list that is there
    if (!answer.succeeded()) {
        ServerList::logFailure(answer);
        auto* again = Callback::create(this, &Gate::sendCmdGetServerList);
        WayIn::ask(textFor(Text::connectionWasLost), again, textFor(Text::tryAgain), true);
        return;
    }
    if (!answer.body.empty()) readServerList(answer.body);
    if (answer.body.empty() || m_serverList.servers.empty()) return WayIn::tellFailure(Text::kingdomListIsEmpty);
    if (std::exchange(m_opensKingdoms, false)) return onClickServer();  // the ways in are still there when he closes it
    if (m_serverList.find(m_serverId)) return onGoInGame();
    logWarning("big error! lastLoggedServer ={} not exsit", m_serverId);
    showBelow(m_gatePanel, enterButton, true);
    showServer(true);  // the player may still choose one
}

/// Kingdom and lord that the player has chosen from an earlier list stay chosen.
void Gate::readServerList(const std::string& answer) {
    auto* character = m_serverList.characterOn(m_serverId);
    auto chosenLord = character ? character->gameUid : "";
    if (!m_serverList.read(answer)) logWarning("the answer is no list of servers");
    if (auto account = ServerAccount::stored(); account.isChosen) m_serverList.goOnWith(account);
    if (m_serverList.find(m_serverId)) m_serverList.prefer(chosenLord);
    else m_serverId = m_serverList.lastServer;
    if (!m_serverListView) return;
    closeServerList();  // the player is choosing at this moment: he does so from the new list
    onClickServer();
}

/// The way in leads to the chosen server now.
void Gate::onGoInGame() {
    m_serverListReady = true;
    showBelow(m_gatePanel, enterButton, true);
    showBelow(m_gatePanel, socialLogin, false);
    moveBelow(m_gatePanel, enterButton, 0);
    setTextBelow(m_gatePanel, "Text_8", textFor(Text::enterGame));
    showServer(true);
}

void Gate::showServer(bool show) {
    state().platform = "haiwaiZPX";  // a channel may have put its own name there meanwhile
    showBelow(m_gatePanel, serverChoice, show);
    auto* server = m_serverList.find(m_serverId);
    setTextBelow(m_gatePanel, "Text_5", server ? describePlace(*server, m_serverList.characterOn(server->id)) : "");
    setTextBelow(m_gatePanel, "Text_6", server ? server->name : textFor(Text::chooseYourKingdom));
    if (auto* label = m_gatePanel->find<Label>("Text_4")) showServerState(label, server ? m_serverList.stateOf(*server) : "");
    bool isRefused = m_serverListReady && !m_serverList.refusal(m_serverId).empty();  // a tap tells why
    if (auto* enter = m_gatePanel->find<ControlButton>("Button_1"))
        CCCommonUtils::setButtonSprite(enter, isRefused ? "Btn_grey.png" : "btn_green3.png");
}

void Gate::onClickServer() {
    if (m_serverListView) return closeServerList();
    m_serverListView = ServerListView::create(m_serverList.characters, m_serverList.choice(), m_serverId);
    if (m_serverListView) addChild(m_serverListView);
}

void Gate::closeServerList() {
    if (auto view = std::exchange(m_serverListView, nullptr)) view->removeFromParent();
}

void Gate::serverSelect(const std::string& id) {
    if (!id.empty()) {
        awaitServerList(false);  // the player need not wait for a newer list
        m_serverId = id;
        onGoInGame();
    }
    closeServerList();
}

void Gate::enterKingdom() {
    if (auto reason = m_serverList.refusal(m_serverId); !reason.empty()) return tellRefusal(reason);
    m_gatePanel->setVisible(false);
    cancelServerList();
    if (m_ignoreFacebookId) OutsideAccount::facebook.forget();  // the log-in tells whether an account leads to this lord
    m_serverList.choose(m_serverId);
    state().serverListNotice.clear();
    post(News::loginWanted);
}

/// Says why a kingdom can't be entered, in the words of its keepers where they have left some.
void Gate::tellRefusal(std::string_view reason) {
    auto* server = m_serverList.find(m_serverId);
    auto* next = Callback::create(this, &Gate::chooseAnotherKingdom);
    auto button = textFor(Text::allKingdoms);
    if (server && !server->repairMessage.empty()) addChild(LoginNotice::create(server->repairMessage, button, next));
    else WayIn::ask(textFor(reason), next, button, true);
}

/// The player may also choose the closed kingdom once more: it may be open again.
void Gate::chooseAnotherKingdom() {
    sendCmdGetServerList();
    if (!m_serverListView) onClickServer();
}
