#pragma once

#include "game/base/CCSafeObject.h"
#include "game/net/NetResult.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// A player or an alliance that may not write on the board.
struct AllianceShieldInfo {
    enum Type { Player = 1, Alliance = 2 };

    std::string uuid;  // of the block itself
    int type = 0;
    std::string uid, allianceId;
    std::string name, abbr;
    std::string icon;  // a portrait or a flag
    int picVer = 0;
};

/// Lets an officer lift the blocks of his alliance's board.
class AllianceUnlockView : public PopupBaseView {
public:
    static AllianceUnlockView* create() { return engine::makeInitialised<AllianceUnlockView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForBlocks();
    /// Reads who is blocked.
    void getServerData(NetResult* result);
    /// Lists the chosen tab's blocks.
    void getShowData();
    /// Removes a block from the list.
    void refreshView(const std::string& uuid);

    std::vector<AllianceShieldInfo> m_blocks;
    Tabs m_tabs;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::ControlButton> m_tab1, m_tab2;
    CCSafeObject<engine::Node> m_container;
    CCSafeObject<engine::Label> m_tip;
};
