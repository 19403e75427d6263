#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Where the income of one resource comes from: the bonuses by their source, and each building that yields it.
class MainCityMoreView : public PopupBaseView {
public:
    static constexpr int noResource = -1;  // shows only the head

    static MainCityMoreView* create(int /*buildingKey*/, int resource) {
        return engine::makeInitialised<MainCityMoreView>(resource);
    }
    bool init(int resource);
    void doWhenClose() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showIncome();
    void followIncome();

    int m_resource = noResource;
    int64_t m_shownTotal = 0;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_board, m_infoList;
};
