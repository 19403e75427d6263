#pragma once

#include "engine/system/HttpClient.h"
#include "engine/widgets/EditBox.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// A server as the testers' list names it.
struct ServerGroup {
    std::string name, zone, ip;
    int port = -1, id = -1;
};

/// Moves a tester to another server, or into another player's account, without the screens of the log-in.
class ChangeServeView : public PopupBaseView {
public:
    static ChangeServeView* create() { return engine::makeInitialised<ChangeServeView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForServers();
    void takeServers(const engine::HttpAnswer& answer);
    void showServers(int selected);
    void showCurrent();
    /// One without a name or an id when none has this address.
    ServerGroup serverAt(const std::string& ip) const;
    void choose(int index);
    void onChangeClick();

    std::vector<ServerGroup> m_servers;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::EditBox> m_ipField, m_portField, m_zoneField, m_uidField;
    CCSafeObject<engine::Node> m_uidLine, m_listHolder;
    CCSafeObject<engine::ControlButton> m_changeBtn;
    CCSafeObject<engine::Label> m_current;
};
