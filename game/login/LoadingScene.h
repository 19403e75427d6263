#pragma once

#include "engine/base/Weak.h"
#include "engine/scene/Scene.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/sheets/Sheets.h"

#include <optional>
#include <string>
#include <string_view>

class Gate;
class LoginNotice;
class NetResult;
namespace engine {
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
        LoggingIn,
        Fetching,  // the log-in data
        Updating,  // he is asked about a newer app
        Entering,  // the bar fills
        Greeting,  // he reads the notice, or hears the story
        Leaving,
    };
    void enter(Stage stage);

    void observeNews();
    void showPartner();
    void showLastScene(engine::Node* capture);

    // The way to the gate
    /// Shows the first picture, then the gate.
    void getServerListInfo();
    /// Opens the gate, once nothing is in the way.
    void selectLogin(float);
    static bool waitingForLogin();
    static bool showServiceTerms();  // whether the player must still agree
    /// Shows the gate, with the choice of servers.
    void showSelGate();
    void makeGate();
    void onChannelAccount();

    // The log-in
    /// Shows the bar, and sends the log-in.
    void doLogin();
    void sendCmdLogin();
    void goOnAfterPause(bool isLineInDoubt);
    void onConnectionLost(NetResult* result);
    bool isAnswerAwaited() const;
    void askToTryAgain(std::string_view reason);
    void tryAgain();
    /// Goes on to the log-in data.
    void doResourceUpdate();
    /// Asks for the log-in data, again and again.
    void doLoginInit(float);
    void doLoginInitError();
    void onRelogin();
    /// Asks whether to load the city again.
    void show45SecondAlert(float);
    /// Tells the player that the server is still sought.
    void onEnterFrame();
    /// Asks about a newer app, or goes on, once the data are read.
    void stepLoading();
    /// Goes on without the newer app.
    void offerUpdate();
    /// Leads to the newer app.
    void forceUpdate();

    // The bar, and what comes when it is full
    void showLoading();
    void advanceTo(float percent);
    void setLoadingTips();
    /// Moves the bar on, each frame.
    void loadingAni(float);
    void showProgress(float percent);
    /// Shows the notice, then the opening.
    void addNotic();
    void showOpenAnimation();
    void endOpenAnimation();
    /// Leaves for the city or the map.
    void gotoMainScene(float);

    Sheets m_sheets{Sheet::newUI(0), Sheet::newUI(3), Sheet::newUI(6)};
    std::optional<Sheets> m_storySheets;
    Stage m_stage = Stage::Opening;
    std::string m_accountId;  // the channel's, for which the gate has opened

    CCSafeObject<engine::Node> m_logoRoot;
    CCSafeObject<Gate> m_gate;
    CCSafeObject<engine::Node> m_loadingPanel;
    CCSafeObject<engine::Label> m_progressLabel, m_tipLabel;
    CCSafeObject<engine::ProgressBar> m_progressBar;
    engine::Weak<LoginNotice> m_notice;
    CCSafeObject<engine::Node> m_openAniNode, m_openAniMask;
    float m_remainPercent = 100;
};
