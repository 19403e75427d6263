/*
 * A popup whose rows are made once in init, while a timer rewrites its clock line each second; the
 * tutorial asks it for the node of a step.
 */
#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The settings: a tile for each, and the game's clock.
class SettingPopUpView : public PopupBaseView {
public:
    static SettingPopUpView* create() { return engine::makeInitialised<SettingPopUpView>(); }
    bool init();
    ~SettingPopUpView() override;

    engine::Node* getGuideNode(std::string_view name) const;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onTimer();

    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_listContainer;
    CCSafeObject<engine::Label> m_timeText;
};
