/*
 * Lists the mines of the player's friends with a button to help in each, a button that calls the
 * friends, and the names of the helpers. askForAll starts two separate chains: the network finds
 * the friends who play and askForFriends then asks for their mines, while askForHelpers asks for
 * the names. Each answer is stored and the whole list is rebuilt by showAll, so the answers may
 * come in either order. The mines lie in events(), the helpers in the view.
 */
#include "game/events/views/MineFriendsView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/channel/FBUtilies.h"
#include "game/events/ActivityController.h"
#include "game/events/commands/MineCommands.h"
#include "game/events/News.h"
#include "game/net/CommandBase.h"
#include "game/net/SendAndThen.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/texts/events/EventScreens.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/lists/ParchmentRows.h"

using namespace engine;

namespace {

const Array* minesOfFriends() { return events().mineHelpList.get(); }
/// The name by which the player's friends know him.
std::string ownName() { return OutsideAccount::facebook.shownName(); }

/// A line of text with a button.
class MineFriendRow : public ListRow {
public:
    MineFriendRow() { setLayout("MineFriendRow"); }

    // The row knows nothing of what its button does. It keeps `run` for later taps, so whatever
    // that captures must still be valid then.
    void setData(const std::string& text, const std::string& titleKey, bool isEnabled, const std::function<void()>& run) {
        m_text->setString(text);
        CCCommonUtils::setButtonTitle(m_button, textFor(titleKey));
        m_button->setEnabled(isEnabled);
        m_run = run;
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_text, m_button));
        layout.handler("onClick", this, &MineFriendRow::onClick);
    }
    void onClick() {
        auto run = m_run;  // may fill the row anew
        run();
    }

    std::function<void()> m_run;
    CCSafeObject<Label> m_text;
    CCSafeObject<ControlButton> m_button;
};

}  // namespace

bool MineFriendsView::init() {
    if (!TipsBoard::init(textFor(Text::minesOfFriends), "")) return false;
    m_network = make<SignInFriends>();
    // The view owns the network object, so a strong reference back to the view would keep both
    // alive for good. With a weak one, a change that comes after the view has gone does nothing.
    m_network->onChange = [self = Weak(this)] {
        if (self) self->askForFriends();
    };
    fillBy(&MineFriendsView::askForAll);
    observe(News::friendHelped, &MineFriendsView::showAll);
    return true;
}

void MineFriendsView::askForAll() {
    // Shown before anything is asked, so that the player sees what is known already, or the offer
    // to connect, while the answers are on their way.
    showAll();
    if (!isFacebookConnected()) return;
    m_network->askNetwork();
    askForHelpers();
}

/// Asks for the friends' mines. Only those who play have one.
void MineFriendsView::askForFriends() {
    std::vector<std::string> ids;
    for (auto& person : m_network->playing()) ids.push_back(person->id);
    // With nobody to ask about, no command is sent and the list is only drawn again.
    if (ids.empty()) return showAll();
    sendAndWait(new FBMineFriendsCommand(joined(ids, ",")), m_list, this, &MineFriendsView::takeFriends);
}

void MineFriendsView::askForHelpers() { sendAndThen(new MineHelpInfoCommand, this, &MineFriendsView::takeHelpers); }

void MineFriendsView::takeFriends(NetResult* result) {
    events().mineHelpList = result->getParams()->array("list");
    showAll();
}

void MineFriendsView::takeHelpers(NetResult* result) {
    // The answer holds the full list, so the old names are dropped; otherwise each further request
    // would show them twice.
    m_helpers.clear();
    for (auto* helper : recordsOf(result->getParams()->array("list"))) m_helpers.push_back(helper->text("name"));
    showAll();
}

void MineFriendsView::showAll() {
    ListRows rows;
    if (isFacebookConnected()) addFriends(rows);
    else rows.add<MineFriendRow>(textFor(Text::mineConnectFirst), Text::mineConnect, true, [] { FBUtilies::fbLogin(); });
    m_list->show(std::move(rows));
}

void MineFriendsView::addFriends(ListRows& rows) {
    for (auto* mine : recordsOf(minesOfFriends())) {
        auto person = std::ranges::find(m_network->playing(), mine->text("fId"), &FBFriendInfo::id);
        // A mine gets a row only if its owner is among the playing friends, because the name comes
        // from there. Until the network has answered, mines known from before are passed over.
        if (person == m_network->playing().end()) continue;
        // Server and uid are copied into the button's action, since the list of mines may have
        // been replaced by the time it is tapped.
        rows.add<MineFriendRow>((*person)->name, Text::mineHelpFriend, mine->flag("help"),
                                [this, server = mine->integer("server"), uid = mine->text("gUid")] {
                                    send(new FBMineHelpCommand(server, uid, ownName()), Text::mineWorkerSent);
                                });
    }
    // showAll passes the rows in empty, so they are still empty here only if no friend's mine was
    // added. The test must therefore stay ahead of the helpers' title.
    if (rows.empty()) rows.add<ParagraphRow>(textFor(Text::mineNoneOfFriends));
    else rows.add<MineFriendRow>(textFor(Text::mineCallAllFriends), Text::mineCall, true, [this] { callFriends(); });
    rows.add<TitleRow>(textFor(Text::mineHelpers));
    for (auto& name : m_helpers) rows.add<ParagraphRow>(name);
    if (m_helpers.empty()) rows.add<ParagraphRow>(textFor(Text::mineNoHelpers));
}

void MineFriendsView::callFriends() {
    // The two lists run in step, each uid at the same place as its server: mine "a" on server 3
    // and mine "b" on 7 are sent as "a,b" and "3,7".
    std::vector<std::string> uids, servers;
    for (auto* mine : recordsOf(minesOfFriends())) {
        uids.push_back(mine->text("gUid"));
        servers.push_back(mine->text("server"));
    }
    send(new FBMineCallHelpCommand(joined(uids, ","), joined(servers, ","), ownName()), Text::mineFriendsCalled);
}

/// Sends a command that may change the lists, and asks for them anew after it.
void MineFriendsView::send(CommandBase* command, const char* thanks) {
    command->waitOver(m_list);
    sendAndHear(command, this, [this, thanks](NetResult* result) {
        // The thanks need a success, but the lists are asked for after a failure too, as what is
        // shown may then be out of date.
        if (result->isSuccess()) CCCommonUtils::flyWarning(textFor(thanks));
        askForAll();
    });
}
