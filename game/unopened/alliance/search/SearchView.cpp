/*
 * Searches for lords or alliances by name and shows the finds page by page. A press on the search
 * button or a pull at the end of the list leads to request(), which sends a command for the
 * selected tab; takeReply() hands the answer to the SearchResults of the tab that asked and fills
 * the list anew. Both tabs share the list and m_wheel, which stands for the one request that may
 * be under way. A last row below the finds tells how the search stands.
 */
#include "game/unopened/alliance/search/SearchView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/SearchCommands.h"
#include "game/alliance/joining/AllianceFacts.h"
#include "game/base/LocalController.h"
#include "game/base/text/RefusalText.h"
#include "game/net/CommandBase.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/texts/mail/Mailbox.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/FittedText.h"
#include "game/unopened/alliance/search/SearchResultViews.h"
#include "game/world/TileTexts.h"

using namespace engine;

namespace {

// The values index statusKeys and m_results and give the order of the tab buttons in init, so all
// of these must change together.
enum SearchTab : int { Players, Alliances };

/// By tab and status.
constexpr const char* statusKeys[][6] = {{nullptr, Text::pullForMore, Text::lordSearchFoundMore, Text::searchIsComplete,
                                          Text::lordSearchFoundNone, Text::lordSearchTooShort},
                                         {nullptr, Text::pullForMore, Text::allianceSearchFoundMore, Text::searchIsComplete,
                                          Text::allianceSearchFoundNone, Text::allianceSearchTooShort}};

// Unknown has no key and gives an empty text. The shortest length is passed to every other text,
// whether or not it has a place for it.
std::string statusText(int tab, SearchResults::Status status) {
    auto* key = statusKeys[tab][status];
    return key ? textFor(key, std::to_string(SearchResults::shortestKey)) : "";
}

/// A result, which is grey under the finger. Its ground shares its touches with the list, which tells when the row is tapped.
class SearchCell : public ListRow {
protected:
    // Subclasses with parts of their own must call this too, or m_clickNode stays unbound and
    // greyUnderFinger has nothing to work on.
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_clickNode)); }

    void greyUnderFinger() {
        m_clickNode->setTouchHandler([](Widget* ground, TouchEvent event) {
            // Any event other than these two turns the ground white again, so a cancelled touch
            // does not leave the row grey.
            bool isHeld = event == TouchEvent::Began || event == TouchEvent::Moved;
            ground->setColor(isHeld ? Color3{128, 128, 128} : white);
        });
    }

private:
    CCSafeObject<Widget> m_clickNode;
};

class SearchPlayerCell : public SearchCell {
public:
    // The layout is set here and not in SearchCell: while a base constructor runs, a virtual call
    // does not reach this class's bindLayout. greyUnderFinger comes second because it needs the
    // bound m_clickNode.
    SearchPlayerCell() {
        setLayout("SearchPlayerCell");
        greyUnderFinger();
    }

    void onTapped() override { openPopup(SearchPlayerInfoBtnView::create(m_player)); }

    void setData(PlayerSearchInfo* found) {
        m_player = found;
        auto& player = *m_player;
        // A player without a picture has an empty `pic` or "0"; both lead to "g044_middle.png".
        showIcon(m_playerIconNode, (player.pic.empty() || player.pic == "0" ? "g044" : player.pic) + "_middle.png", 110);
        showFitted(m_playerNameLabel, player.name);
        showFitted(m_myAlliNameLabel, player.abbr.empty() ? textFor(Text::foundLordWithoutAlliance) : player.abbr);
        // A negative serverId means that no kingdom is known, so the bare caption is shown instead
        // of a number.
        m_kingdomLabel->setString(player.serverId < 0 ? textFor(Text::kingdomCaption) : kingdomText(player.serverId));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        SearchCell::bindLayout(layout);
        layout.members(BY_NAME(m_playerIconNode, m_playerNameLabel, m_myAlliNameLabel, m_kingdomLabel));
    }

    CCSafeObject<PlayerSearchInfo> m_player;
    CCSafeObject<Node> m_playerIconNode;
    CCSafeObject<Label> m_playerNameLabel, m_myAlliNameLabel, m_kingdomLabel;
};

class SearchAllianceCell : public SearchCell {
public:
    SearchAllianceCell() {
        setLayout("SearchAllianceCell");
        greyUnderFinger();
    }

    void onTapped() override { openFullView(SearchAllianceInfoView::create(m_alliance)); }

