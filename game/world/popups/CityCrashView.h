#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/ui/sheets/Sheets.h"

class NetResult;

/// Tells the player that his city is lost, and lets his people settle elsewhere. It takes all touches, but can be closed: the
/// server may refuse him a new city.
class CityCrashView : public CCAniNode {
public:
    static CityCrashView* create() { return engine::makeInitialised<CityCrashView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void closeSelf() { removeFromParent(); }
    void onClickButtonRebuild();
    void onRebuildCallback(NetResult* result, bool isBusyElsewhere);

    Sheets m_sheets{Sheet::newUI(2), Sheet::newUI(3)};
    CCSafeObject<engine::ControlButton> m_buttonRebuild;
    CCSafeObject<engine::Label> m_info;
};
