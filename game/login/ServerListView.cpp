/*
 * Builds the list of servers that a player sees before the log-in and turns a tap into news.
 * `init` sorts the characters by server, puts a row for each whose server is known under the first
 * headline, and adds all servers under the second. A row keeps the ids that it was given, so
 * `onTapped` can post them without asking the view. Closing takes the same path through `choose`,
 * but with an empty server. `showServerState` and `describePlace` depend on nothing in the view,
 * so other screens can use them too.
 */
#include "game/login/ServerListView.h"

#include "engine/input/EventDispatcher.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Strings.h"
#include "game/login/News.h"
#include "game/texts/Login.h"
#include "game/ui/lists/ListView.h"

#include <algorithm>
#include <fmt/format.h>
#include <ranges>
#include <utility>

using namespace engine;

namespace {

void choose(const std::string& server) { post(News::serverChosen, TextValue::create(server)); }

/// Servers are sorted by their numbers: as texts, 10 would stand before 9.
std::pair<int, std::string> orderOf(const std::string& server) { return {intOf(server), server}; }

/// Sorts characters by their servers. Of several on one server the preferred one, which was the last, comes first.
ServerListView::Characters byServer(ServerListView::Characters characters) {
    // The stable sort keeps the order of characters on the same server, so reversing first puts
    // the last of them in front. A on 9, B on 10 and C on 9 become C, B, A, and then C, A, B.
    std::ranges::reverse(characters);
    std::ranges::stable_sort(characters, {}, [](auto& character) { return orderOf(character.server); });
    return characters;
}

std::vector<logoServerListInfo> newestFirst(const ServerListView::Servers& servers) {
    std::vector<logoServerListInfo> sorted;
    for (auto& [id, server] : servers) sorted.push_back(server);
    // The highest number counts as the newest, so 10 stands before 9. Ids with equal numbers are
    // ordered by their texts, also downwards.
    std::ranges::sort(sorted, std::greater(), [](auto& server) { return orderOf(server.id); });
    return sorted;
}

/// A headline in the list of servers.
class HeadlineRow : public ListRow {
public:
    HeadlineRow() { setLayout("ServerListHeadline"); }
    void setData(const std::string& text) { m_text->setString(text); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_text)); }

    CCSafeObject<Label> m_text;
};

/// A server that a tap chooses, or a character there.
class ServerListInfoCell : public ListRow {
public:
    ServerListInfoCell() { setLayout("Server_selectioncell.csb"); }

    // Without a character the row stands for the server alone: the empty `gameUid` selects the
    // short description here, and keeps `onTapped` from posting a character.
    void setData(const logoServerListInfo& server, bool isCurrent, const logoPlayerListInfo& character = {}) {
        m_id = server.id;
        m_gameUid = character.gameUid;
        m_number->setString(describePlace(server, m_gameUid.empty() ? nullptr : &character));
        m_name->setString(server.name);
        m_current->setString(isCurrent ? textFor(Text::youAreInKingdom) : "");
        showServerState(m_state, server.state);
        m_leaf->setVisible(server.state == "free");
    }
    void onTapped() override {
        // The character has to be posted before the server, because the choice of a server is what
        // ends the view.
        if (!m_gameUid.empty()) post(News::characterChosen, TextValue::create(m_gameUid));
        choose(m_id);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("Text_1", m_state);
        layout.member("Text_2", m_number);
        layout.member("Text_3", m_name);
        layout.member("Text_4", m_current);
        layout.member("Image_2", m_leaf);
    }

    std::string m_id, m_gameUid;
    CCSafeObject<Label> m_state, m_number, m_name, m_current;
    CCSafeObject<Node> m_leaf;
};

}  // namespace

void showServerState(Label* label, std::string_view state) {
    struct Look {
        const char* text;
        Color3 color;
    };
    // The transparent comparison `std::less<>` lets `find` take the `string_view` as it is,
    // without building a string.
    static const std::map<std::string, Look, std::less<>> looks{
        {"free", {Text::kingdomIsOpen, {54, 96, 59}}},
        {"busy", {Text::kingdomIsBusy, {59, 31, 8}}},
        {"hot", {Text::kingdomIsFull, {116, 9, 5}}},
        {"repair", {Text::kingdomIsClosed, {116, 9, 5}}},
    };
    // A state that is not in the table empties the label and leaves its colour alone.
    auto look = looks.find(state);
    label->setString(look == looks.end() ? "" : textFor(look->second.text));
    if (look != looks.end()) label->setColor(look->second.color);
}

std::string describePlace(const logoServerListInfo& server, const logoPlayerListInfo* character) {
    auto number = textFor(Text::numberedKingdom, server.id);
    // A character without a level is treated like none at all, even if he has a name. With a level
    // but no name, the level stands alone after the dash.
    if (!character || character->level.empty()) return number;
    auto level = levelText(character->level);
    return fmt::format("{} – {}", number, character->name.empty() ? level : character->name + " " + level);
}

bool ServerListView::init(const Characters& players, const Servers& servers, const std::string& current) {
    if (!setLayout("Server_selection.csb")) return false;

    ListRows rows;
    rows.add<HeadlineRow>(textFor(Text::whereYouPlay));
    std::string lastServer;
    for (auto& character : byServer(players)) {
        // `exchange` returns the server of the character before, so this is true for the first of
        // each group. For C on 9, A on 9 and B on 10 it gives true, false, true. Thus one row at
        // most is marked as the current place, though several characters may live there.
        bool isPreferred = std::exchange(lastServer, character.server) != character.server;
        // A character whose server is not in the list gets no row. Without this test `at` would
        // throw.
        if (!servers.contains(character.server)) continue;
        rows.add<ServerListInfoCell>(servers.at(character.server), isPreferred && character.server == current, character);
    }
    rows.add<HeadlineRow>(textFor(Text::allKingdoms));
    // In the full list no row is marked as current; the mark belongs to the characters above.
    rows.addAll<ServerListInfoCell>(newestFirst(servers), false);
    ListView::create(m_listPlace)->show(std::move(rows));

    setAnchorPoint({});
    setModelLayerTouchPriority(-1);
    setModelLayerTouchCallback([this](Touch*) { onCloseClick(); });
    // Back closes the view like a tap beside the list. For other keys the listener does nothing
    // and returns false.
    EventDispatcher::shared().addKeyListener(this, [this](Key key) {
        if (key == Key::Back) onCloseClick();
        return key == Key::Back;
    });
    return true;
}

void ServerListView::bindLayout(LayoutBinder& layout) {
    layout.member("Panel_1", m_listPlace);
    layout.handler("onCloseClick", this, &ServerListView::onCloseClick);
}

void ServerListView::onCloseClick() { choose(""); }
