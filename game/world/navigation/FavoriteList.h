#pragma once

#include "game/ui/controls/Tabs.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The player's bookmarks, to go to, rename, share and delete.
class FavoriteList : public PopupBaseView {
public:
    static FavoriteList* create() { return engine::makeInitialised<FavoriteList>(); }
    bool init();

    void askToDelete(int index, int kingdom);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    void onClickButtonTab(int tab);

    void fill();
    void onBookmarks();
    void refresh();

    Tabs m_tabs;
    std::vector<CCSafeObject<engine::ControlButton>> m_buttons{4};  // all, then one for each kind
    CCSafeObject<engine::Node> m_subNode, m_noFavoTxt;
    CCSafeObject<ListView> m_list;
};
