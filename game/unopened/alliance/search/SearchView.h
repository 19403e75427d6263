/*
 * Declares a popup in which two tabs share one list, one text field and one request at a time. A
 * null m_wheel means that a new request may start.
 */
#pragma once

#include "engine/widgets/EditBox.h"
#include "game/base/CCSafeObject.h"
#include "game/net/NetResult.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/unopened/alliance/search/SearchResults.h"

/// The search for players and for alliances by name. Each tab keeps what it has found.
class SearchView : public PopupBaseView {
public:
    static SearchView* create() { return engine::makeInitialised<SearchView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showTab(int);
    void showResults();
    void onClickSearchBtn();
    void loadMore();
    void request(const std::string& key, int page);
    void takeReply(int tab, NetResult* result);
    // Follows the selected tab, so a reply, which may belong to the other tab, must not be stored
    // through it.
    SearchResults& results() { return m_results[size_t(m_tabs.selected())]; }

    Sheets m_sheets{Sheet::common(7)};
    Tabs m_tabs;
    // Indexed by the tab's number, 0 for players and 1 for alliances.
    std::array<SearchResults, 2> m_results;
    CCSafeObject<engine::Object> m_wheel;  // while a request is under way
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::ControlButton> m_playerBtn, m_allianceBtn, m_searchBtn;
    CCSafeObject<engine::EditBox> m_editBox;
    CCSafeObject<engine::Node> m_listNode;
};
