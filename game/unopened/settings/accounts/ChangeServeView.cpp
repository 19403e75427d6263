/*
 * Lets the user type or pick a server's address and move there. `init` shows the stored account
 * and asks for the list. The answer fills `m_servers`, and a tap on a row copies that server into
 * the three address fields. `onChangeClick` reads only the fields, so a typed address works like a
 * chosen one. With a player's uid the switch happens at once, otherwise `GMCommand` asks the game
 * server first.
 */
#include "game/unopened/settings/accounts/ChangeServeView.h"

#include "engine/system/Json.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/Settings.h"
#include "game/login/ServerAccount.h"
#include "game/models/lord/PlayerGrade.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Community.h"
#include "game/ui/hints/Hints.h"
#include "game/unopened/settings/accounts/GMCommand.h"

using namespace engine;

namespace {

class ServerGroupCell : public ListRow {
public:
    ServerGroupCell() { setLayout("ChangeSeverCell"); }

    void setData(const ServerGroup& server, int selected) {
        m_name->setString(server.name);
        m_chosen->setVisible(getIdx() == selected);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_chosen, m_name)); }

    CCSafeObject<NineSlice> m_chosen;
    CCSafeObject<Label> m_name;
};

ServerGroup serverOf(const Dictionary* entry) {
    // A missing number becomes -1, as in an empty `ServerGroup`, and so differs from a real 0.
    auto number = [&](const char* key) { return entry->text(key).empty() ? -1 : entry->integer(key); };
    return {entry->text("name"), entry->text("zone"), entry->text("ip"), number("port"), number("id")};
}

}  // namespace

bool ChangeServeView::init() {
    if (!setLayout("ChangeSeverView")) return false;
    setTitleName("ChangeServer");
    m_uidLine->setVisible(player().gmFlag == PlayerGrade::Tester);
    m_list = ListView::create(m_listHolder);
    m_list->onRowTap([this](int index) { choose(index); });
    showCurrent();
    askForServers();
    return true;
}

void ChangeServeView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_ipField, m_portField, m_zoneField, m_uidLine, m_uidField, m_changeBtn, m_current, m_listHolder));
    layout.handler("onChangeClick", this, &ChangeServeView::onChangeClick);
}

void ChangeServeView::askForServers() {
    auto& address = Settings::shared().testerListAddress;
    logInfo("change URL: {}", address);
    // Without a list the fields can still be filled by hand.
    if (address.empty()) return;
    HttpClient::shared().send({.url = address, .method = "POST"}, this,
                              [this](const HttpAnswer& answer) { takeServers(answer); });
}

void ChangeServeView::takeServers(const HttpAnswer& answer) {
    logInfo("response code: {}", answer.status);
    if (!answer.succeeded()) return logInfo("response failed!\nerror buffer: {}", answer.error);
    // Entries are added to those already there. A second request in the same view would list the
    // servers twice unless `m_servers` were cleared first.
    for (auto* entry : recordsOf(parseJsonDictionary(answer.body)->array("serverList"))) m_servers.push_back(serverOf(entry));
    showServers(-1);
    // Shown again because the current server's name can be found only now that the list is here.
    showCurrent();
}

void ChangeServeView::showServers(int selected) { m_list->show<ServerGroupCell>(m_servers, selected); }

void ChangeServeView::showCurrent() {
    auto account = ServerAccount::stored();
    m_current->setString(fmt::format("curServer:{}\ncurIP:{}\ncurPort:{}\ncurZone:{}\ncurGameUid:{}", serverAt(account.ip).name,
                                     account.ip, account.port, account.zone, account.gameUid));
}

ServerGroup ChangeServeView::serverAt(const std::string& ip) const {
    // Port and zone are not compared: of several servers with one ip, the first is taken.
    auto server = std::ranges::find(m_servers, ip, &ServerGroup::ip);
    return server == m_servers.end() ? ServerGroup() : *server;
}

void ChangeServeView::choose(int index) {
    // Rows stand in the order of `m_servers`, so the row's index is also the server's.
    auto& server = m_servers[size_t(index)];
    m_ipField->setText(server.ip);
    m_portField->setText(std::to_string(server.port));
    m_zoneField->setText(server.zone);
    showServers(index);
}

void ChangeServeView::onChangeClick() {
    auto account = ServerAccount::stored();
    account.ip = m_ipField->getText();
    account.zone = m_zoneField->getText();
    account.port = intOf(m_portField->getText());
    if (!account.hasAddress()) {
        if (m_uidField->getText().empty()) return CCCommonUtils::flyWarning(textFor(Text::kingdomHasNoAddress));
        // Drops whatever was typed of an incomplete address, so that ip, port and zone come from
        // one server.
        account = ServerAccount::stored();  // another character on this server
    }
    // Replaces the stored uid even with an empty one, so that the old character is not taken along
    // to the new server.
    account.gameUid = m_uidField->getText();
    if (!account.gameUid.empty()) {
        logInfo(">>> {} {} {}", account.ip, account.port, account.zone);
        return GMCommand::switchTo(account);
    }
    // An ip that is not in the list sends -1 as the server's id.
    sendAndWait(new GMCommand(serverAt(account.ip).id, account), m_changeBtn);
}
