#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/ui/sheets/Sheets.h"

class NetResult;

/// Tells the player that his city is lost. It takes all touches until his people have settled elsewhere.
class CityCrashView : public CCAniNode {
public:
    static CityCrashView* create() { return engine::makeInitialised<CityCrashView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onClickButtonRebuild();
    void onRebuildCallback(NetResult* result);

    Sheets m_sheets{Sheet::newUI(2), Sheet::newUI(3)};
    CCSafeObject<engine::ControlButton> m_buttonRebuild;
    CCSafeObject<engine::Label> m_info;
};