    void setData(AllianceInfo* alliance) {
        m_alliance = alliance;
        m_facts.show(*alliance);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        SearchCell::bindLayout(layout);
        m_facts.bind(layout);
    }

    CCSafeObject<AllianceInfo> m_alliance;
    AllianceFacts m_facts;
};

class SearchStatusCell : public ListRow {
public:
    SearchStatusCell() { setLayout("SearchStatusCell"); }
    void setData(const std::string& text) { m_tipLabel->setString(text); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_tipLabel)); }

    CCSafeObject<Label> m_tipLabel;
};

// This and addAlliance have the signature that takePage expects, so that SearchResults need not
// know which kind of row it collects.
void addPlayer(ListRows& rows, const Dictionary* entry) { rows.add<SearchPlayerCell>(make<PlayerSearchInfo>(entry)); }

void addAlliance(ListRows& rows, const Dictionary* entry) { rows.add<SearchAllianceCell>(allianceFrom(entry)); }

}  // namespace

bool SearchView::init() {
    if (!setLayout("SearchView")) return false;
    setTitleName(textFor(Text::searchLordsAndAlliances));
    m_editBox->setCapitals(Capitals::Sentences);
    m_editBox->setReturnButton(m_searchBtn);
    m_list = ListView::create(m_listNode);
    m_list->onPullAtEnd([this] { loadMore(); });
    // The list must exist before this, because showTab, which the tabs are given to call, fills
    // and scrolls it.
    m_tabs.bind(this, {m_playerBtn, m_allianceBtn}, &SearchView::showTab);
    m_tabs.select(Players);
    return true;
}

void SearchView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_playerBtn, m_allianceBtn, m_editBox, m_searchBtn, m_listNode));
    layout.handler("onClickSearchBtn", this, &SearchView::onClickSearchBtn);
}

// The tab's number is not needed, as results() asks m_tabs for the selected one.
void SearchView::showTab(int) {
    showResults();
    m_list->scrollToStart();
}

void SearchView::showResults() {
    // A copy, so that the status row joins only what is shown. In `found` it would be counted as a
    // find and upset both the status and the next page.
    ListRows rows = results().found;
    rows.add<SearchStatusCell>(statusText(m_tabs.selected(), results().status()));
    m_list->show(std::move(rows));
}

void SearchView::onClickSearchBtn() {
    // One request at a time, whichever tab it came from.
    if (m_wheel) return;
    auto key = m_editBox->getText();
    // The length is in bytes: "ab" is refused, while a single character that takes three bytes in
    // UTF-8 passes.
    if (key.size() < SearchResults::shortestKey) {
        // Dropping the old finds also empties the key, so the status becomes KeyTooShort and the
        // earlier key can be searched for again.
        results() = {};
        showResults();
        YesNoDialog::showYesDialog(statusText(m_tabs.selected(), SearchResults::KeyTooShort));
    } else if (key != results().key) {
        // Reached only when the key differs from that of the tab's results, so a second press with
        // the same text sends nothing.
        request(key, 1);
    }
}

void SearchView::loadMore() {
    // The page follows from the number of rows, so a second pull before the reply would ask for
    // the same page and add its rows twice; m_wheel prevents that.
    if (int page = results().nextPage(); page > 0 && !m_wheel) request(results().key, page);
}

void SearchView::request(const std::string& key, int page) {
    // Kept for the reply, since the player may change tabs while he waits.
    int tab = m_tabs.selected();
    // The wheel doubles as the sign of a request under way. It is set before sending, so that a
    // reply can only clear it afterwards.
    m_wheel = Waiting::showWheel(m_listNode);
    // The cast gives both branches one type; pointers to two different commands have none in
    // common for the conditional operator.
    auto* command = tab == Players ? static_cast<CommandBase*>(new SearchPlayerCommand(key, page))
                                   : new SearchAllianceCommand(key, page);
    command->waitOver(m_searchBtn);
    sendAndHear(command, this, [this, tab](NetResult* result) { takeReply(tab, result); });
}

void SearchView::takeReply(int tab, NetResult* result) {
    // Cleared before any return, or a failed request would block every later search.
    m_wheel = nullptr;
    auto* params = result->getParams();
    if (params->has("errorCode")) CCCommonUtils::flyWarning(refusalText(params->text("errorCode")));
    if (!result->isSuccess()) return;
    // Stored under the tab that asked, while showResults() below shows the selected one, which may
    // be the other.
    m_results[size_t(tab)].takePage(params, tab == Players ? addPlayer : addAlliance);
    showResults();
}
