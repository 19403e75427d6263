#pragma once

#include "engine/system/HttpClient.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lists the game's servers. The one that the player chooses is entered at the next launch.
class LoginServiceView : public PopupBaseView {
public:
    static LoginServiceView* create() { return engine::makeInitialised<LoginServiceView>(); }
    bool init();

    void onGetServerList(const engine::HttpAnswer& answer);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForServers();
    void showTableView();

    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_listNode;
};
