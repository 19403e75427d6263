/*
 * Declares the popup for one kind of status, which `init` fixes for good, with a list of items and
 * a bar for the time left that are brought up to date separately.
 */
#pragma once

#include "engine/widgets/Label.h"
#include "game/ui/controls/SparkBar.h"
#include "game/ui/popups/PopupBaseView.h"

class ListView;

/// The items that start one kind of status, below the time that is left of it.
class UseItemStatusView : public PopupBaseView {
public:
    static UseItemStatusView* create(int kind, std::string_view title, std::string_view description) {
        return engine::makeInitialised<UseItemStatusView>(kind, title, description);
    }
    bool init(int kind, std::string_view title, std::string_view description);
    HudTitle hudTitle() const override { return HudTitle::Goods; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    // Fills the list on each entry, so that the counts are fresh when the popup comes back.
    void onEnter() override { refeashData(); }
    void refeashData();
    void updateTime();
    void showTimeBar(bool isShown);

    int m_kind = 0;
    CCSafeObject<engine::Node> m_infoList, m_timeNode, m_barNode;
    CCSafeObject<engine::Label> m_descriptionText;
    CCSafeObject<SparkBar> m_bar;
    engine::Weak<ListView> m_list;
};
