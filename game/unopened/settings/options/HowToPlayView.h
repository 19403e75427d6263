#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// The rules of the game, in headings and paragraphs with pictures.
class HowToPlayView : public PopupBaseView {
public:
    static HowToPlayView* create() { return engine::makeInitialised<HowToPlayView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onCloseClick() { goBack(); }

    CCSafeObject<engine::Node> m_list;
};
