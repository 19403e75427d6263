#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Tells of the coming war for the throne.
class WarNoticeInfoView : public PopupBaseView {
public:
    static WarNoticeInfoView* create() { return notBuilt("tell of the coming war for the throne"); }
};
