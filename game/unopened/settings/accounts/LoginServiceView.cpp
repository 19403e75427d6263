/*
 * Lists the kingdoms kept in `state().serverList`, and asks the web for them only when that list
 * is empty. An answer is turned into `ServerInfo` records, stored there and drawn, so a view
 * opened later can draw them without a request. A tap on a row leads to `switchTo`, which stores
 * the new address, leaves the present server and then shows the dialog about quitting the game.
 */
#include "game/unopened/settings/accounts/LoginServiceView.h"

#include "engine/system/Json.h"
#include "game/app/GameController.h"
#include "game/base/java/CCDevice.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/login/ServerAccount.h"
#include "game/login/ServerList.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/models/world/ServerInfo.h"
#include "game/net/NetController.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Login.h"
#include "game/texts/lord/Community.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/lists/TextRow.h"

using namespace engine;

namespace {

/// The list on the web has names of its own, and the log-in finds out by itself who plays where.
ServerInfo listedServer(const Dictionary* entry) {
    ServerInfo server(entry);
    readFilled(entry, {{"new", server.bNew}, {"recommend", server.bRecommend}});
    server.gameUid.clear();
    return server;
}

/// Several kingdoms may share a machine, and each may be reached under more than one address.
bool isCurrent(const ServerInfo& server) { return server.zone == transport().getZone(); }

void switchTo(const ServerInfo& server) {
    // Covers both rows of the present kingdom, under its own heading and in the full list.
    if (isCurrent(server)) return;
    auto account = ServerAccount::stored();
    account.ip = server.ip;
    account.zone = server.zone;
    account.port = server.port;
    // Empty for a server from the web list, so the uid of the old kingdom is not kept with the new
    // address.
    account.gameUid = server.gameUid;
    // Must come before `moveThere`, so that an unusable address changes nothing and the player
    // stays connected.
    if (!account.hasAddress()) return CCCommonUtils::flyWarning(textFor(Text::kingdomHasNoAddress));
    account.moveThere();
    transport().leave();  // this city is not known there
    YesNoDialog::showVariableTitle(textFor(Text::askToLeaveGame), Callback::create(&theGame(), &GameController::quitGame), "OK",
                                   true);
}

class ServerListCell : public ListRow {
public:
    ServerListCell() { setLayout("servercell"); }

    void setData(const ServerInfo& server) {
        // The row keeps a copy, so a later tap does not depend on the shared list.
        m_server = server;
        m_ipText->setString(server.name);
        // A negative level leaves the text blank, while 0 is still shown as a level.
        m_levelText->setString(server.level < 0 ? "" : levelText(server.level));
    }

    void onTapped() override { switchTo(m_server); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_ipText, m_levelText)); }

    ServerInfo m_server;
    CCSafeObject<Label> m_ipText, m_levelText;
};

}  // namespace

bool LoginServiceView::init() {
    if (!setLayout("LoginService")) return false;
    setTitleName(textFor(Text::kingdomList));
    m_list = ListView::create(m_listNode);
    if (state().serverList.empty()) askForServers();
    else showTableView();
    return true;
}

void LoginServiceView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_listNode)); }

void LoginServiceView::askForServers() {
    // The device's id is escaped because a character such as "&" would otherwise end the parameter
    // early.
    auto url = fmt::format("{}?uuid={}&gmFlag={}&loginFlag=0", ServerList::page(), escapeForUrl(CCDevice::getDeviceUid()),
                           player().gmFlag);
    HttpClient::shared().send({.url = url, .method = "POST"}, this,
                              [this](const HttpAnswer& answer) { onGetServerList(answer); });
}

void LoginServiceView::onGetServerList(const HttpAnswer& answer) {
    // A failure leaves the shared list empty, so the next opening of this view asks again.
    if (!answer.succeeded()) return ServerList::logFailure(answer);
    auto* reply = parseJsonDictionary(answer.body);
    int place = 0;
    // The key is the place in the reply, not the server's id: three entries are stored under 0, 1
    // and 2.
    for (auto* entry : recordsOf(reply->array("serverList"))) state().serverList[place++] = listedServer(entry);
    showTableView();
}

void LoginServiceView::showTableView() {
    auto servers = state().serverList | std::views::values;
    ListRows rows;
    rows.add<TextRow>(textFor(Text::whereYouPlay), TextRow::Heading);
    // The present kingdom is picked out by its zone and appears again in the full list below. If
    // none matches, its heading stands without a row.
    if (auto current = std::ranges::find_if(servers, isCurrent); current != servers.end()) rows.add<ServerListCell>(*current);
    rows.add<TextRow>(textFor(Text::kingdomList), TextRow::Heading);
    rows.addAll<ServerListCell>(servers);
    m_list->show(std::move(rows));
}
