#pragma once

#include "engine/base/Weak.h"
#include "engine/scene/Scene.h"
#include "engine/system/HttpClient.h"
#include "game/base/CCSafeObject.h"
#include "game/login/ServerList.h"
#include "game/ui/sheets/Sheets.h"

#include <optional>
#include <string_view>

class LoginNotice;
class NetResult;
class ServerListView;
class WaitInterface;
class YesNoDialog;
namespace engine {
class Callback;
class Label;
class ProgressBar;
}  // namespace engine

/// The first scene, and the one that a log-out leads back to: the player chooses a server, is logged in, and sees how far that
/// is.
class LoadingScene : public engine::Layer {
public:
    static LoadingScene* create() { return engine::make<LoadingScene>(); }
    LoadingScene();

protected:
    void onEnter() override;
    void onExit() override;

private:
    /// How far the player is on his way in.
    enum class Stage {
        Opening,      // the gate is about to open
        Identifying,  // the channel's log-in, or the player's consent, is awaited
        Choosing,     // he stands at the gate
        Listing,      // he stands at the gate, and waits for the list of kingdoms
        LoggingIn,
        Fetching,  // the log-in data
        Updating,  // he is asked about a newer app
        Entering,  // the bar fills
        Greeting,  // he reads the notice, or hears the story
        Leaving,
    };
    void enter(Stage stage);
    void showWheel(bool show);
    static constexpr float secondsForServerList = 30;

    void observeNews();
    void showPartner();
    void showLastScene(engine::Node* capture);

    // The gate: where the player says who he is and where he plays (LoadingSceneGate.cpp)
    void getServerListInfo();
    /// Logs in, once nothing is in the way.
    void selectLogin(float);
    void onTap(std::string_view button, void (LoadingScene::*method)());
    static bool waitingForLogin();
    static bool showServiceTerms();
    /// Shows the gate, with the choice of servers.
    void showSelGate();
    void makeGate();
    void onChannelAccount();
    void showLoginButtons();
    void onClickEnter();
    void onClickFacebook();
    void FacebookCallback();
    void sendCmdGetServerList();
    void resendGetServerList(float);
    void refreshServerList();
    void onGetServerList(const engine::HttpAnswer& answer);
    void readServerList(const std::string& answer);
    void onGoInGame();
    void showServer(bool show);
    void onClickServer();
    void closeServerList();
    void serverSelect(const std::string& id);
    void showLoading();
    void tellRefusal(std::string_view reason);
    void chooseAnotherKingdom();

    // The log-in
    /// Sends the log-in.
    void doLogin();
    void sendCmdLogin();
    void goOnAfterPause(bool isLineInDoubt);
    void onConnectionLost(NetResult* result);
    bool isAnswerAwaited() const;
    void askToTryAgain(std::string_view reason);
    void tryAgain();
    /// Notes that the player is let in.
    void doResourceUpdate();
    /// Asks for the log-in data, again and again.
    void doLoginInit(float);
    void doLoginInitError();
    void onRelogin();
    /// Asks whether to load the city again.
    void show45SecondAlert(float);
    /// Reports that no server is found.
    void onEnterFrame();
    /// Goes on once the data are read.
    void stepLoading();
    void offerUpdate();
    void forceUpdate();

    // The bar, and what comes when it is full
    void advanceTo(float percent);
    void setLoadingTips();
    /// Moves the bar on, each frame.
    void loadingAni(float);
    void showProgress(float percent);
    /// Shows the notice, then the opening.
    void addNotic();
    void showNotice(std::string_view notice, std::string_view button, engine::Callback* onNext);
    void showOpenAnimation();
    void endOpenAnimation();
    /// Leaves for the city.
    void gotoMainScene(float);

    YesNoDialog* ask(std::string_view question, engine::Callback* onAnswer, std::string_view answer, bool alsoOnClose = false);
    void tellFailure(std::string_view text);
    void onGoToHelpShift();

    Sheets m_sheets{Sheet::newUI(0), Sheet::newUI(3), Sheet::newUI(6)};
    std::optional<Sheets> m_storySheets;
    Stage m_stage = Stage::Opening;
    ServerList m_serverList;
    std::string m_serverId;   // the chosen one, at first the last
    std::string m_accountId;  // the channel's, for which the gate has opened
    engine::HttpClient::RequestId m_serverListRequest = 0;
    int m_serverListSendCount = 0;
    bool m_serverListReady = false;   // the way in leads to the chosen server, no longer to the list
    bool m_ignoreFacebookId = true;   // the player goes in as a guest
    bool m_opensKingdoms = false;     // the player has come to choose one of them
    bool m_waitsForFacebook = false;  // for the log-in that he has begun there

    CCSafeObject<engine::Node> m_logoRoot;
    CCSafeObject<engine::Node> m_gatePanel, m_loadingPanel;
    CCSafeObject<engine::Label> m_progressLabel, m_tipLabel;
    CCSafeObject<engine::ProgressBar> m_progressBar;
    CCSafeObject<WaitInterface> m_wheel;
    CCSafeObject<ServerListView> m_serverListView;
    engine::Weak<LoginNotice> m_notice;
    CCSafeObject<engine::Node> m_openAniNode, m_openAniMask;
    float m_remainPercent = 100;
};
