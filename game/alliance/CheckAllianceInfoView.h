#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class AllianceInfo;

/// The card of an alliance as outsiders see it.
class CheckAllianceInfoView : public PopupBaseView {
public:
    static CheckAllianceInfoView* create(AllianceInfo* alliance) { return notBuilt("show the card of an alliance"); }
};
