#pragma once

#include "engine/scene/Node.h"
#include "engine/system/HttpClient.h"
#include "game/base/CCSafeObject.h"
#include "game/login/ServerList.h"

#include <string>
#include <string_view>

class ServerListView;
class WaitInterface;

/// Where the player says who he is and where he plays. The gate leads nobody in: it notes on the device where he wants to go, and
/// posts `News::loginWanted`.
class Gate : public engine::Node {
public:
    /// The panel has the gate's buttons. It is shown while the gate is open.
    static Gate* create(engine::Node* panel) { return engine::make<Gate>(panel); }
    explicit Gate(engine::Node* panel);

    /// Opens the gate, also anew: what was known and chosen before is forgotten.
    void open();
    /// The list of kingdoms that is under way is not wanted any more.
    void cancelServerList();
    /// Whether the account has no lord yet, in any kingdom.
    bool leadsToFirstLord() const { return m_serverList.find(m_serverId) && m_serverList.characters.empty(); }

private:
    void onExit() override;

    void onTap(std::string_view button, void (Gate::*method)());
    void showLoginButtons();
    void onClickEnter();
    void onClickFacebook();
    void FacebookCallback();

    void sendCmdGetServerList();
    void awaitServerList(bool isAwaited);
    void resendGetServerList(float);
    void refreshServerList();
    void onGetServerList(const engine::HttpAnswer& answer);
    void readServerList(const std::string& answer);
    void onGoInGame();
    void showServer(bool show);
    void onClickServer();
    void closeServerList();
    void serverSelect(const std::string& id);

    void enterKingdom();
    void tellRefusal(std::string_view reason);
    void chooseAnotherKingdom();

    ServerList m_serverList;
    std::string m_serverId;  // the chosen one, at first the last
    engine::HttpClient::RequestId m_serverListRequest = 0;
    int m_serverListSendCount = 0;
    bool m_serverListReady = false;   // the way in leads to the chosen server, no longer to the list
    bool m_ignoreFacebookId = true;   // the player goes in as a guest
    bool m_opensKingdoms = false;     // the player has come to choose one of them
    bool m_waitsForFacebook = false;  // for the log-in that he has begun there

    CCSafeObject<engine::Node> m_gatePanel;
    CCSafeObject<WaitInterface> m_wheel;
    CCSafeObject<ServerListView> m_serverListView;
};
