#pragma once

#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/sheets/Sheets.h"

/// Introduces the world map: its resources, monsters, enemies and alliances. Whoever opens it remembers that he has.
class WorldPopupOnceView : public PopupBaseView {
public:
    static WorldPopupOnceView* create() { return engine::makeInitialised<WorldPopupOnceView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    Sheets m_sheets{Sheet::common(501)};
    CCSafeObject<engine::Node> m_infoList;
};
