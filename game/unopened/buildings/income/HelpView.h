#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// The frame of a building's table of levels, with nothing in it.
class HelpView : public PopupBaseView {
public:
    static HelpView* create() { return engine::makeInitialised<HelpView>(); }
    bool init() { return setLayout("BuildMoreInfoView") != nullptr; }

private:
    void bindLayout(engine::LayoutBinder& layout) override { layout.handler("onCloseClick", this, &HelpView::closeSelf); }
};
