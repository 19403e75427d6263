// How the player says who he is and chooses where to play.

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/WindowSize.h"
#include "game/channel/AppLibHelper.h"
#include "game/channel/FBUtilies.h"
#include "game/login/KoreaPermitPopUPView.h"
#include "game/login/LoadingScene.h"
#include "game/login/ServerAccount.h"
#include "game/login/ServerListView.h"
#include "game/models/State.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Login.h"
#include "game/texts/lord/Community.h"
#include "game/texts/Network.h"
#include "game/texts/Scenes.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundController.h"

#include <span>

using namespace engine;

namespace {

// Buttons and what is written on them, by their names in the layout
constexpr std::string_view wayIn[] = {"Button_1", "Text_8"};
constexpr std::string_view socialLogin[] = {"Button_3", "Text_9"};
constexpr std::string_view serverChoice[] = {"Button_2", "Text_4", "Text_5", "Text_6", "Text_7"};

constexpr float besideTheOther = -130;  // where the way in stands while there are two buttons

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

void LoadingScene::getServerListInfo() {
    sounds().playBGMusic("land");
    auto size = windowSize();
    auto* background = CCLoadSprite::createSprite("new_logo_di.jpg");
    background->setAnchorPoint({0, 1});
    background->setPosition(0, size.height);
    float height = background->getContentSize().height;
    if (size.height > height * 0.9f) background->setScaleY(size.height / height);
    addChild(background);
    if (auto* logo = CCCommonUtils::createNode(state().cityStyle == 1 ? "logo_new_haiwai.csb" : "logo_new.csb")) addChild(logo);
    selectLogin(0);
}

bool LoadingScene::waitingForLogin() { return state().needLogin() && !state().isPlatForm(); }

bool LoadingScene::showServiceTerms() {
    auto& channel = state().analyticID;
    return (channel == "nstore" || channel == "tstore") && deviceStore().text("service_terms_check").empty();
}

/// Opens the gate as soon as the channel knows the player and he has agreed to its terms.
void LoadingScene::selectLogin(float) {
    bool areTermsDue = showServiceTerms();
    if (areTermsDue || waitingForLogin()) {
        if (m_stage == Stage::Identifying) return;
        logInfo("select login wait");
        enter(Stage::Identifying);
        if (areTermsDue) {
            popups().addPopupView(
                KoreaPermitPopUPView::create("", AppLibHelper::getServiceTerms(1), AppLibHelper::getServiceTerms(2)), false,
                true);
        }
        return;
    }
    showSelGate();
}

void LoadingScene::showSelGate() {
    if (!m_logoRoot) makeGate();
    if (!m_logoRoot) return;
    m_loadingPanel->setVisible(false);
    m_gatePanel->setVisible(true);
    enter(Stage::Choosing);
    HttpClient::shared().cancel(m_serverListRequest);
    closeServerList();
    m_remainPercent = 100;
    m_accountId = state().platformUID;
    m_serverList = {};
    m_serverId.clear();
    m_serverListReady = false;
    m_ignoreFacebookId = true;
    showServer(false);
    showLoginButtons();
    m_opensKingdoms = deviceStore().flag("changePlayer");
    if (m_opensKingdoms) sendCmdGetServerList();
}

void LoadingScene::makeGate() {
    m_logoRoot = CCCommonUtils::createNode("logo_ui_haiwai.csb");
    if (!m_logoRoot) return;
    addChild(m_logoRoot);
    m_loadingPanel = m_logoRoot->findNode("Node_1");
    m_gatePanel = m_logoRoot->findNode("Node_2");
    m_progressLabel = m_logoRoot->find<Label>("progress");
    m_tipLabel = m_logoRoot->find<Label>("tip");
    m_progressBar = m_logoRoot->find<ProgressBar>("logo_jindutiao");
    onTap("Button_1", &LoadingScene::onClickEnter);
    onTap("Button_2", &LoadingScene::onClickServer);
    onTap("Button_3", &LoadingScene::onClickFacebook);
    setTextBelow(m_logoRoot, "Text_3", state().version);
}

/// A channel may tell who the player is when the gate is open already: it opens anew, for the list of kingdoms was another's. By
/// the next frame the app has told all that it knows of him.
void LoadingScene::onChannelAccount() {
    bool isGateOpen = m_gatePanel && m_gatePanel->isVisible();
    if (!isGateOpen || m_accountId == state().platformUID) return;
    HttpClient::shared().cancel(m_serverListRequest);
    enter(Stage::Opening);
}

void LoadingScene::onTap(std::string_view button, void (LoadingScene::*method)()) {
    if (auto* control = m_logoRoot->find<Control>(button))
        control->addHandler(ControlEvent::TouchUpInside, this, [=, this](Object*, ControlEvent) { (this->*method)(); });
}

/// Who has changed to another of his lords, or whose account leads to his lord, goes straight on. Any other player chooses
/// between the social network and playing as a guest.
void LoadingScene::showLoginButtons() {
    bool isBound = OutsideAccount::facebook.isBound() && !deviceStore().flag("changePlayer");
    bool isKnown = isBound || ServerAccount::stored().isChosen;
    showBelow(m_gatePanel, wayIn, true);
    showBelow(m_gatePanel, socialLogin, !isKnown);
    moveBelow(m_gatePanel, wayIn, isKnown ? 0 : besideTheOther);
    setTextBelow(m_gatePanel, "Text_8", textFor(isKnown ? Text::enterGame : Text::playAsGuest));
    setTextBelow(m_gatePanel, "Text_9", textFor(Text::enterWithFacebook));
    if (!isKnown) return;
    m_ignoreFacebookId = false;
    sendCmdGetServerList();
}

void LoadingScene::onClickEnter() {
    m_waitsForFacebook = false;
    if (!m_serverListReady) return sendCmdGetServerList();
    deviceStore().set("changePlayer", false);
    showLoading();
}

/// The other buttons stay in use: the social network may never answer.
void LoadingScene::onClickFacebook() { m_waitsForFacebook = FBUtilies::fbLogin(); }

void LoadingScene::FacebookCallback() {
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

void LoadingScene::sendCmdGetServerList() {
    HttpClient::shared().cancel(m_serverListRequest);
    HttpRequest request{.url = ServerList::address(m_ignoreFacebookId ? "" : OutsideAccount::facebook.id()), .method = "POST"};
    request.connectMilliseconds = int(secondsForServerList * 1000);
    m_serverListRequest = HttpClient::shared().send(std::move(request), this,
                                                    [this](const HttpAnswer& answer) { onGetServerList(answer); });
    ++m_serverListSendCount;
    if (!m_serverListReady) enter(Stage::Listing);
}

/// Asks for the list of kingdoms again, a few times. Each time, and also later, the player reads why he still waits.
void LoadingScene::resendGetServerList(float) {
    constexpr int requestsWithoutAnswer = 4;
    CCCommonUtils::flyWarning(textFor(Text::stillLookingForServer));
    if (m_serverListSendCount < requestsWithoutAnswer) sendCmdGetServerList();
}

/// While the player was away a closed kingdom may have opened, and an open request have died.
void LoadingScene::refreshServerList() {
    if (m_stage == Stage::Listing || (m_stage == Stage::Choosing && m_serverListReady)) sendCmdGetServerList();
}

void LoadingScene::onGetServerList(const HttpAnswer& answer) {
    enter(Stage::Choosing);
    if (m_serverListReady && (!answer.succeeded() || answer.body.empty()))
        return;  // the player goes on with the list that is there
    if (!answer.succeeded()) {
        ServerList::logFailure(answer);
        auto* again = Callback::create(this, &LoadingScene::sendCmdGetServerList);
        ask(textFor(Text::connectionWasLost), again, textFor(Text::tryAgain), true);
        return;
    }
    if (!answer.body.empty()) readServerList(answer.body);
    if (answer.body.empty() || m_serverList.servers.empty()) return tellFailure(Text::kingdomListIsEmpty);
    if (std::exchange(m_opensKingdoms, false)) return onClickServer();  // the ways in are still there when he closes it
    if (m_serverList.find(m_serverId)) return onGoInGame();
    logWarning("big error! lastLoggedServer ={} not exsit", m_serverId);
    showBelow(m_gatePanel, wayIn, true);
    showServer(true);  // the player may still choose one
}

/// Kingdom and lord that the player has chosen from an earlier list stay chosen.
void LoadingScene::readServerList(const std::string& answer) {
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
void LoadingScene::onGoInGame() {
    m_serverListReady = true;
    showBelow(m_gatePanel, wayIn, true);
    showBelow(m_gatePanel, socialLogin, false);
    moveBelow(m_gatePanel, wayIn, 0);
    setTextBelow(m_gatePanel, "Text_8", textFor(Text::enterGame));
    showServer(true);
}

void LoadingScene::showServer(bool show) {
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

void LoadingScene::onClickServer() {
    if (m_serverListView) return closeServerList();
    m_serverListView = ServerListView::create(m_serverList.characters, m_serverList.choice(), m_serverId);
    if (m_serverListView) addChild(m_serverListView);
}

void LoadingScene::closeServerList() {
    if (auto view = std::exchange(m_serverListView, nullptr)) view->removeFromParent();
}

void LoadingScene::serverSelect(const std::string& id) {
    if (!id.empty()) {
        enter(Stage::Choosing);  // the player need not wait for a newer list
        m_serverId = id;
        onGoInGame();
    }
    closeServerList();
}

void LoadingScene::showLoading() {
    if (auto reason = m_serverList.refusal(m_serverId); !reason.empty()) return tellRefusal(reason);
    m_gatePanel->setVisible(false);
    m_loadingPanel->setVisible(true);
    showProgress(0);
    setLoadingTips();
    if (m_ignoreFacebookId) OutsideAccount::facebook.forget();  // the log-in tells whether an account leads to this lord
    m_serverList.choose(m_serverId);
    state().serverListNotice.clear();
    post("GameStart");
}

/// Says why a kingdom can't be entered, in the words of its keepers where they have left some.
void LoadingScene::tellRefusal(std::string_view reason) {
    auto* server = m_serverList.find(m_serverId);
    auto* next = Callback::create(this, &LoadingScene::chooseAnotherKingdom);
    auto button = textFor(Text::allKingdoms);
    if (server && !server->repairMessage.empty()) showNotice(server->repairMessage, button, next);
    else ask(textFor(reason), next, button, true);
}

/// The player may also choose the closed kingdom once more: it may be open again.
void LoadingScene::chooseAnotherKingdom() {
    sendCmdGetServerList();
    if (!m_serverListView) onClickServer();
}
