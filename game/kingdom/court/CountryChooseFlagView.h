/*
 * Keeps the king's choice apart from the banner that the kingdom flies, so that a late reply does
 * not undo a tap and the button works only for a real change.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/net/NetResult.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The king chooses the kingdom's banner among the flags of countries.
class CountryChooseFlagView : public PopupBaseView {
public:
    static CountryChooseFlagView* create() { return engine::makeInitialised<CountryChooseFlagView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForCurrent();
    void takeCurrent(NetResult* result);
    void choose(const std::string& banner);
    void onChangeClick();
    void change();

    // The two are equal until the king taps a different flag.
    std::string m_selected, m_current;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_listContainer;
    CCSafeObject<engine::ControlButton> m_changeBtn;
};
