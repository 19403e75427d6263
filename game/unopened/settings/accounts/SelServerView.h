#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// Asks whether a new character is to begin in the present kingdom or in a new one.
class SelServerView : public PopupBaseView {
public:
    using Handler = std::function<void(bool onOldServer)>;

    static SelServerView* create(Handler onChoice) { return engine::makeInitialised<SelServerView>(std::move(onChoice)); }
    bool init(Handler onChoice);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onOldClick() { choose(true); }
    void onNewClick() { choose(false); }
    void choose(bool onOldServer);

    Handler m_onChoice;
    CCSafeObject<engine::NineSlice> m_touchNode;
};
