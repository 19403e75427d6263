/*
 * Declares the popup that lists hourly income by resource: create passes the building key to init,
 * which loads the layout, builds the list on its nodes and has showIncome fill it.
 */
#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// What the city yields in an hour, resource by resource.
class MainCityView : public PopupBaseView {
public:
    static MainCityView* create(int buildingKey) { return engine::makeInitialised<MainCityView>(buildingKey); }
    bool init(int buildingKey);

private:
    void bindLayout(engine::LayoutBinder& layout) override { layout.members(BY_NAME(m_board, m_infoList)); }
    void showIncome();

    int m_buildingKey = 0;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_board, m_infoList;
};
