#pragma once

#include "engine/widgets/Label.h"
#include "game/login/ServerList.h"
#include "game/ui/popups/PopupBaseView.h"

/// Writes how busy a server is, in the colour for it.
void showServerState(engine::Label* label, std::string_view state);
/// A server's number, and the character whom a log-in there takes; null when he would be new.
std::string describePlace(const logoServerListInfo& server, const logoPlayerListInfo* character);

/// The choice before the log-in: first the player's characters, then all servers. `News::serverChosen` tells the gate which
/// server was chosen, after `News::characterChosen` when it was a character; or "" when the player taps beside the list or goes
/// back. The gate then removes the view.
class ServerListView : public PopupBaseView {
public:
    using Servers = std::map<std::string, logoServerListInfo>;
    using Characters = std::vector<logoPlayerListInfo>;

    static ServerListView* create(const Characters& players, const Servers& servers, const std::string& current) {
        return engine::makeInitialised<ServerListView>(players, servers, current);
    }
    bool init(const Characters& players, const Servers& servers, const std::string& current);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onCloseClick();

    Sheets m_sheets{Sheet::newUI(8), Sheet::newUI(3), Sheet::newUI(5), Sheet::newUI(6)};
    CCSafeObject<engine::Node> m_listPlace;
};
