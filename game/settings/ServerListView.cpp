/*
 * Shows the servers in a table and posts the id of the one picked. init builds the rows once: a
 * headline, the listed servers where the player has characters, a second headline, then all
 * servers. The table asks tableCellAtIndex for cells, which ServerListInfoCell fills from a row,
 * and a tap goes through tableCellTouched to choose.
 */
#include "game/settings/ServerListView.h"

#include "engine/draw/Label.h"
#include "engine/widgets/ImageView.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/LocalController.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <ranges>

using namespace engine;

namespace {

constexpr float gap = 5;  // between two rows

void choose(const std::string& id) {
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("msg_server_refresh", TextValue::create(id));
}

}  // namespace

void showServerState(Label* label, std::string_view state) {
    struct Look {
        const char* text;
        Color3 color;
    };
    static const std::map<std::string, Look, std::less<>> looks{
        {"free", {"S000228", {54, 96, 59}}},
        {"busy", {"S000229", {59, 31, 8}}},
        {"hot", {"S000230", {116, 9, 5}}},
        {"repair", {"S000231", {116, 9, 5}}},
    };
    auto look = looks.find(state);
    // An unknown state empties the text, so a reused cell doesn't keep that of its last server;
    // the old colour then doesn't show.
    label->setString(look == looks.end() ? "" : textFor(look->second.text));
    if (look != looks.end()) label->setColor(look->second.color);
}

/// A server, or a headline above several.
class ServerListInfoCell : public TableViewCell {
public:
    ServerListInfoCell() {
        auto* layout = CCCommonUtils::createNode("Server_selectioncell.csb");
        if (layout) addChild(layout);
    }

    void setData(const ServerListView::Row& row) {
        auto& server = row.server;
        // A row without an address is a headline. Cells are reused, so every part is set on each
        // call, the hidden ones too.
        bool isServer = !server.ip.empty();
        if (auto* headline = findNode("headline")) headline->setVisible(!isServer);
        if (auto* body = findNode("server")) body->setVisible(isServer);
        setText("headline_text", isServer ? "" : textFor(server.name));
        setText("Text_2", textFor("S000232", server.id));
        setText("Text_3", server.name);
        setText("Text_4", row.isCurrent ? textFor("S000234") : "");
        if (auto* label = find<Label>("Text_1")) showServerState(label, server.state);
        if (auto* leaf = findNode("Image_2")) leaf->setVisible(server.state == "free");
    }

private:
    void setText(std::string_view name, const std::string& text) {
        if (auto* label = find<Label>(name)) label->setString(text);
    }
};

bool ServerListView::init(const Characters& players, const Servers& servers, const std::string& current) {
    for (int sheet : {8, 3, 5, 6}) CCLoadSprite::doResourceByNewUIIndex(sheet, true);
    // Lends only its size, to which the gap adds 5 in height; it is never added to the view.
    auto* pattern = CCCommonUtils::createNode("Server_selectioncell.csb");
    auto* layout = CCCommonUtils::createNode("Server_selection.csb");
    auto* panel = layout ? layout->findNode("Panel_1") : nullptr;
    if (!pattern || !panel) return false;
    addChild(layout);
    m_rowSize = pattern->getContentSize();
    m_rowSize.height += gap;

    // A headline has just a name, which is a text key. Its empty ip and id mark it for setData and
    // tableCellTouched.
    auto addHeadline = [this](const char* text) { m_rows.emplace_back().server.name = text; };
    addHeadline("105211");
    for (auto& [id, character] : players) {
        auto server = servers.find(id);
        // Characters on a server that isn't listed are left out.
        if (server != servers.end()) m_rows.push_back({server->second, id == current});
    }
    addHeadline("132023");
    // Runs against the map's order. A listed server with a character of the player thus appears in
    // both parts.
    for (auto& [id, server] : servers | std::views::reverse) m_rows.push_back({server});

    auto* table = TableView::create(this, panel->getContentSize());
    table->setTableDelegate(this);
    panel->addChild(table);
    setModelLayerTouchPriority(-1);
    // Posts an empty id: a touch that reaches this callback picks no server.
    setModelLayerTouchCallback([](Touch*) { choose(""); });
    return true;
}

TableViewCell* ServerListView::tableCellAtIndex(TableView* table, ssize_t index) {
    auto* cell = static_cast<ServerListInfoCell*>(table->dequeueCell());
    if (!cell) cell = make<ServerListInfoCell>();
    cell->setData(m_rows[size_t(index)]);
    return cell;
}

void ServerListView::tableCellTouched(TableView*, TableViewCell* cell) {
    auto& server = m_rows[size_t(cell->getIdx())].server;
    // Headlines have no id, so a tap on one does nothing.
    if (!server.id.empty()) choose(server.id);
}
