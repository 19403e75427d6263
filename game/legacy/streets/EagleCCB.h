#pragma once

#include "game/legacy/streets/StreetSheets.h"
#include "game/ui/layout/CCAniNode.h"

/// An eagle that crosses the old city's sky now and then.
class EagleCCB : public CCAniNode {
public:
    static EagleCCB* create() { return engine::makeInitialised<EagleCCB>(); }
    bool init();

private:
    void onEnter() override { onPlay(0); }
    void onPlay(float);
    void onPlayNext();

    Sheets m_sheets{streetSheet};
};
