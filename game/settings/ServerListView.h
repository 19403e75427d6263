#pragma once

#include "engine/draw/Label.h"
#include "engine/widgets/TableView.h"
#include "game/login/ServerList.h"
#include "game/ui/popups/PopupBaseView.h"

#include <vector>

/// Writes how busy a server is, in the colour for it.
void showServerState(engine::Label* label, std::string_view state);

/// The servers before the log-in: first those where the player has a character, then all. "msg_server_refresh" tells the loading
/// scene which was chosen, or "" when the player taps beside the list; the scene then removes the view.
class ServerListView : public PopupBaseView, public engine::TableViewDataSource, public engine::TableViewDelegate {
public:
    using Servers = std::map<std::string, logoServerListInfo>;
    using Characters = std::map<std::string, logoPlayerListInfo>;

    static ServerListView* create(const Characters& players, const Servers& servers, const std::string& current) {
        return engine::makeInitialised<ServerListView>(players, servers, current);
    }
    bool init(const Characters& players, const Servers& servers, const std::string& current);

    ssize_t numberOfCellsInTableView(engine::TableView*) override { return ssize_t(m_rows.size()); }
    engine::TableViewCell* tableCellAtIndex(engine::TableView* table, ssize_t index) override;
    engine::Size cellSizeForTable(engine::TableView*) override { return m_rowSize; }
    void tableCellTouched(engine::TableView* table, engine::TableViewCell* cell) override;

private:
    friend class ServerListInfoCell;

    struct Row {
        logoServerListInfo server;  // without "ip" in a headline, whose name is the key of a text
        bool isCurrent = false;
    };

    std::vector<Row> m_rows;
    engine::Size m_rowSize;
};
